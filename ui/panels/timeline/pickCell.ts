import type { ConditionIndex } from '../../../share/types/conditionalLine'
import { isCtrl, type Modifiers } from '../../controls/modifiers'
import { isChoice } from '../../model/conditionalLines/conditionalLine'
import { type FrameRequest, getFrameOption } from '../../model/conditionalLines/conditionalLineFrames'
import {
  clearCurrentConditionalLineFrames,
  clearSelectedConditionalLineItem,
  setSelectedConditionalLineFrames,
  updateSelectedConditionalLineItem,
} from '../../store/conditionalLine'
import {
  updateBatteryInfo,
  updateSecondInDayInfo,
  updateStepInfo,
  updateWeatherConditionInfo,
} from '../../store/dataSource'
import type { AppStore, RootState } from '../../store/rootReducer'
import { getSelectedConditionalLineFrameBlock } from '../../store/select/conditionalLine'
import { getConditionalLineIndex } from '../../store/select/editor'
import { getShownBarId, getShownFrames, getTimelineScale } from '../../store/select/timeline'
import { GlobalShortcutName, isRaised, rebaseKeyboard } from '../../store/shortcuts'
import { changeCurrentElements } from '../../store/watchface/selection'
import { getBarAt } from './rowBars'

/** The taker of the timeline's keys. */
export const ConditionalLineShortcutName = 'conditionalLine'

/** Selects the cell, and shows the face at its value. */
export function pickCell(store: AppStore, layerId: string, cell: number, modifiers: Modifiers): void {
  const { dispatch, getState } = store
  const { condition } = getTimelineScale(getState())
  if (isChoice(condition)) {
    pickBar(store, layerId, '')
    return
  }
  if (getShownFrames(getState()).length === 0) {
    // A cell that an undo has taken away, with its layer, begins no range.
    dispatch(clearCurrentConditionalLineFrames())
  }
  const key = modifiers.shiftKey ? 'shift' : isCtrl(modifiers) ? 'ctrl' : 'none'
  const request = requestFrame(getState(), layerId, cell, key)
  const opt = getFrameOption(getSelectedConditionalLineFrameBlock(getState()), request)
  dispatch(setSelectedConditionalLineFrames(request))
  if (opt === 'none') {
    pickBar(store, layerId, '')
  }
  showFaceAt(store, condition, request.startValue)
}

function requestFrame(state: RootState, id: string, index: number, opt: FrameRequest['opt']): FrameRequest {
  const { condition, interval } = getTimelineScale(state)
  return { conditionType: condition, id, index, startValue: index * interval, interval, opt }
}

/** Picks the cell and the range that lies there, so that all keys of the timeline work on them. */
export function pickByKey(store: AppStore, layerId: string, cell: number, modifiers: Modifiers): void {
  pickCell(store, layerId, cell, modifiers)
  const state = store.getState()
  // A second press lets both go.
  const isPicked = isChoice(getConditionalLineIndex(state)) || getShownFrames(state).some(({ index }) => index === cell)
  if (isPicked && !isCtrl(modifiers) && !modifiers.shiftKey) {
    pickBar(store, layerId, getBarAt(state, layerId, cell))
  }
}

/** A double-click leaves its cell selected, however its two clicks have ended. */
export function pickCellAlone({ dispatch, getState }: AppStore, layerId: string, cell: number): void {
  dispatch(clearCurrentConditionalLineFrames())
  dispatch(setSelectedConditionalLineFrames(requestFrame(getState(), layerId, cell, 'none')))
}

/** Selects the bar and its layer, or with an empty id the layer alone. */
export function pickBar({ dispatch, getState }: AppStore, layerId: string, barId: string): void {
  dispatch(changeCurrentElements({ elements: [layerId] }))
  dispatch(
    updateSelectedConditionalLineItem({
      conditionIndex: getConditionalLineIndex(getState()),
      item: { id: layerId, barId },
    }),
  )
}

export function showFaceAt({ dispatch }: AppStore, condition: ConditionIndex, value: number): void {
  switch (condition) {
    case 'Time':
      dispatch(updateSecondInDayInfo({ SEC_IN_DAY: value }))
      break
    case 'Battery':
      dispatch(updateBatteryInfo({ BATT_PER: value }))
      break
    case 'Steps':
      dispatch(updateStepInfo({ SC_PER: value }))
      break
    case 'Weather':
      dispatch(updateWeatherConditionInfo({ WTHR_COND: value }))
  }
}

/**
 * The timeline has the keys as long as something in it is selected, or Delete would delete the layer. A click on the
 * line of hours or events brings them too, because its cells can't be selected.
 */
export function settleKeys(store: AppStore): void {
  const state = store.getState()
  holdKeys(store, isAnythingPicked(state) || isChoice(getConditionalLineIndex(state)))
}

export const isAnythingPicked = (state: RootState): boolean =>
  getShownBarId(state) !== '' || getShownFrames(state).length > 0

export function letPicksGo({ dispatch }: AppStore): void {
  dispatch(clearSelectedConditionalLineItem())
  dispatch(clearCurrentConditionalLineFrames())
}

export function holdKeys({ dispatch, getState }: AppStore, takesKeys: boolean): void {
  if (takesKeys !== isRaised(getState(), ConditionalLineShortcutName)) {
    dispatch(rebaseKeyboard(takesKeys ? ConditionalLineShortcutName : GlobalShortcutName))
  }
}
