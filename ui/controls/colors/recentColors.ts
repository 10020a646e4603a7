import type { RgbaColor } from '../../../share/types/color'
import { blackColor, isEqualRgb, whiteColor } from '../../../share/util/colors'

/** Always offered, so the recent colours need not hold them. */
export const DEFAULT_COLORS: readonly RgbaColor[] = [blackColor, whiteColor]
const isDefaultColor = (color: RgbaColor): boolean => DEFAULT_COLORS.some(known => isEqualRgb(known, color))

/** Takes the colour in front, opaque, and the oldest one out. The same list for a colour that it has. */
export function addRecentColor(list: RgbaColor[], color: RgbaColor): RgbaColor[] {
  return isDefaultColor(color) || list.some(known => isEqualRgb(known, color))
    ? list
    : [{ ...color, a: 255 }, ...list.slice(0, -1)]
}
