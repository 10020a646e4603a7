import type { ComplicationLinkCategory } from '../../../share/types/category'
import type { ConditionalLine } from '../../../share/types/conditionalLine'
import type { ContainerElement, Element } from '../../../share/types/element'
import { createBarId } from '../conditionalLines/conditionalLineBars'
import { getCategoryOf } from '../elements/elementProperties'
import {
  isElementBase,
  isElementComplicationSlot,
  isElementComplicationSlotGroup,
  isElementMask,
} from '../elements/elementTypes'
import { getStoredParts } from '../geometry/complicationParts'
import { updateBound } from '../geometry/containerBounds'
import { getUId } from '../identifiers'
import { ensureSameParent, getElement, traverse } from '../tree/sceneLookup'
import { addChildElement } from './sceneTree'

/** The ending of pasted elements' names. */
export const COPY_POSTFIX = 'copy'

/**
 * Puts copied elements next to the selected ones, or into the scene where these have no common parent. Gives the ids of
 * the new elements, or nothing when the content holds no elements. All matrices are right afterwards.
 */
export function pasteElements(
  root: ContainerElement,
  parentOfFirst: Element | undefined,
  selected: readonly Element[],
  content: string,
): string[] | undefined {
  const copied = parseElements(content)
  if (!copied) {
    return undefined
  }
  const takesCopies =
    parentOfFirst && ensureSameParent(selected, parentOfFirst) && !belongsToComplications(parentOfFirst)
  const container = takesCopies ? getElement(root, parentOfFirst.id) : root
  const pasted = copied.map(renewCopy).reverse()
  for (const element of pasted) {
    setClipper(element)
    // Slots always live in the scene itself.
    addChildElement(isElementComplicationSlot(element) ? root : (container as ContainerElement), element)
  }
  updateBound(container, root)
  return pasted.map(element => element.id)
}

/** The elements of a clipboard text; nothing for any other text. */
export function parseElements(content: string): Element[] | undefined {
  try {
    const parsed: unknown = JSON.parse(content)
    return Array.isArray(parsed) && parsed.every(isElementBase) ? parsed : undefined
  } catch {
    return undefined
  }
}

/**
 * Gives new ids and names to an element and everything below it. The id of a complication slot stays: it also stands
 * elsewhere in the slot, so `pasteElements` replaces it.
 */
export function renewId(element: Element): void {
  traverse(element, node => {
    if (!isElementComplicationSlot(node)) {
      node.id = getUId()
    }
    node.name = `${node.name} ${COPY_POSTFIX}`
    renewBarIds(node.conditionalLine, node.id)
    const field = node.complicationField
    const link = field && field !== 'clipper' ? getCategoryOf(element, field) : undefined
    if (link) {
      ;(link as ComplicationLinkCategory).properties.linkedElementId.value = node.id
    }
  })
}

/** Makes the first child of every mask its clipper. */
export function setClipper(element: Element): void {
  traverse(element, node => {
    const clipper = node.child?.[0]
    if (clipper && isElementMask(node)) {
      node.clipper = clipper.id
    }
  })
}

/** Whether the container is a slot or a group of slots, which hold their own parts alone. */
const belongsToComplications = (container: Element): boolean =>
  isElementComplicationSlot(container) || isElementComplicationSlotGroup(container)

function renewCopy(element: Element): Element {
  if (!isElementComplicationSlot(element)) {
    renewId(element)
    return element
  }
  const slot = replaceText(element, element.id, getUId())
  getStoredParts(slot).forEach(renewId)
  renewId(slot)
  return slot
}

function replaceText<Value>(value: Value, text: string, replacement: string): Value {
  return JSON.parse(JSON.stringify(value), (_key, item) => (item === text ? replacement : item))
}

function renewBarIds(line: ConditionalLine, id: string): void {
  line.id = id
  const { timeItems, batteryItems, stepsItems, weatherItems, hourItem, event } = line
  const used: { barId: string }[] = []
  for (const item of [timeItems, batteryItems, stepsItems, weatherItems, hourItem, event].flat()) {
    item.barId = createBarId(used)
    used.push(item)
    // The hours and the event have no id before they are first chosen.
    if (item.id) {
      item.id = id
    }
  }
}
