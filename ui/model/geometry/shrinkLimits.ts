import type { Element } from '../../../share/types/element'
import { isElementComplicationSlot } from '../elements/elementTypes'
import { getSnapshot } from '../tree/sceneIndex'
import { traverse } from '../tree/sceneLookup'
import { getStoredParts } from './complicationParts'
import { getRing } from './rings'

/**
 * Whether a resize may make everything in the element smaller, also the layouts that a slot does not show. `factor` is
 * what becomes of its size: one fast step could otherwise leave the rings behind, and they would grow from there.
 */
export function isReducibleElements(element: Element, horizontal: boolean, factor = 1): boolean {
  const isAtLimit = (part: Element): boolean =>
    !isReducibleElement(part, horizontal, factor) ||
    (isElementComplicationSlot(part) && getStoredParts(part).some(isAtLimit))
  return !traverse(getSnapshot(element), isAtLimit)
}

/** A ring never gets narrower than twice its band. */
export function isReducibleElement(element: Element, horizontal: boolean, factor = 1): boolean {
  const ring = getRing(element)
  if (!ring) {
    return true
  }
  const [width, height] = [ring.width.value, ring.height.value]
  const size = ring.link.value ? Math.min(width, height) : horizontal ? width : height
  return size * factor > 2 * ring.thickness
}
