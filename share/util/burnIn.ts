/** The light of a white pixel: the sum of its three colours. */
export const WHITE_LIGHT = 3 * 255
/** The mark in place of the light for a pixel that adds nothing, because nothing is drawn there. */
export const NOT_DRAWN = 0xffff

/**
 * Adds the light of one picture's pixels to the sum of their light so far, where white counts as 1. NaN stands for a
 * pixel at which nothing has been drawn yet.
 * @param runs pairs of a light and the number of pixels in a row that have it
 */
export function addBurnIn(burnInMap: Float32Array, runs: Uint16Array): void {
  let at = 0
  for (let run = 0; run < runs.length; run += 2) {
    const light = runs[run] as number
    const end = at + (runs[run + 1] as number)
    if (light !== NOT_DRAWN) {
      for (let pixel = at; pixel < end; pixel++) {
        burnInMap[pixel] = (burnInMap[pixel] || 0) + light / WHITE_LIGHT
      }
    }
    at = end
  }
}
