import type { Element } from '../../share/types/element'
import type { Bound } from '../../share/types/geometry'
import {
  getCurvedTextEnabled,
  getHeightProperty,
  getPositionProperty,
  getProgressBarType,
  getWidthProperty,
} from './elementAccessors'
import { isElementArc, isElementProgressBar, isElementText } from './elementTypes'

export const isCurvedText = (element: Element): boolean =>
  isElementText(element) && !!element.categories.curvedText && getCurvedTextEnabled(element)
export const isCircularProgressBar = (element: Element): boolean =>
  isElementProgressBar(element) && getProgressBarType(element) === 'circular'
/** Elements that are drawn along an ellipse. Their box follows from the band on it. */
export const isCircularElement = (element: Element): boolean =>
  isCurvedText(element) || isCircularProgressBar(element) || isElementArc(element)

/** Scales position and ellipse, as part of a container or a complication layout. */
export function scaleCircularElement(element: Element, scaleX: number, scaleY: number): void {
  const position = getPositionProperty(element)
  position.value = { x: position.value.x * scaleX, y: position.value.y * scaleY }
  getWidthProperty(element).value *= scaleX
  getHeightProperty(element).value *= scaleY
}

/** A resize on the canvas, where the position is already that of the new box. */
export function updateCircularElementTransform(element: Element, rect: Bound): void {
  getWidthProperty(element).value = rect.width
  getHeightProperty(element).value = rect.height
}
