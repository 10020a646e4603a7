import type { ColorPart, RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import { argbToHex, ColorWhite, convertOpacity, isEqualRgb, isEqualRgba } from '../../../share/util/colors'
import { getProperty } from '../../model/elements/elementProperties'
import { isElementDraw } from '../../model/elements/elementTypes'
import type { ConversionContext } from '../context'
import { getClampedAlphaExpressionValue, getExpression } from '../expressions/transforms'
import { createElement, findChildByTagName, prepend, removeChild, setAttributes, type XmlElement } from '../xml'

/** White leaves a picture as it is, a translucent white fades it, and any other colour tints it. */
export function createFilterColor(part: XmlElement, element: Element, color: RgbaColor): void {
  if (isEqualRgba(color, ColorWhite)) {
    return
  }
  if (!isEqualRgb(color, ColorWhite)) {
    setAttributes(part, { tintColor: argbToHex(color) })
    return
  }
  const alpha = Math.round(color.a)
  if (element.visible) {
    setAttributes(part, { alpha })
  } else if (element.visibleOnAOD) {
    prepend(part, createAmbientVariant('alpha', String(alpha)))
  }
}

/** Shows the part in the modes in which the element is visible. Call it when the colour filter stands. */
export function setVisibility(context: ConversionContext, part: XmlElement, element: Element): void {
  const { visible, visibleOnAOD } = element
  if (!visible) {
    setAttributes(part, { alpha: 0 })
  } else if (!part.getAttribute('alpha')) {
    setAttributes(part, { alpha: 255 })
  }
  if (visible === visibleOnAOD) {
    return
  }

  // The filter may have made a variant already, and a part has one only.
  const known = findChildByTagName(part, 'Variant')
  const ambientAlpha = visible ? '0' : (getAmbientAlpha(context, part, element) ?? known?.getAttribute('value'))
  if (known) {
    removeChild(part, known)
  }
  prepend(part, createAmbientVariant('alpha', ambientAlpha ?? '255'))
}

/** The value of an attribute while the watch is in its always-on mode. */
export function createAmbientVariant(target: string, value: string): XmlElement {
  return createElement('Variant', {
    mode: 'AMBIENT',
    target,
    value,
  })
}

/** Fill and outline of a shape have an alpha each, within their group. */
const getAmbientAlpha = (context: ConversionContext, part: XmlElement, element: Element): string | undefined =>
  part.tagName === 'Group' && isElementDraw(element) ? undefined : getAlphaExpression(context, element, 'color')

export function getAlphaExpression(
  context: ConversionContext,
  element: Element,
  category: ColorPart,
): string | undefined {
  const expression = getExpression(context, element, category, 'color')
  const color = getProperty(element, category, 'color')?.value as RgbaColor
  return expression && getClampedAlphaExpressionValue(convertOpacity(color.a), expression)
}
