import { decode } from 'bmp-ts'
import type { AdjustmentColor } from '../../share/types/color'
import { hsvToRgb, rgbToHsv } from '../../share/util/colorSpaces'

/** Hue, saturation, value and alpha of each pixel, four numbers a pixel, rows from the top. */
export type HsvaImageData = { data: Int16Array; w: number; h: number }
/** Four bytes a pixel. */
export type Pixels = { data: Uint8Array; width: number; height: number }

/** These jobs go through every single pixel, which takes long: `runPixelJob` runs them beside the host's other work. */
export const pixelJobs = { decodeBmp, convertToHsva, adjustHsva }

function decodeBmp(bytes: Uint8Array): Pixels {
  const file = Buffer.from(bytes.buffer, bytes.byteOffset, bytes.byteLength)
  const { data, width, height } = decode(file, { toRGBA: true })
  // The decoder says 0 where a BMP has no opacity, and some programs write it so.
  let alpha = 3
  while (alpha < data.length && data[alpha] === 0) {
    alpha += 4
  }
  if (alpha >= data.length) {
    for (alpha = 3; alpha < data.length; alpha += 4) {
      data[alpha] = 255
    }
  }
  return { data, width, height }
}

function convertToHsva({ data, width, height }: Pixels): HsvaImageData {
  // Shared memory, so that no later job has to copy it.
  const hsva = new Int16Array(new SharedArrayBuffer(width * height * 8))
  let last = -1
  let hsv = { h: 0, s: 0, l: 0 }
  for (let at = 0; at < hsva.length; at += 4) {
    const a = data[at + 3] as number
    if (a === 0) {
      continue
    }
    const color = ((data[at] as number) << 16) | ((data[at + 1] as number) << 8) | (data[at + 2] as number)
    if (color !== last) {
      hsv = rgbToHsv({ r: color >> 16, g: (color >> 8) & 255, b: color & 255, a })
    }
    last = color
    hsva[at] = hsv.h
    hsva[at + 1] = hsv.s
    hsva[at + 2] = hsv.l
    hsva[at + 3] = a
  }
  return { data: hsva, w: width, h: height }
}

const HUES = 361
const STEPS = 101

function adjustHsva({ data, w, h }: HsvaImageData, adjustment: AdjustmentColor): Pixels {
  const pixels = new Uint8Array(data.length)
  // There are far fewer colours in whole hues and per cents than pixels in a large image. 0 stands for not known yet.
  const known = new Uint32Array(HUES * STEPS * STEPS)
  for (let at = 0; at < data.length; at += 4) {
    const alpha = data[at + 3] as number
    if (alpha === 0) {
      continue
    }
    const key = ((data[at] as number) * STEPS + (data[at + 1] as number)) * STEPS + (data[at + 2] as number)
    const color = known[key] || adjustColor(key, adjustment)
    known[key] = color
    pixels[at] = color >> 16
    pixels[at + 1] = color >> 8
    pixels[at + 2] = color
    pixels[at + 3] = Math.min(Math.round(alpha * (adjustment.a / 100)), 255)
  }
  return { data: pixels, width: w, height: h }
}

/** Red, green and blue in one number, with a bit on top that tells black from nothing. */
function adjustColor(key: number, { h, s, l }: AdjustmentColor): number {
  const value = key % STEPS
  const saturation = Math.floor(key / STEPS) % STEPS
  const hue = Math.floor(key / (STEPS * STEPS))
  let turned = hue + h
  if (turned > 360) {
    turned -= 360
  }
  if (turned < 0) {
    turned += 360
  }
  // Strong colours may go beyond 100, which makes them brighter still.
  const vivid = s > 0 ? saturation + (100 - saturation) * (s / 50) : saturation + saturation * (s / 100)
  const { r, g, b } = hsvToRgb({ h: turned, s: vivid, l: value, a: 255 })
  const light = l / 100
  const bytes = Uint8ClampedArray.of(...[r, g, b].map(c => c + (light > 0 ? 255 - c : c) * light))
  return (1 << 24) | ((bytes[0] ?? 0) << 16) | ((bytes[1] ?? 0) << 8) | (bytes[2] ?? 0)
}
