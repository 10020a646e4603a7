import type { ComplicationLayout, ComplicationSlot, Element } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { getComplicationSlotPreviewIsFixed } from '../elements/elementAccessors'
import { getChildrenElements } from '../tree/sceneLookup'
import { getShownType } from './complicationSwitching'
import { SUPPORTED_TYPE_REFERENCE } from './complicationTypes'

// The types, layouts and parts of a slot that get onto the watch.

/** The types that the designer offers, in the designer's order. */
export const getOfferedTypes = (slot: ComplicationSlot): ComplicationType[] =>
  slot.complicationTypeOrder.filter(type => slot.complicationTypes[type]?.activated)

/** The types for which the written document has layouts. */
export const getWrittenTypes = (slot: ComplicationSlot): ComplicationType[] =>
  getComplicationSlotPreviewIsFixed(slot) ? [slot.fixedComplicationType] : getOfferedTypes(slot)

/** The layouts of a type, or of the one that lends it its layouts. */
export function getStoredLayouts(slot: ComplicationSlot, type: ComplicationType): Record<string, ComplicationLayout> {
  const lender = SUPPORTED_TYPE_REFERENCE[slot.complicationSlotType][type] ?? type
  return slot.complicationTypes[lender]?.layouts ?? {}
}

/** The parts that only the watch shows, because the slot has another layout in the editor at present. */
export function getWaitingParts(slot: ComplicationSlot): Element[] {
  const current = getCurrentLayout(slot)
  return getWrittenTypes(slot)
    .flatMap(type => Object.values(getStoredLayouts(slot, type)))
    .filter(layout => layout.activated && layout !== current)
    .flatMap(getElementsOfLayout)
}

/** All parts that can come back with another layout, be it offered or not. */
export function getElementsOfOtherLayouts(slot: ComplicationSlot): Element[] {
  const current = getCurrentLayout(slot)
  return Object.values(slot.complicationTypes)
    .flatMap(({ layouts }) => Object.values(layouts))
    .filter(layout => layout !== current)
    .flatMap(getElementsOfLayout)
}

/** The parts of a layout, and all that lies in groups of the designer's among them. */
const getElementsOfLayout = ({ elements }: ComplicationLayout): Element[] =>
  elements.flatMap(element => [element, ...getChildrenElements(element)])

function getCurrentLayout(slot: ComplicationSlot): ComplicationLayout | undefined {
  const shown = slot.complicationTypes[getShownType(slot)]
  return shown?.layouts[shown.currentLayout]
}
