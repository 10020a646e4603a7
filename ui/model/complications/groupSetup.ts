import type { Element } from '../../../share/types/element'
import {
  isElementComplicationSlot,
  isElementComplicationSlotGroup,
  isElementComplicationSlotInGroup,
  isElementDigitalClockGroup,
} from '../elements/elementTypes'
import { updateBound, updateElementMatrixPropertyValue } from '../geometry/containerBounds'
import { initComplicationSlot } from './complicationSlots'

/** Completes a container whose children came with it, once it stands in its parent. */
export function initGroupProperty(parent: Element, element: Element): void {
  const isSlotGroup = isElementComplicationSlotGroup(element)
  if (isSlotGroup || isElementComplicationSlot(element) || isElementDigitalClockGroup(element)) {
    updateElementMatrixPropertyValue(element)
    updateBound(element, parent)
  }
  if (isElementComplicationSlotInGroup(element)) {
    initComplicationSlot(element)
  }
  if (isSlotGroup) {
    for (const slot of element.child) {
      initGroupProperty(element, slot)
    }
  }
}
