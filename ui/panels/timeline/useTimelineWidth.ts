import { changeConditionalLinePanelWidth } from '../../store/editor/editor'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getConditionalLineViewWidth, getLayerViewWidth } from '../../store/select/editor'
import { useRoom } from '../useRoom'

const MIN_WIDTH = 100
const MAX_WIDTH = 810

/** Keeps the timeline within the window. Gives a function for a drag of its right edge to a place in the window. */
export function useTimelineWidth(): (x: number) => void {
  const { dispatch, getState } = useAppStore()
  const change = (size: number) => dispatch(changeConditionalLinePanelWidth({ size }))
  const getRoom = useRoom(useAppSelector(getConditionalLineViewWidth), change)
  return x => {
    const size = x - getLayerViewWidth(getState())
    if (size >= MIN_WIDTH && size <= Math.min(MAX_WIDTH, getRoom())) {
      change(size)
    }
  }
}
