import type { RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { Property } from '../../../share/types/property'

/** Nothing of the element can ever be seen. */
export const isTransparentElement = (element: Element): boolean =>
  isTransparentFill(element) && isTransparentStroke(element)

export const isTransparentFill = ({ categories }: Element): boolean =>
  isTransparentColor(categories.color?.properties.color)

export function isTransparentStroke({ categories: { stroke } }: Element): boolean {
  if (!stroke) {
    return true
  }
  const { thickness, color } = stroke.properties
  return (thickness.value <= 0 && !thickness.expression) || isTransparentColor(color)
}

/** An expression may bring the colour up at any time. */
const isTransparentColor = (color?: Property<RgbaColor>): boolean => !!color && color.value.a <= 0 && !color.expression
