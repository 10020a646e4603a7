import type { ConditionalLineFrame } from '../../../share/types/conditionalLine'
import { type CellWindow, getCellWindow, getLineScale, type LineScale } from '../../model/conditionalLines/lineScales'
import type { RootState } from '../rootReducer'
import { getSelectedConditionalLineFrames, getSelectedConditionalLineItem } from './conditionalLine'
import {
  getConditionalLineIndex,
  getConditionalLineScrollLeft,
  getConditionalLineViewWidth,
  getCurrentTimeScale,
} from './editor'
import { getSupportedEventType } from './plugins'

// What the timeline shows of the layers' lines.

export const getTimelineScale = (state: RootState): LineScale =>
  getLineScale({
    condition: getConditionalLineIndex(state),
    timeScale: getCurrentTimeScale(state),
    width: getConditionalLineViewWidth(state),
    eventTypes: getSupportedEventType(state),
  })

export const getTimelineWindow = (state: RootState): CellWindow =>
  getCellWindow(getTimelineScale(state), getConditionalLineViewWidth(state), getConditionalLineScrollLeft(state))

/** The selected cells, as long as their line is shown at their scale. */
export function getShownFrames(state: RootState): readonly ConditionalLineFrame[] {
  const frames = getSelectedConditionalLineFrames(state)
  const { condition, interval } = getTimelineScale(state)
  const [first] = frames
  return first?.conditionIndex === condition && first.interval === interval ? frames : []
}

/** The selected bar of the line that is shown, "" for none. */
export function getShownBarId(state: RootState): string {
  const { conditionIndex, barId } = getSelectedConditionalLineItem(state)
  return conditionIndex === getConditionalLineIndex(state) ? barId : ''
}
