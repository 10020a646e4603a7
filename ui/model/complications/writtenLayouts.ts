import type { ComplicationLayout, ComplicationSlot, Element } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { getComplicationSlotPreviewIsFixed } from '../elements/elementAccessors'
import { getChildrenElements } from '../tree/sceneLookup'
import { getShownType } from './complicationSwitching'
import { SUPPORTED_TYPE_REFERENCE } from './complicationTypes'

// What of a slot gets onto the watch.

/** The types that the designer offers, in the designer's order. */
export const getOfferedTypes = (slot: ComplicationSlot): ComplicationType[] =>
  slot.complicationTypeOrder.filter(type => slot.complicationTypes[type]?.activated)

/** Those for which the document has layouts. */
export const getWrittenTypes = (slot: ComplicationSlot): ComplicationType[] =>
  getComplicationSlotPreviewIsFixed(slot) ? [slot.fixedComplicationType] : getOfferedTypes(slot)

/** Some types have no layouts of their own and use those of another. */
export function getStoredLayouts(slot: ComplicationSlot, type: ComplicationType): Record<string, ComplicationLayout> {
  const lender = SUPPORTED_TYPE_REFERENCE[slot.complicationSlotType][type] ?? type
  return slot.complicationTypes[lender]?.layouts ?? {}
}

/** What only the watch shows, because the slot has another layout in the editor at present. */
export function getWaitingParts(slot: ComplicationSlot): Element[] {
  const current = getCurrentLayout(slot)
  return getWrittenTypes(slot)
    .flatMap(type => Object.values(getStoredLayouts(slot, type)))
    .filter(layout => layout.activated && layout !== current)
    .flatMap(getElementsOfLayout)
}

/** All that can come back with another layout, be it offered or not. */
export function getElementsOfOtherLayouts(slot: ComplicationSlot): Element[] {
  const current = getCurrentLayout(slot)
  return Object.values(slot.complicationTypes)
    .flatMap(({ layouts }) => Object.values(layouts))
    .filter(layout => layout !== current)
    .flatMap(getElementsOfLayout)
}

/** Also what lies in the groups that the designer has put there. */
const getElementsOfLayout = ({ elements }: ComplicationLayout): Element[] =>
  elements.flatMap(element => [element, ...getChildrenElements(element)])

function getCurrentLayout(slot: ComplicationSlot): ComplicationLayout | undefined {
  const shown = slot.complicationTypes[getShownType(slot)]
  return shown?.layouts[shown.currentLayout]
}
