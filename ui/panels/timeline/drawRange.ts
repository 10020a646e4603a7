/*
 * Adds a range, hour mode or event to a layer at a given cell. If the layer already follows the
 * condition on view, `getAddedItem` decides whether the place is free and one undoable action adds
 * the item. Otherwise a warning dialog opens, and `changeCondition` runs only if it is confirmed.
 */
import type { ConditionIndex, EventType } from '../../../share/types/conditionalLine'
import { isChoice, LINE_ENDS } from '../../model/conditionalLines/conditionalLine'
import {
  BAR_LISTS,
  type ConditionalLineItem,
  checkOverlap,
  createBarId,
} from '../../model/conditionalLines/conditionalLineBars'
import { getLoopStart } from '../../model/conditionalLines/pulledBars'
import {
  addConditionalLineItem,
  setActivatedConditionalLine,
  unloopConditionalLineItem,
} from '../../store/conditionalLine'
import { openDialog } from '../../store/dialogs'
import { dispatchUndoable, runUndoable } from '../../store/dispatchUndoable'
import type { AppStore } from '../../store/rootReducer'
import { findElementById } from '../../store/select/face'
import { getSupportedEventType } from '../../store/select/plugins'
import { getTimelineScale } from '../../store/select/timeline'
import { pickCellAlone } from './pickCell'

const WARNING = 'This action will delete all existing conditional frames for this layer. Do you want to continue?'

/** Lets the layer show at the cell. Where it follows another condition, the designer is asked first. */
export function drawRange(store: AppStore, layerId: string, cell: number): void {
  const { condition } = getTimelineScale(store.getState())
  // The cell is picked before the question is asked, so it stays picked even if the designer
  // declines. Lines of hours and events have no cells to pick.
  if (!isChoice(condition)) {
    pickCellAlone(store, layerId, cell)
  }
  const line = findElementById(store.getState(), layerId)?.conditionalLine
  if (line && line.activatedCondition !== condition) {
    const handleClose = (isConfirmed: boolean) => isConfirmed && changeCondition(store, layerId, condition, cell)
    const options = { msg: WARNING, cancelable: true, size: 'medium', backdropAutoClose: isChoice(condition) } as const
    store.dispatch(openDialog('WarningDialog', { ...options, handleClose }))
    return
  }
  const added = getAddedItem(store, layerId, cell)
  if (added) {
    dispatchUndoable(store.dispatch, addConditionalLineItem(added))
  }
}

/** Adds nothing where there is a bar already, or the repetition of others. */
function getAddedItem(store: AppStore, id: string, cell: number): ConditionalLineItem | undefined {
  const state = store.getState()
  const line = findElementById(state, id)?.conditionalLine
  const { condition, interval } = getTimelineScale(state)
  if (!line) {
    return undefined
  }
  // The hour line holds a single mode rather than a list, so a cell can be added only while the
  // mode is `none`.
  if (condition === 'Hour') {
    const item = { id, barId: createBarId([]), hourMode: cell === 0 ? '12h' : '24h' } as const
    return line.hourItem.hourMode === 'none' ? { conditionIndex: condition, item } : undefined
  }
  // The same goes for events: one that is set already is not replaced here.
  if (condition === 'Event') {
    const eventType: EventType = getSupportedEventType(state)[cell] ?? 'none'
    const item = { id, barId: createBarId([]), eventType }
    return line.event.eventType === 'none' ? { conditionIndex: condition, item } : undefined
  }
  const bars = line[BAR_LISTS[condition]]
  const start = cell * interval
  // A time range ends where the next cell begins, while on the other lines start and end name the
  // same value. At an interval of 3600, cell 2 gives 7200 to 10800 on the time line; at an
  // interval of 10, cell 3 gives 30 to 30 on the battery line.
  const end = condition === 'Time' ? start + interval : start
  // The loop's own start counts as taken, hence `>=`.
  const isTaken = checkOverlap(bars, start, end) || start >= getLoopStart(line, condition)
  return isTaken ? undefined : { conditionIndex: condition, item: { id, barId: createBarId(bars), start, end } }
}

/** The layer follows this condition from now on, and is shown throughout; an event has nothing but its cells. */
function changeCondition({ dispatch, getState }: AppStore, id: string, condition: ConditionIndex, cell: number): void {
  // This is read before the condition changes, so it tells how the line was when the designer
  // confirmed.
  const isLoop = findElementById(getState(), id)?.conditionalLine.isLoop
  runUndoable(dispatch, () => {
    dispatch(setActivatedConditionalLine({ id, activatedCondition: condition }))
    if (isLoop && !isChoice(condition)) {
      dispatch(unloopConditionalLineItem())
    }
    // The pressed cell matters only for events. A cell with no supported event falls back to
    // `NoEvent`.
    const eventType: EventType = getSupportedEventType(getState())[cell] ?? 'NoEvent'
    dispatch(addConditionalLineItem(getWholeItem(id, condition, eventType)))
  })
}

/**
 * Hours start with `all` and ranges run from 0 to the end of their line, so the layer doesn't
 * vanish at other values when its condition changes.
 */
function getWholeItem(id: string, condition: ConditionIndex, eventType: EventType): ConditionalLineItem {
  const barId = createBarId([])
  switch (condition) {
    case 'Hour':
      return { conditionIndex: condition, item: { id, barId, hourMode: 'all' } }
    case 'Event':
      return { conditionIndex: condition, item: { id, barId, eventType } }
    default:
      return { conditionIndex: condition, item: { id, barId, start: 0, end: LINE_ENDS[condition] ?? 0 } }
  }
}
