import type { Element } from '../../../share/types/element'
import type { Property } from '../../../share/types/property'
import { getFontHeight } from '../elements/derivedAccessors'
import { getCurvedTextEnabled, getDimensionThickness, getProgressBarType } from '../elements/elementAccessors'
import { isElementArc, isElementProgressBar, isElementText } from '../elements/elementTypes'

export const isCurvedText = (element: Element): boolean =>
  isElementText(element) && !!element.categories.curvedText && getCurvedTextEnabled(element)
export const isCircularProgressBar = (element: Element): boolean =>
  isElementProgressBar(element) && getProgressBarType(element) === 'circular'
/** Elements that are drawn along an ellipse. */
export const isCircularElement = (element: Element): boolean =>
  isCurvedText(element) || isCircularProgressBar(element) || isElementArc(element)

/** The ellipse of a circular element, wherever its kind stores it. The properties are the element's own records. */
export type Ring = {
  /** In pixels from the top left corner of the element's box. */
  centerX: Property<number>
  centerY: Property<number>
  width: Property<number>
  height: Property<number>
  /** Degrees, clockwise from 12 o'clock. */
  startAngle: Property<number>
  sweepAngle: Property<number>
  link: Property<boolean>
  clockwise: boolean
  thickness: number
}

/** The ellipse of a text, whether or not it is curved at present. */
export function getTextRing(text: Element): Ring | undefined {
  const curve = text.categories.curvedText?.properties
  return curve && { ...curve, clockwise: curve.direction.value.type === 'CW', thickness: getFontHeight(text) }
}

/** The ellipse of a progress bar, whether or not it is circular at present. */
export function getProgressBarRing(bar: Element): Ring | undefined {
  const range = bar.categories.range?.properties
  return (
    range && {
      centerX: range.circularCenterX,
      centerY: range.circularCenterY,
      width: range.circularWidth,
      height: range.circularHeight,
      startAngle: range.circularRangeStartAngle,
      sweepAngle: range.circularRangeSweepAngle,
      link: range.circularLink,
      clockwise: range.circularDirection.value === 'CW',
      thickness: getDimensionThickness(bar),
    }
  )
}

export function getArcRing(element: Element): Ring | undefined {
  const arc = element.categories.arc?.properties
  return arc && { ...arc, clockwise: arc.direction.value === 'CW', thickness: getDimensionThickness(element) }
}

/** The ellipse along which an element is drawn; nothing for other elements. */
export function getRing(element: Element): Ring | undefined {
  if (isCurvedText(element)) {
    return getTextRing(element)
  }
  if (isCircularProgressBar(element)) {
    return getProgressBarRing(element)
  }
  return isElementArc(element) ? getArcRing(element) : undefined
}
