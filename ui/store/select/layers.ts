import type { Element, LayerItemColor } from '../../../share/types/element'
import {
  isAnalogHandElementType,
  isComplicationComponent,
  isComplicationSlotBound,
} from '../../model/elements/elementKinds'
import {
  isElementAnimation,
  isElementComplicationSlot,
  isElementComplicationSlotGroup,
  isElementDigitalClockGroup,
  isElementDigitalClockVariableSet,
  isElementGroup,
} from '../../model/elements/elementTypes'
import { canApplyThemeColor } from '../../model/styles/themeColorUse'
import type { RootState } from '../rootReducer'
import { LAYER_COLORS, LAYER_TINTS } from '../variables'
import { getRenamingElement } from './editor'
import { getCurrentSceneId, getDimState, getElementById, getParentOf } from './face'
import { isClipperOfMask } from './masks'
import { getSelectedElements, getSingleElement, isSelectedElement, isSelectedMultipleElements } from './selection'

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

export function getLayerItemProperty(state: RootState, id: string) {
  const element = getElementById(state, id)
  return {
    isGroup: isElementGroup(element),
    isAnimation: isElementAnimation(element),
    isSelected: isSelectedElement(state, id),
    isRenaming: getRenamingElement(state) === id,
    isMultiSelected: isSelectedMultipleElements(state),
    isDraggable: isSelectedItemDraggable(state, id),
    isDroppable: isSelectedItemDroppable(state, id),
    ...getLayerColors(element.layerItemColor),
  }
}

export function getLayerItemLabelProperty(state: RootState, id: string) {
  const element = getElementById(state, id)
  return {
    itemName: element.name,
    isDim: element.lock || getDimState(state, id),
    isComplication: isOfComplication(element),
    isAnalogClock: element.type === 'analogClock' || isAnalogHandElementType(element.type),
    isDigitalClock: isElementDigitalClockGroup(element) || isElementDigitalClockVariableSet(element),
    isAnimation: isElementAnimation(element),
  }
}

const isOfComplication = (element: Element): boolean =>
  isElementComplicationSlot(element) || isElementComplicationSlotGroup(element) || isComplicationComponent(element)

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
