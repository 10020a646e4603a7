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

// What a row of the layer list tells and lets the designer do.

/** The colours of the layer's name and of its row. */
export const getLayerColors = (color: LayerItemColor = 'Default'): { label: string; tint: string } => ({
  label: LAYER_COLORS[color],
  tint: LAYER_TINTS[color],
})

/** A mask is clipped by its first layer, which has to stay where it is. */
export const isSelectedItemDraggable = (state: RootState, id: string): boolean => !isClipperOfMask(state, id)

/** Complication slots lie on the scene itself, or in the group that was made for them. */
export function isSelectedItemDroppable(state: RootState, id: string): boolean {
  const parent = getParentOf(state, id)
  const isNested = parent !== undefined && parent.id !== getCurrentSceneId(state)
  const areSlots = getSelectedElements(state).every(element => isElementComplicationSlot(element))
  return !isClipperOfMask(state, id) && !(isNested && areSlots)
}

/** Complications and clocks, with all that belongs to them. */
export const isPartOfWhole = (element: Element): boolean =>
  isElementComplicationSlot(element) ||
  isElementComplicationSlotGroup(element) ||
  isComplicationComponent(element) ||
  element.type === 'analogClock' ||
  isAnalogHandElementType(element.type) ||
  isElementDigitalClockGroup(element) ||
  isElementDigitalClockVariableSet(element)

/** The name of the one selected layer is being typed. */
export function isSelectedLayerRenamed(state: RootState): boolean {
  const id = getRenamingElement(state)
  return id !== '' && getSingleElement(state)?.id === id
}

/** What clips a slot is never seen. */
export const canElementHide = (state: RootState, id: string): boolean =>
  !isComplicationSlotBound(getElementById(state, id))

export const canElementApplyThemeColor = (state: RootState, id: string): boolean =>
  canApplyThemeColor(getElementById(state, id).type) && !isClipperOfMask(state, id)
