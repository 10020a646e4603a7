import type { Bound } from './geometry'

type WatchShape = 'circle' | 'rectangle'
/** The watch's outline, which cuts a capture. */
export type CaptureClip = { shape: WatchShape; bound: { width: number; height: number } }
/** The captured area, in pixels of the page. */
export type CaptureBounds = Bound

/** The lit share of an always-on screen. */
export type LitPixelResult = {
  /** The light in per cent of a white screen, with one decimal. */
  opr: number
  /** The light of each pixel, for `addBurnIn`. */
  burnInRuns?: Uint16Array
}
