import type { ConditionalLine, EventType, HourMode } from '../../../share/types/conditionalLine'
import { isChoice } from '../../model/conditionalLines/conditionalLine'
import { BAR_LISTS } from '../../model/conditionalLines/conditionalLineBars'
import type { LineScale } from '../../model/conditionalLines/lineScales'
import { dropBar, getLoopStart, type Pull, type Span, snapSpan, toSpan } from '../../model/conditionalLines/pulledBars'
import { addConditionalLineItem } from '../../store/conditionalLine'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import type { AppStore, RootState } from '../../store/rootReducer'
import { findElementById } from '../../store/select/face'
import { getSupportedEventType } from '../../store/select/plugins'
import { getTimelineScale } from '../../store/select/timeline'
import { updateConditionalLineItemToElement } from '../../store/watchface/conditionalLines'

/** A bar in the unit of the line. */
export type RowBar = Span & {
  barId: string
  /** The bar lies where the line repeats what comes before, so it counts for nothing. */
  isInert?: boolean
}

/** The bars in the row of a layer that follows the condition. */
export function getRowBars(
  line: ConditionalLine,
  { condition }: LineScale,
  eventTypes: readonly EventType[],
): readonly RowBar[] {
  if (condition === 'Hour') {
    const { barId, hourMode } = line.hourItem
    return hourMode === 'none' ? [] : [{ barId, ...HOUR_SPANS[hourMode] }]
  }
  if (condition === 'Event') {
    const { barId, eventType } = line.event
    const cell = eventTypes.indexOf(eventType)
    return cell < 0 ? [] : [{ barId, from: cell, to: cell + 1 }]
  }
  const loopStart = getLoopStart(line, condition)
  return line[BAR_LISTS[condition]].map(bar => ({
    barId: bar.barId,
    ...toSpan(condition, bar),
    isInert: bar.start >= loopStart,
  }))
}

/** The bar in the cell of a layer's row, "" for none. */
export function getBarAt(state: RootState, id: string, cell: number): string {
  const line = findElementById(state, id)?.conditionalLine
  const scale = getTimelineScale(state)
  if (line?.activatedCondition !== scale.condition) {
    return ''
  }
  const [from, to] = [cell * scale.interval, (cell + 1) * scale.interval]
  const bars = getRowBars(line, scale, getSupportedEventType(state))
  return bars.find(bar => !bar.isInert && bar.from < to && bar.to > from)?.barId ?? ''
}

/** Lets the bar go, so far from where it was. Where it can't stay it goes back. */
export function dropRowBar(store: AppStore, id: string, barId: string, pull: Pull, way: number): void {
  const state = store.getState()
  const line = findElementById(state, id)?.conditionalLine
  const scale = getTimelineScale(state)
  const { condition } = scale
  if (!line) {
    return
  }
  if (!isChoice(condition)) {
    const bar = line[BAR_LISTS[condition]].find(bar => bar.barId === barId)
    if (!bar) {
      return
    }
    const range = dropBar(line, bar, pull, way, { ...scale, condition })
    console.log(range ? 'Not overlapped' : 'Overlapped')
    if (range && (range.start !== bar.start || range.end !== bar.end)) {
      const item = { id, barId, ...range }
      dispatchUndoable(store.dispatch, updateConditionalLineItemToElement({ conditionIndex: condition, item }))
    }
    return
  }
  const eventTypes = getSupportedEventType(state)
  const [bar] = getRowBars(line, scale, eventTypes)
  if (!bar) {
    return
  }
  const { from, to } = snapSpan(bar, pull, way, scale)
  if (from !== bar.from || to !== bar.to) {
    const added =
      condition === 'Hour'
        ? ({ conditionIndex: condition, item: { id, barId, hourMode: getHourMode({ from, to }) } } as const)
        : ({ conditionIndex: condition, item: { id, barId, eventType: eventTypes[from] ?? 'none' } } as const)
    dispatchUndoable(store.dispatch, addConditionalLineItem(added))
  }
}

const HOUR_SPANS: Readonly<Record<Exclude<HourMode, 'none'>, Span>> = {
  '12h': { from: 0, to: 1 },
  '24h': { from: 1, to: 2 },
  all: { from: 0, to: 2 },
}
const getHourMode = ({ from, to }: Span): HourMode => (from > 0 ? '24h' : to > 1 ? 'all' : '12h')
