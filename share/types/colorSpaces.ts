import type { AdjustmentColor, RgbaColor } from './color'

export type RgbColor = Omit<RgbaColor, 'a'>
/** The hue in degrees, the others in per cent, `a` from 0 to 255. An adjustment is the same record, read as changes. */
export type HslColor = Omit<AdjustmentColor, 'a'> & { a?: number }
export type HslaColor = AdjustmentColor
/** The value of an HSV colour, in per cent, stands in `l`. */
export type HsvColor = AdjustmentColor
export type AnyColor = RgbColor | RgbaColor | HslColor
