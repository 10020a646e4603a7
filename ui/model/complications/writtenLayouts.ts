import type { ComplicationLayout, ComplicationSlot, ComplicationType, Element } from '../../../share/types/element'
import { getComplicationSlotPreviewIsFixed } from '../elements/elementAccessors'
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

/** The parts that only the watch shows, because the slot has another layout in the editor at present. */
export function getWaitingParts(slot: ComplicationSlot): Element[] {
  const shown = slot.complicationTypes[getShownType(slot)]
  const current = shown?.layouts[shown.currentLayout]
  return getWrittenTypes(slot)
    .flatMap(type => Object.values(getStoredLayouts(slot, type)))
    .filter(layout => layout.activated && layout !== current)
    .flatMap(({ elements }) => elements)
}
