import type { Element } from '../../share/types/element'
import { isCircularProgressBar, isCurvedText } from './circularElements'
import { getFontHeight } from './derivedAccessors'
import { getDimensionThickness } from './elementAccessors'
import { isElementArc } from './elementTypes'
import { getSnapshot } from './sceneIndex'
import { traverse } from './sceneLookup'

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
  const { width, height, isLinked, band } = ring
  const size = isLinked ? Math.min(width, height) : horizontal ? width : height
  return size > 2 * band
}

type Ring = { width: number; height: number; isLinked: boolean; band: number }

function getRing(element: Element): Ring | undefined {
  const { curvedText, range, arc } = element.categories
  if (curvedText && isCurvedText(element)) {
    const { width, height, link } = curvedText.properties
    return { width: width.value, height: height.value, isLinked: link.value, band: getFontHeight(element) }
  }
  const band = getDimensionThickness(element)
  if (range && isCircularProgressBar(element)) {
    const { circularWidth, circularHeight, circularLink } = range.properties
    return { width: circularWidth.value, height: circularHeight.value, isLinked: circularLink.value, band }
  }
  if (arc && isElementArc(element)) {
    const { width, height, link } = arc.properties
    return { width: width.value, height: height.value, isLinked: link.value, band }
  }
  return undefined
}
