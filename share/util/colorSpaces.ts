/*
 * Converts colours between RGB channels from 0 to 255 and two forms with a hue in degrees and the
 * rest in per cent. Both ways out of RGB share one measuring step, then derive saturation and
 * round differently. Alpha is never rescaled; only the conversions from RGB round it.
 */
import type { RgbaColor } from '../types/color'
import type { HslaColor, HslColor, HsvColor } from '../types/colorSpaces'

export function hslToRgb({ h, s, l, a = 0 }: HslColor): RgbaColor {
  const lightness = l / 100
  const reach = (s / 100) * Math.min(lightness, 1 - lightness)
  const toChannel = (n: number) => {
    const k = (n + h / 30) % 12
    // Hue 30, saturation 100, lightness 40: red has k = 1, is clamped to -1 and gives 204; green
    // has k = 9 and gives 102; blue has k = 5 and gives 0.
    return Math.round((lightness - reach * Math.max(Math.min(k - 3, 9 - k, 1), -1)) * 255)
  }
  return { r: toChannel(0), g: toChannel(8), b: toChannel(4), a }
}

export function rgbToHsl(color: RgbaColor): HslaColor {
  const { max, min, hue } = measure(color)
  const lightness = (max + min) / 2
  const range = lightness > 0.5 ? 2 - max - min : max + min
  const saturation = max === min ? 0 : (max - min) / range
  return {
    h: Math.round(hue * 360),
    s: Math.round(saturation * 100),
    l: Math.round(lightness * 100),
    a: Math.round(color.a),
  }
}

/**
 * Here `l` holds the largest channel, not the lightness: pure red gives 100, where `rgbToHsl`
 * gives 50.
 */
export function rgbToHsv(color: RgbaColor): HsvColor {
  const { max, min, hue } = measure(color)
  const saturation = max === 0 ? 0 : (max - min) / max
  return { h: cut(hue * 360), s: cut(saturation * 100), l: cut(max * 100), a: Math.round(color.a) }
}

/** A saturation above 100 gives channels below 0. */
export function hsvToRgb({ h, s, l, a }: HsvColor): RgbaColor {
  const hue = h / 60
  const saturation = s / 100
  const rest = hue - Math.floor(hue)
  const toChannel = (loss: number) => Math.round(255 * (l / 100) * (1 - saturation * loss))
  const [v, p, q, t] = [toChannel(0), toChannel(1), toChannel(rest), toChannel(1 - rest)]
  const sectors: [number, number, number][] = [
    [v, t, p],
    [q, v, p],
    [p, v, t],
    [p, q, v],
    [t, p, v],
    [v, p, q],
  ]
  // The remainder brings hue 360 back to the first row. A hue of -60 finds no row and gives black.
  const [r, g, b] = sectors[Math.floor(hue) % 6] ?? [0, 0, 0]
  return { r, g, b, a }
}

/** Rounded to two decimals first, so that 49.999 is 50. */
function cut(value: number): number {
  return Math.floor(Math.round(value * 100) / 100)
}

/** The channels' extremes and the hue, from 0 to 1. */
function measure({ r, g, b }: RgbaColor): { max: number; min: number; hue: number } {
  const [red, green, blue] = [r / 255, g / 255, b / 255]
  const max = Math.max(red, green, blue)
  const min = Math.min(red, green, blue)
  const distance = max - min
  // Greys have no hue, and dividing by their distance would give NaN.
  if (distance === 0) {
    return { max, min, hue: 0 }
  }
  if (max === red) {
    // The 6 keeps hues between magenta and red from turning negative.
    return { max, min, hue: ((green - blue) / distance + (green < blue ? 6 : 0)) / 6 }
  }
  if (max === green) {
    return { max, min, hue: ((blue - red) / distance + 2) / 6 }
  }
  return { max, min, hue: ((red - green) / distance + 4) / 6 }
}
