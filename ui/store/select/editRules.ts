import type { Element } from '../../../share/types/element'
import {
  isAnalogClock,
  isAnalogHandElement,
  isComplicationComponent,
  isComplicationSlotBound,
  isElementComplicationSlotGroup,
  isElementComplicationSlotInGroup,
  isElementDigitalClockVariableSet,
} from '../../model/elements/elementTypes'
import { shouldPropertyDisabled } from '../../model/scene/elementRules'
import { shouldLock } from '../../model/scene/layerStates'
import type { RootState } from '../rootReducer'
import {
  canGroupSelection,
  canMaskSelection,
  canUngroupSelection,
  canUnmaskSelection,
} from '../watchface/groupingRules'
import { getExternalClipboardFormats, hasClipboard, hasStyleClipboard } from './clipboard'
import { getIsLayerSearching } from './editor'
import { getCurrentScene, isShown } from './face'
import { getElementPivotVisibility } from './preferences'
import { getSelectedElements, hasOneSelectedComponent, hasSelection } from './selection'

// The rules that tell whether the selection allows a command. Menus, buttons and keys ask the same rule, so that a
// command is offered everywhere or nowhere.

type Test = (element: Element) => boolean
const isEverySelected = (state: RootState, test: Test): boolean =>
  hasSelection(state) && getSelectedElements(state).every(test)
const isNoneSelected = (state: RootState, test: Test): boolean => !getSelectedElements(state).some(test)

/** Whether the element is a digit or hand of a clock. Clocks neither give these away nor take in others. */
const belongsToClock: Test = element => isElementDigitalClockVariableSet(element) || isAnalogHandElement(element)
const belongsToSlotGroup: Test = element =>
  isElementComplicationSlotGroup(element) || isElementComplicationSlotInGroup(element)
const hasNoOwnStyle: Test = element =>
  isComplicationComponent(element) || isAnalogHandElement(element) || isAnalogClock(element)

export const canDoDelete = (state: RootState): boolean =>
  isEverySelected(state, element => !isComplicationComponent(element) && !belongsToClock(element))
export const canDoCopy = (state: RootState): boolean => canDoDelete(state) && isNoneSelected(state, belongsToSlotGroup)
export const canDoCut = canDoCopy
export const canDoPasteLayers = (state: RootState): boolean =>
  !getIsLayerSearching(state) && hasClipboard(state) && isNoneSelected(state, belongsToClock)
/** Whether something can be pasted. Pictures and files of the system's clipboard go before copied layers. */
export const canDoPaste = (state: RootState): boolean =>
  getExternalClipboardFormats().length > 0 || canDoPasteLayers(state)
export const canDoStyleCopy = (state: RootState): boolean =>
  hasOneSelectedComponent(state) && isNoneSelected(state, hasNoOwnStyle)
export const canDoStylePaste = (state: RootState): boolean =>
  hasStyleClipboard(state) && isNoneSelected(state, hasNoOwnStyle)

export const canDoShow = (state: RootState): boolean => isEverySelected(state, element => !isShown(state, element))
export const canDoHide = (state: RootState): boolean =>
  isEverySelected(state, element => isShown(state, element) && !isComplicationSlotBound(element))
export const canDoShowPivot = (state: RootState): boolean =>
  getElementPivotVisibility(state) && isEverySelected(state, ({ pivotVisibility }) => !pivotVisibility)
export const canDoHidePivot = (state: RootState): boolean =>
  getElementPivotVisibility(state) && isEverySelected(state, ({ pivotVisibility }) => pivotVisibility)
export const canDoResetPivot = canDoHidePivot
export const canDoLock = (state: RootState): boolean => isEverySelected(state, ({ lock }) => !lock)
export const canDoUnLock = (state: RootState): boolean => isEverySelected(state, ({ lock }) => lock)

/** Whether the selection is locked. The canvas then shows it, but neither moves nor shapes it. */
export function isSelectionLocked(state: RootState): boolean {
  const scene = getCurrentScene(state)
  return getSelectedElements(state).some(
    element => shouldPropertyDisabled(scene, element) || shouldLock(scene, element),
  )
}

// The layers that a search finds lie anywhere, so they can't be put into another order.

const withoutSearch =
  (isAllowed: (face: RootState['watchface']['present']) => boolean) =>
  (state: RootState): boolean =>
    !getIsLayerSearching(state) && isAllowed(state.watchface.present)
export const canDoReorder = withoutSearch(({ selectedElements }) => selectedElements.length > 0)
export const canDoGroup = withoutSearch(canGroupSelection)
export const canDoUngroup = withoutSearch(canUngroupSelection)
export const canDoMask = withoutSearch(canMaskSelection)
export const canDoUnmask = withoutSearch(canUnmaskSelection)
