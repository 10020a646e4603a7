/*
 * Recognises, compares, parses, writes and blends colours given as RGB, RGBA or HSL. The form of a
 * colour is told from the keys it has, and functions that accept several forms branch on those
 * guards. Writing and comparing go through hex text, while blending first brings both colours to
 * RGBA and then to channels from 0 to 1. A missing alpha does not mean the same everywhere: plain
 * RGB becomes opaque, HSL becomes transparent.
 */
import type { AdjustmentColor, RgbaColor } from '../types/color'
import type { AnyColor, HslaColor, HslColor, RgbColor } from '../types/colorSpaces'
import { hslToRgb } from './colorSpaces'
import { toFixedNumber } from './math'

export const ColorWhite: Readonly<RgbaColor> = { r: 255, g: 255, b: 255, a: 255 }
export const whiteColor = ColorWhite
export const blackColor: Readonly<RgbaColor> = { r: 0, g: 0, b: 0, a: 255 }
/** The adjustment that changes nothing. */
export const DefaultAdjustmentColor: Readonly<AdjustmentColor> = { h: 0, s: 0, l: 0, a: 100 }

/**
 * Without the alpha digits the last group is undefined, which `hexToRgba` turns into 255.
 */
export const REGEX_RRGGBBAA = /^#?([\da-f]{2})([\da-f]{2})([\da-f]{2})([\da-f]{2})?$/i
export const REGEX_RGBA = /^#?([\da-f])([\da-f])([\da-f])([\da-f])?$/i
/** Characters with the "#". Five digits behind one are neither form. */
const SHORTEST_LONG_FORM = 6

/**
 * Tests only that the keys exist, so an RGBA colour passes as well. Callers that care about alpha
 * must ask `isRgbaColor` first.
 */
export const isRgbColor = (color: object): color is RgbColor => 'r' in color && 'g' in color && 'b' in color
export const isRgbaColor = (color: object): color is RgbaColor => isRgbColor(color) && 'a' in color
export const isHslColor = (color: object): color is HslColor => 'h' in color && 's' in color && 'l' in color

export const isEqualRgb = (a: RgbColor, b: RgbColor): boolean => a.r === b.r && a.g === b.g && a.b === b.b
export const isEqualRgba = (a: RgbaColor, b: RgbaColor): boolean => isEqualRgb(a, b) && a.a === b.a
export const isEqualHsla = (a: HslaColor, b: HslaColor): boolean =>
  a.h === b.h && a.s === b.s && a.l === b.l && a.a === b.a
/**
 * Colours of different forms can be equal, as their hex texts are compared. An RGB colour without
 * alpha differs from the same one with alpha 255, because its text is two digits shorter.
 */
export const isEqualColor = (a: AnyColor, b: AnyColor): boolean => colorToHex(a) === colorToHex(b)

/**
 * Built once, so that writing a channel is a lookup.
 */
const HEX_PAIRS = Array.from({ length: 256 }, (_, value) => value.toString(16).padStart(2, '0'))

/**
 * Only whole numbers from 0 to 255 have an entry. Others, such as 127.5, 256 or -1, give "00", so
 * round before calling.
 */
export function componentToHex(value?: number): string {
  return HEX_PAIRS[value ?? 0] ?? '00'
}

export function rgbToHex(color: RgbColor | RgbaColor): string {
  return `#${toPairs(color)}${isRgbaColor(color) ? componentToHex(color.a) : ''}`
}

/** The colour as Android writes it, with the opacity in front. */
export function argbToHex(color: RgbColor | RgbaColor): string {
  return `#${isRgbaColor(color) ? componentToHex(color.a) : ''}${toPairs(color)}`
}

export function hslToHex(color: HslColor): string {
  return `#${toPairs(hslToRgb(color))}${componentToHex(color.a)}`
}

export function colorToHex(color: AnyColor): string {
  // RGBA is tested first, so a record with the keys of both forms is written from its channels.
  return !isRgbaColor(color) && isHslColor(color) ? hslToHex(color) : rgbToHex(color as RgbColor)
}

function toPairs({ r, g, b }: RgbColor): string {
  return componentToHex(r) + componentToHex(g) + componentToHex(b)
}

export function isHexaCode(text: string): boolean {
  return matchHex(text) !== null
}

/** The colour of a text, white where the text is none. */
export function hexToRgba(text: string): RgbaColor {
  const match = matchHex(text)
  if (!match) {
    // A copy, so that a caller who changes the result leaves the shared white alone.
    return { ...ColorWhite }
  }
  // Padding a digit with itself doubles it: "3" becomes "33", which is 51. Pairs are already long
  // enough and stay as they are.
  const [r = 0, g = 0, b = 0, a = 255] = match
    .slice(1)
    .map(digits => (digits ? Number.parseInt(digits.padStart(2, digits), 16) : undefined))
  return { r, g, b, a }
}

function matchHex(text: string): RegExpMatchArray | null {
  // The length picks the pattern: "#1234" has five characters and is short with alpha, "FF8000"
  // has six and is long.
  return text.match(text.length >= SHORTEST_LONG_FORM ? REGEX_RRGGBBAA : REGEX_RGBA)
}

export function colorToRgba(color: AnyColor): RgbaColor {
  if (isRgbaColor(color)) {
    // The same object, not a copy, unlike the other two branches.
    return color
  }
  if (isHslColor(color)) {
    return hslToRgb(color)
  }
  return { ...color, a: 255 }
}

/** The colour with channels from 0 to 1. */
export function normalizeRgba({ r, g, b, a }: RgbaColor): RgbaColor {
  return { r: r / 255, g: g / 255, b: b / 255, a: a / 255 }
}

export function normalizeHsla({ h, s, l, a }: HslaColor): HslaColor {
  return { h: h / 360, s: s / 100, l: l / 100, a: a / 255 }
}

export function premultiply({ r, g, b, a }: RgbaColor): RgbaColor {
  const opacity = a / 255
  // White at alpha 128 gives 128 in each channel. Alpha itself stays, so applying this twice
  // darkens the colour twice.
  return { r: Math.round(r * opacity), g: Math.round(g * opacity), b: Math.round(b * opacity), a }
}

/** Tints the first colour with the second. */
export function multiplyColor(color: AnyColor, tint: AnyColor, multiplyAlpha = true): RgbaColor {
  const one = normalizeRgba(colorToRgba(color))
  const other = normalizeRgba(colorToRgba(tint))
  const multiply = (key: keyof RgbaColor) => Math.round(one[key] * other[key] * 255)
  // Used when alpha is not multiplied. A first colour that is not RGBA counts as opaque here.
  const ownAlpha = isRgbaColor(color) ? color.a : 255
  return { r: multiply('r'), g: multiply('g'), b: multiply('b'), a: multiplyAlpha ? multiply('a') : ownAlpha }
}

/** The opacity in per cent. */
export const convertOpacity = (alpha: number): number => toFixedNumber((alpha / 255) * 100)
/** The opacity from 0 to 1, two decimals. */
export const roundNormalizeAlpha = (alpha: number): number => toFixedNumber(alpha / 255, 100)
