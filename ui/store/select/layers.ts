import type { Element, LayerItemColor } from '../../../share/types/element'
import {
  isAnalogHandElementType,
  isComplicationComponent,
  isComplicationSlotBound,
  isElementComplicationSlot,
  isElementComplicationSlotGroup,
  isElementDigitalClockGroup,
  isElementDigitalClockVariableSet,
} from '../../model/elements/elementTypes'
import { canApplyThemeColor } from '../../model/styles/themeColorUse'
import type { RootState } from '../rootReducer'
import { LAYER_COLORS, LAYER_TINTS } from '../variables'
import { getRenamingElement } from './editor'
import { getCurrentSceneId, getElementById, getParentOf } from './face'
import { isClipperOfMask } from './masks'
import { getSelectedElements, getSingleElement } from './selection'

// The facts that a row of the layer list shows, and the edits that it allows.

/** The colours of the layer's name and of its row. */
export const getLayerColors = (color: LayerItemColor = 'Default'): { label: string; tint: string } => ({
  label: LAYER_COLORS[color],
  tint: LAYER_TINTS[color],
})

/** Whether the layer can be dragged. The first one of a mask clips it, and has to stay where it is. */
export const isSelectedItemDraggable = (state: RootState, id: string): boolean => !isClipperOfMask(state, id)

/** Whether layers can be dropped at the row. Slots lie in the scene itself, or in the group that was made for them. */
export function isSelectedItemDroppable(state: RootState, id: string): boolean {
  const parent = getParentOf(state, id)
  const isNested = parent !== undefined && parent.id !== getCurrentSceneId(state)
  const areSlots = getSelectedElements(state).every(element => isElementComplicationSlot(element))
  return !isClipperOfMask(state, id) && !(isNested && areSlots)
}

/** Whether the element is a complication or a clock, or belongs to one. */
export const isPartOfWhole = (element: Element): boolean =>
  isElementComplicationSlot(element) ||
  isElementComplicationSlotGroup(element) ||
  isComplicationComponent(element) ||
  element.type === 'analogClock' ||
  isAnalogHandElementType(element.type) ||
  isElementDigitalClockGroup(element) ||
  isElementDigitalClockVariableSet(element)

/** Whether the name of the one selected layer is being typed. */
export function isSelectedLayerRenamed(state: RootState): boolean {
  const id = getRenamingElement(state)
  return id !== '' && getSingleElement(state)?.id === id
}

/** Whether the layer can be hidden. The bound of a slot is never seen. */
export const canElementHide = (state: RootState, id: string): boolean =>
  !isComplicationSlotBound(getElementById(state, id))

export const canElementApplyThemeColor = (state: RootState, id: string): boolean =>
  canApplyThemeColor(getElementById(state, id).type) && !isClipperOfMask(state, id)
