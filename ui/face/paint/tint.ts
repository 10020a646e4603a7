import type { RgbColor } from '../../../share/types/colorSpaces'
import { ColorWhite, colorToHex, isEqualRgb } from '../../../share/util/colors'

/** The shares of red, green and blue in the lightness. */
const LIGHTNESS = [0.2126, 0.7152, 0.0722] as const

/** Keeps black, and makes the colour itself of white. Theme colours tint a grey picture. */
export type Tint = { name: string; matrix: string }

/** Undefined for white, which changes no picture. */
export function getPictureTint(color: RgbColor, isGrey = false): Tint | undefined {
  if (isEqualRgb(color, ColorWhite) && !isGrey) {
    return undefined
  }
  const channels = [color.r, color.g, color.b].map(value => value / 255)
  const rows = channels.map((share, row) =>
    [0, 1, 2].map(column => (isGrey ? share * (LIGHTNESS[column] ?? 0) : row === column ? share : 0)),
  )
  const matrix = [...rows.map(row => [...row, 0, 0]), [0, 0, 0, 1, 0]].map(row => row.join(' ')).join(' ')
  return { name: `filter_${colorToHex(color).slice(1)}${isGrey ? '_grey' : ''}`, matrix }
}
