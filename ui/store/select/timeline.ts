import type { ConditionalLine, ConditionalLineFrame, ConditionIndex } from '../../../share/types/conditionalLine'
import { isChoice } from '../../model/conditionalLines/conditionalLine'
import { BAR_LISTS } from '../../model/conditionalLines/conditionalLineBars'
import { type CellWindow, getCellWindow, getLineScale, type LineScale } from '../../model/conditionalLines/lineScales'
import { getLoopStart } from '../../model/conditionalLines/pulledBars'
import type { RootState } from '../rootReducer'
import { getSelectedConditionalLineFrames, getSelectedConditionalLineItem } from './conditionalLine'
import {
  getConditionalLineIndex,
  getConditionalLineScrollLeft,
  getConditionalLineViewWidth,
  getCurrentTimeScale,
} from './editor'
import { findElementById } from './face'
import { getSupportedEventType } from './plugins'

// The lines of the layers as the timeline shows them.

export const getTimelineScale = (state: RootState): LineScale =>
  getLineScale({
    condition: getConditionalLineIndex(state),
    timeScale: getCurrentTimeScale(state),
    width: getConditionalLineViewWidth(state),
    eventTypes: getSupportedEventType(state),
  })

export const getTimelineWindow = (state: RootState): CellWindow =>
  getCellWindow(getTimelineScale(state), getConditionalLineViewWidth(state), getConditionalLineScrollLeft(state))

/** The selected cells, while their line is shown at their scale. An undo or a redo can have taken their layer away. */
export function getShownFrames(state: RootState): readonly ConditionalLineFrame[] {
  const frames = getSelectedConditionalLineFrames(state)
  const { condition, interval } = getTimelineScale(state)
  const [first] = frames
  const isShown = first?.conditionIndex === condition && first.interval === interval
  return isShown && findElementById(state, first.pickerId) ? frames : []
}

/** The selected bar of the line that is shown, "" for none. An undo or a loop can have taken it away. */
export function getShownBarId(state: RootState): string {
  const { conditionIndex, pickerId, barId } = getSelectedConditionalLineItem(state)
  const line = barId && findElementById(state, pickerId)?.conditionalLine
  return line && conditionIndex === getConditionalLineIndex(state) && hasBar(line, conditionIndex, barId) ? barId : ''
}

function hasBar(line: ConditionalLine, condition: ConditionIndex, barId: string): boolean {
  if (isChoice(condition)) {
    return (condition === 'Hour' ? line.hourItem : line.event).barId === barId
  }
  const loopStart = getLoopStart(line, condition)
  return line[BAR_LISTS[condition]].some(bar => bar.barId === barId && bar.start < loopStart)
}
