import type { ConditionIndex } from '../../share/types/conditionalLine'
import { changeConditionalLineIndex, setAlignInWindow } from '../store/editor/editor'
import { setConditionalLineViewVisibility, toggleLayerViewVisibility } from '../store/persistence'
import type { AppStore } from '../store/rootReducer'
import { getConditionalLineIndex } from '../store/select/editor'
import { getLayerViewVisibility, isTimelineShown } from '../store/select/panels'

/** The tab of a condition opens the timeline with it. The tab of the shown one closes the timeline again. */
export function pressTimelineTab({ dispatch, getState }: AppStore, index: ConditionIndex): void {
  const state = getState()
  const wasShown = isTimelineShown(state)
  const isCurrent = getConditionalLineIndex(state) === index
  if (!getLayerViewVisibility(state)) {
    dispatch(toggleLayerViewVisibility())
  }
  if (isCurrent || !wasShown) {
    dispatch(setConditionalLineViewVisibility(!wasShown))
    dispatch(setAlignInWindow(true))
  }
  if (!isCurrent) {
    dispatch(changeConditionalLineIndex({ index }))
  }
}
