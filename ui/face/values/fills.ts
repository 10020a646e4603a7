import type { ColorCategory } from '../../../share/types/category'
import type { LinearGradientData, RadialGradientData, RgbaColor, SweepGradientData } from '../../../share/types/color'
import { ColorWhite, colorToHex, isEqualRgb, multiplyColor } from '../../../share/util/colors'
import {
  getOrderedGradientColorWeight,
  isLinearGradientDataType,
  isRadialGradientDataType,
  isSweepGradientDataType,
} from '../../model/colors/gradients'
import { getGradientDatas } from '../../model/elements/derivedAccessors'
import { blendColor } from './colors'

/** Colours as the page writes them, the places in per cent of the element's box. */
export type GradientStop = { color: string; weight: number }
export type Fill =
  | { kind: 'solid'; color: string }
  | { kind: 'linear'; stops: GradientStop[]; gradient: LinearGradientData }
  | { kind: 'radial'; stops: GradientStop[]; gradient: RadialGradientData }
  | { kind: 'sweep'; stops: GradientStop[]; gradient: SweepGradientData }

/** What the element is filled with, once containers and theme have tinted it. What clips others needs no colours. */
export function getFill(category: ColorCategory | undefined, tint: RgbaColor, isClipper = false): Fill {
  const kind = category?.properties.colorType?.value ?? 'solid'
  const gradient = kind === 'solid' || isClipper ? undefined : getGradientDatas(category)?.[kind]
  if (!gradient) {
    return { kind: 'solid', color: colorToHex(blendColor(category?.properties.color.value ?? ColorWhite, tint)) }
  }
  const stops = getOrderedGradientColorWeight(gradient).map(({ color, weight }) => ({
    color: colorToHex(isEqualRgb(tint, ColorWhite) ? color : multiplyColor(color, tint)),
    weight,
  }))
  if (isSweepGradientDataType(gradient)) {
    return { kind: 'sweep', stops, gradient }
  }
  if (isRadialGradientDataType(gradient)) {
    return { kind: 'radial', stops, gradient }
  }
  return isLinearGradientDataType(gradient) ? { kind: 'linear', stops, gradient } : { kind: 'solid', color: '#ffffff' }
}

/** For a layer that reaches so many pixels beyond the element's box on each side. */
export function getConicGradient({ stops, gradient }: Extract<Fill, { kind: 'sweep' }>, margin = 0): string {
  const { centerPos, startAngle, endAngle } = gradient
  const span = endAngle.value - startAngle.value
  const width = span > 0 ? span : span + 360
  const place = (percent: number) =>
    margin ? `calc((100% - ${2 * margin}px) * ${percent / 100} + ${margin}px)` : `${percent}%`
  const { x, y } = centerPos.value
  const colors = stops.map(({ color, weight }) => `${color} ${(weight / 100) * width}deg`)
  return `conic-gradient(from ${startAngle.value}deg at ${place(x)} ${place(y)}, ${colors.join(', ')})`
}
