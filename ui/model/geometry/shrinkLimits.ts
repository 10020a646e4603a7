import type { Element } from '../../../share/types/element'
import { getSnapshot } from '../tree/sceneIndex'
import { traverse } from '../tree/sceneLookup'
import { getRing } from './rings'

/** Whether a resize may make everything in the element smaller. */
export function isReducibleElements(element: Element, horizontal: boolean): boolean {
  return !traverse(getSnapshot(element), part => !isReducibleElement(part, horizontal))
}

/** A ring never gets narrower than twice its band. */
export function isReducibleElement(element: Element, horizontal: boolean): boolean {
  const ring = getRing(element)
  if (!ring) {
    return true
  }
  const [width, height] = [ring.width.value, ring.height.value]
  const size = ring.link.value ? Math.min(width, height) : horizontal ? width : height
  return size > 2 * ring.thickness
}
