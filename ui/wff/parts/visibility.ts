import type { RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import { argbToHex, ColorWhite, convertOpacity, isEqualRgb, isEqualRgba } from '../../../share/util/colors'
import { getColorValue } from '../../model/elements/elementAccessors'
import type { ConversionContext } from '../context'
import { getClampedAlphaExpressionValue, getExpression } from '../expressions/transforms'
import {
  ATTR_ALPHA,
  ATTR_TINT_COLOR,
  ATTR_VARIANT_MODE,
  ATTR_VARIANT_TARGET,
  ATTR_VARIANT_VALUE,
  TAG_VARIANT,
  VALUE_VARIANT_ALPHA,
  VALUE_VARIANT_AMBIENT,
} from '../vocabulary'
import { createElement, findChildByTagName, prepend, type XmlElement } from '../xml'

/** White leaves a picture as it is, a translucent white fades it, and any other colour tints it. */
export function createFilterColor(
  context: ConversionContext,
  part: XmlElement,
  element: Element,
  color: RgbaColor,
): void {
  if (isEqualRgba(color, ColorWhite)) {
    return
  }
  if (!isEqualRgb(color, ColorWhite)) {
    part.setAttribute(ATTR_TINT_COLOR, argbToHex(color))
    return
  }
  const alpha = String(Math.round(color.a))
  if (element.visible) {
    part.setAttribute(ATTR_ALPHA, alpha)
  } else if (element.visibleOnAOD) {
    prepend(part, createAmbientVariant(context, VALUE_VARIANT_ALPHA, alpha))
  }
}

/** Shows the part in the modes in which the element is visible. Call it when the colour filter stands. */
export function setVisibility(context: ConversionContext, part: XmlElement, element: Element): void {
  const { visible, visibleOnAOD } = element
  if (!visible) {
    part.setAttribute(ATTR_ALPHA, '0')
  } else if (!part.getAttribute(ATTR_ALPHA)) {
    part.setAttribute(ATTR_ALPHA, '255')
  }
  if (visible === visibleOnAOD) {
    return
  }

  // The filter may have made a variant already, and a part has one only.
  const known = findChildByTagName(part, TAG_VARIANT)
  const ambientAlpha = visible ? '0' : (getAlphaExpression(context, element) ?? known?.getAttribute(ATTR_VARIANT_VALUE))
  if (known) {
    part.removeChild(known)
  }
  prepend(part, createAmbientVariant(context, VALUE_VARIANT_ALPHA, ambientAlpha ?? '255'))
}

/** What an attribute is while the watch is in its always-on mode. */
export function createAmbientVariant(context: ConversionContext, target: string, value: string): XmlElement {
  return createElement(context, TAG_VARIANT, {
    [ATTR_VARIANT_MODE]: VALUE_VARIANT_AMBIENT,
    [ATTR_VARIANT_TARGET]: target,
    [ATTR_VARIANT_VALUE]: value,
  })
}

function getAlphaExpression(context: ConversionContext, element: Element): string | undefined {
  const expression = getExpression(context, element, 'color', 'color')
  return expression && getClampedAlphaExpressionValue(convertOpacity(getColorValue(element).a), expression)
}
