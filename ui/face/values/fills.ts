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
type GradientStop = { color: string; weight: number }
export type Fill =
  | { kind: 'solid'; color: string }
  | { kind: 'linear'; stops: GradientStop[]; gradient: LinearGradientData }
  | { kind: 'radial'; stops: GradientStop[]; gradient: RadialGradientData }
  | { kind: 'sweep'; stops: GradientStop[]; gradient: SweepGradientData }

/** The element's fill in the tint of containers and theme. A clipper needs no colours. */
export function getFill(category: ColorCategory | undefined, tint: RgbaColor, isClipper = false): Fill {
  const kind = category?.properties.colorType?.value ?? 'solid'
  const gradient = kind === 'solid' || isClipper ? undefined : getGradientDatas(category)?.[kind]
  if (!gradient) {
    return { kind: 'solid', color: colorToHex(blendColor(category?.properties.color.value ?? ColorWhite, tint)) }
  }
  const tinted = getOrderedGradientColorWeight(gradient).map(({ color, weight }) => ({
    color: isEqualRgb(tint, ColorWhite) ? color : multiplyColor(color, tint),
    weight,
  }))
  if (isSweepGradientDataType(gradient)) {
    return { kind: 'sweep', stops: tinted.map(writeStop), gradient }
  }
  const stops = tinted.flatMap((stop, index) => blendStops(tinted[index - 1], stop)).map(writeStop)
  if (isRadialGradientDataType(gradient)) {
    return { kind: 'radial', stops, gradient }
  }
  return isLinearGradientDataType(gradient) ? { kind: 'linear', stops, gradient } : { kind: 'solid', color: '#ffffff' }
}

type ColorStop = { color: RgbaColor; weight: number }

const writeStop = ({ color, weight }: ColorStop): GradientStop => ({ color: colorToHex(color), weight })

const BLEND_STEPS = 8

/**
 * The stop, and before it those that lead there from the last one. Between two opacities the more opaque colour prevails
 * on the watch, as it does in a style sheet. A drawing's own gradient would let a colour show that is transparent.
 */
function blendStops(last: ColorStop | undefined, stop: ColorStop): ColorStop[] {
  if (!last || last.color.a === stop.color.a || isEqualRgb(last.color, stop.color)) {
    return [stop]
  }
  const steps = Array.from({ length: BLEND_STEPS + 1 }, (_, step) => step / BLEND_STEPS)
  const blends = steps.map(share => ({
    color: blendByOpacity(last.color, stop.color, share),
    weight: last.weight + (stop.weight - last.weight) * share,
  }))
  return [...blends, stop]
}

function blendByOpacity(one: RgbaColor, other: RgbaColor, share: number): RgbaColor {
  const a = one.a * (1 - share) + other.a * share
  const part = a > 0 ? (other.a * share) / a : Number(one.a === 0)
  const mix = (channel: 'r' | 'g' | 'b') => Math.round(one[channel] * (1 - part) + other[channel] * part)
  return { r: mix('r'), g: mix('g'), b: mix('b'), a: Math.round(a) }
}

/** The gradient of a box that reaches `margin` pixels beyond the element's on each side. */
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
