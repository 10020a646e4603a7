import type { RgbaColor } from '../../../share/types/color'
import { blackColor, isEqualRgb, whiteColor } from '../../../share/util/colors'

/** Colours that are always offered, so the recent ones need not hold them. */
export const DEFAULT_COLORS: readonly RgbaColor[] = [blackColor, whiteColor]
const isDefaultColor = (color: RgbaColor): boolean => DEFAULT_COLORS.some(known => isEqualRgb(known, color))

/** Puts the colour in front, opaque, and drops the oldest one. A colour that the list has leaves it as it is. */
export function addRecentColor(list: RgbaColor[], color: RgbaColor): RgbaColor[] {
  return isDefaultColor(color) || list.some(known => isEqualRgb(known, color))
    ? list
    : [{ ...color, a: 255 }, ...list.slice(0, -1)]
}
