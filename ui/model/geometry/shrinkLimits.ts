import type { Element } from '../../../share/types/element'
import { isElementComplicationSlot } from '../elements/elementTypes'
import { getSnapshot } from '../tree/sceneIndex'
import { getStoredParts } from './complicationParts'
import { getRing } from './rings'

/**
 * Whether a resize may make everything in the element smaller. `factor` is the new size as a share of the old one: one
 * fast step could otherwise leave the rings behind, and they would grow from there.
 */
export const isReducibleElements = (element: Element, horizontal: boolean, factor = 1): boolean =>
  factor > getLeastFactor(element, horizontal)

export const isReducibleElement = (element: Element, horizontal: boolean): boolean =>
  getLeastShare(element, horizontal) < 1

/** The least share of its size that an element keeps, so that all rings in it stay in proportion. */
export const getLeastFactor = (element: Element, horizontal: boolean): number =>
  Math.max(...listParts(getSnapshot(element)).map(part => getLeastShare(part, horizontal)))

/** The element and all below it, also the layouts that a slot does not show. */
const listParts = (element: Element): Element[] => {
  const hidden = isElementComplicationSlot(element) ? getStoredParts(element) : []
  return [element, ...[...(element.child ?? []), ...hidden].flatMap(listParts)]
}

/** The share of its size that a ring needs, since it never gets narrower than twice its band. */
function getLeastShare(element: Element, horizontal: boolean): number {
  const ring = getRing(element)
  if (!ring) {
    return 0
  }
  const [width, height] = [ring.width.value, ring.height.value]
  const size = ring.link.value ? Math.min(width, height) : horizontal ? width : height
  const least = 2 * ring.thickness
  // The size of a ring can be 0.
  return least && Math.min(1, least / size)
}
