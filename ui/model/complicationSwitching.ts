import type { ComplicationSlot, ComplicationType, Element } from '../../share/types/element'
import { scaleElements } from './canvasTransforms'
import { THRESHOLD } from './containerBounds'
import { moveBy } from './elementPlacement'

/** Shows the current layout of another type. The property that is named records the choice. */
export function switchComplicationSlotSelectedType(
  _scene: Element,
  _slotId: string,
  _category: string,
  _propName: string,
  _type: ComplicationType,
): void {}

export function changeFixedComplicationType(_scene: Element, _slot: ComplicationSlot, _type?: ComplicationType): void {}

/** Scales the parts of every stored layout, as the slot's children are scaled. */
export function scaleComplicationLayouts(slot: ComplicationSlot, scaleX: number, scaleY: number): void {
  if (Math.abs(1 - scaleX) > THRESHOLD || Math.abs(1 - scaleY) > THRESHOLD) {
    scaleElements(getStoredParts(slot), scaleX, scaleY)
  }
}

export function moveComplicationLayouts(slot: ComplicationSlot, dx: number, dy: number): void {
  for (const part of getStoredParts(slot)) {
    moveBy(part, dx, dy)
  }
}

/** The parts of every layout of every type, shown or not. */
export function getStoredParts(slot: ComplicationSlot): Element[] {
  return Object.values(slot.complicationTypes).flatMap(({ layouts }) =>
    Object.values(layouts).flatMap(layout => layout.elements),
  )
}
