import type { ComplicationLayout, ComplicationSlot, ContainerElement, Element } from '../../../share/types/element'
import { settleShownType } from '../../model/complications/complicationSwitching'
import { getOfferedTypes, getStoredLayouts } from '../../model/complications/writtenLayouts'
import { hasAction } from '../../model/elements/derivedAccessors'
import { getComplicationSlotPreviewSelectedType } from '../../model/elements/elementAccessors'
import {
  isComplicationSlotBound,
  isElementComplicationSlot,
  isElementComplicationSlotGroup,
  isElementGroup,
} from '../../model/elements/elementTypes'
import { isInvisibleConditionalLine } from '../expressions/conditions'
import { nameFailure } from '../nameFailure'
import { isTransparentElement } from './transparency'

type Visibility = Pick<Element, 'visible' | 'visibleOnAOD'>

/** The children that can ever be seen. Those of the containers among them are pruned in place. */
export function pruneChildren(container: ContainerElement, shown: Visibility = container): Element[] {
  return container.child.filter(child => {
    const visible = shown.visible && child.visible
    const visibleOnAOD = shown.visibleOnAOD && child.visibleOnAOD
    const isKept = () => !isDroppable(child) && hasContent(child, { visible, visibleOnAOD })
    return (visible || visibleOnAOD) && nameFailure(child, isKept)
  })
}

function hasContent(element: Element, shown: Visibility): boolean {
  if (isElementComplicationSlotGroup(element)) {
    // Every slot is looked at, because that also settles its layouts. Older documents may hold other elements there.
    return element.child
      .map(child => (isElementComplicationSlot(child) ? updateActivatedLayouts(child) : !isDroppable(child)))
      .includes(true)
  }
  if (isElementComplicationSlot(element)) {
    return updateActivatedLayouts(element)
  }
  if (!isElementGroup(element)) {
    return true
  }
  element.child = pruneChildren(element, shown)
  return element.child.length > 0 || hasAction(element)
}

function isDroppable(element: Element): boolean {
  if (hasAction(element)) {
    return false
  }
  const isHidden = !element.visible && !element.visibleOnAOD
  return isHidden || isInvisibleConditionalLine(element) || isTransparentElement(element)
}

/**
 * A slot's children are the live parts of the layout that is shown. This puts them into the layout, and makes the type
 * one that the slot offers, unless they are shown for another that borrows the layout.
 */
function updateShownLayout(slot: ComplicationSlot): void {
  const selected = slot.complicationTypes[getComplicationSlotPreviewSelectedType(slot)]
  if (selected && !getOfferedTypes(slot).some(type => getStoredLayouts(slot, type) === selected.layouts)) {
    selected.activated = true
  }
  const shown = settleShownType(slot)
  const layout = shown?.layouts[shown.currentLayout]
  if (layout) {
    layout.elements = slot.child.filter(child => !isComplicationSlotBound(child))
  }
}

/** Deactivates layouts in which nothing can be seen. True when the slot still has one. */
function updateActivatedLayouts(slot: ComplicationSlot): boolean {
  updateShownLayout(slot)
  const offered = getOfferedTypes(slot)
  const layouts = new Set(offered.flatMap(type => Object.values(getStoredLayouts(slot, type))))
  for (const layout of layouts) {
    layout.activated &&= isLayoutShown(slot, layout)
  }
  return [...layouts].some(layout => layout.activated)
}

function isLayoutShown(slot: ComplicationSlot, { elements }: ComplicationLayout): boolean {
  return elements.some(part => {
    const isOpposite = part.visible !== slot.visible && part.visibleOnAOD !== slot.visibleOnAOD
    return !isOpposite && (isComplicationSlotBound(part) || !isDroppable(part))
  })
}
