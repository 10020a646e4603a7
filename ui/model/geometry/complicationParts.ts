import type { ComplicationSlot, Element } from '../../../share/types/element'
import { moveBy } from './elementPlacement'

/** The parts of every layout of every type that a slot keeps, shown or not. */
export function getStoredParts(slot: ComplicationSlot): Element[] {
  return Object.values(slot.complicationTypes).flatMap(({ layouts }) =>
    Object.values(layouts).flatMap(layout => layout.elements),
  )
}

/**
 * Moves the parts of all layouts that a slot keeps. Whoever fits a slot to its bound calls this, so that all layouts
 * stay in place with the shown parts. A change of the bound needs nothing else.
 */
export function moveComplicationLayouts(slot: ComplicationSlot, dx: number, dy: number): void {
  for (const part of getStoredParts(slot)) {
    moveBy(part, dx, dy)
  }
}
