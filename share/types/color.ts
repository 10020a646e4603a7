import type { Point } from './geometry'
import type { Property } from './property'

/** Whole numbers from 0 to 255 each; `a` is the opacity. */
export type RgbaColor = { r: number; g: number; b: number; a: number }

/** Offsets of hue, saturation and lightness, 0 by default, and the opacity in per cent. */
export type AdjustmentColor = { h: number; s: number; l: number; a: number }

export type GradientKind = 'linear' | 'radial' | 'sweep'
export type ColorType = 'solid' | GradientKind

/** One of an element's two colours: the fill or the outline. */
export type ColorPart = 'color' | 'stroke'

export type GradientStops = {
  colors: RgbaColor[]
  /** Per cent, one for each colour, in the colours' order. */
  weights: number[]
}

/** Points are per cent of the element's width and height. */
export type LinearGradientData = GradientStops & { startPos: Property<Point>; endPos: Property<Point> }
/** The radius is per cent of the larger side. */
export type RadialGradientData = GradientStops & { centerPos: Property<Point>; radius: Property<number> }
export type SweepGradientData = GradientStops & {
  centerPos: Property<Point>
  startAngle: Property<number>
  endAngle: Property<number>
}
export type GradientData = LinearGradientData | RadialGradientData | SweepGradientData

export type GradientDatas = { linear: LinearGradientData; radial: RadialGradientData; sweep: SweepGradientData }
/** One gradient of each kind: those that are not in force keep their last settings. */
export type GradientColors = { gradientDatas: GradientDatas }

/** The change of a single stop. */
export type GradientPoint = { index: number; color: RgbaColor; weight: number }
