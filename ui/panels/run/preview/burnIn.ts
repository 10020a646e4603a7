import { MAX_OPR_LIMIT, NORMAL_OPR } from '../../../../share/constant/limits'

type Pixel = readonly [red: number, green: number, blue: number]

const GOOD: Pixel = [0x29, 0xd7, 0x3a]
const NORMAL: Pixel = [0xf7, 0xb5, 0x00]
const BAD: Pixel = [0xf1, 0x20, 0x74]

/** The risk of a pixel that has shone so much in so many steps. */
export function getOPRColor(light: number, count: number): Pixel {
  const percent = (light / count) * 100
  return percent > MAX_OPR_LIMIT ? BAD : percent >= NORMAL_OPR ? NORMAL : GOOD
}

/** The map as a picture. Where nothing was ever drawn, it is clear. */
export function drawBurnInMap(pixels: Uint8ClampedArray, burnInMap: Float32Array, count: number): void {
  for (const [index, light] of burnInMap.entries()) {
    pixels.set(Number.isNaN(light) ? CLEAR : [...getOPRColor(light, count), 255], 4 * index)
  }
}
const CLEAR = [0, 0, 0, 0]
