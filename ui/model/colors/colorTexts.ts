import type { ColorType, GradientKind, GradientStops, RgbaColor } from '../../../share/types/color'
import { isEqualRgba, roundNormalizeAlpha } from '../../../share/util/colors'
import { toFixedNumber } from '../../../share/util/math'
import { getGradientDataType, getOrderedGradientColorWeight, isGradientDataType, isGradientType } from './gradients'

// The gradient picker of the colour dialog takes and gives colours and gradients as CSS texts. These lack the place of
// the gradient, which only the canvas sets.

type ColorTextOptions = { colorType?: ColorType; supportSweep?: boolean; weightOrdered?: boolean }

export const colorToCSSString = ({ r, g, b, a }: RgbaColor): string =>
  a === 255 ? `rgb(${r}, ${g}, ${b})` : `rgba(${r}, ${g}, ${b}, ${roundNormalizeAlpha(a)})`

export function colorsToCSSString(gradient: GradientStops, weightOrdered = false): string {
  const stops = weightOrdered
    ? getOrderedGradientColorWeight(gradient)
    : gradient.colors.map((color, index) => ({ color, weight: gradient.weights[index] ?? 100 }))
  return stops.map(({ color, weight }) => `${colorToCSSString(color)} ${toFixedNumber(weight)}%`).join(', ')
}

const GRADIENT_HEADS: Record<GradientKind, string> = {
  linear: 'linear-gradient(90deg,',
  radial: 'radial-gradient(circle,',
  sweep: ' conic-gradient(from 0turn at 50% 50%,',
}
export const convertGradientStyle = (kind: GradientKind): string => GRADIENT_HEADS[kind]

export function colorToString(
  value: RgbaColor | GradientStops,
  { colorType, supportSweep = true, weightOrdered }: ColorTextOptions = {},
): string {
  if (!isGradientDataType(value)) {
    return colorToCSSString(value as RgbaColor)
  }
  const kind = isGradientType(colorType) ? colorType : (getGradientDataType(value) ?? 'linear')
  const shown = kind === 'sweep' && !supportSweep ? 'radial' : kind
  return `${convertGradientStyle(shown)} ${colorsToCSSString(value, weightOrdered)})`
}

export const COLOR_REGEX =
  /((?:linear|radial)-gradient\([^,]+,\s*)?rgba?\((\d{1,3}),\s*(\d{1,3}),\s*(\d{1,3})(?:,\s*([01](?:\.\d+)?))?\)(?:\s*(\d+(?:\.\d+)?)%)?/gi

/** Reads a colour or a gradient's stops; white when the text holds no colour. */
export function parseColorString(text: string): RgbaColor | GradientStops {
  const stops = [...text.matchAll(COLOR_REGEX)].map(([, head, r, g, b, alpha, weight]) => ({
    head,
    color: { r: Number(r), g: Number(g), b: Number(b), a: Math.round(Number(alpha ?? 1) * 255) },
    weight: Number(weight ?? 100),
  }))
  if (stops[0]?.head) {
    return { colors: stops.map(stop => stop.color), weights: stops.map(stop => stop.weight) }
  }
  return stops.at(-1)?.color ?? { r: 255, g: 255, b: 255, a: 255 }
}

/** Weights and places are not compared, and a gradient may have further colours than the first. */
export function isEqualColors(first: RgbaColor | GradientStops, second: RgbaColor | GradientStops): boolean {
  if (isGradientDataType(first) && isGradientDataType(second)) {
    return first.colors.every(color => second.colors.some(other => isEqualRgba(color, other)))
  }
  return (
    !isGradientDataType(first) && !isGradientDataType(second) && isEqualRgba(first as RgbaColor, second as RgbaColor)
  )
}
