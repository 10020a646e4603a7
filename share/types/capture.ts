import type { Bound } from './geometry'

type WatchShape = 'circle' | 'rectangle'
/** The watch's outline, which cuts a capture. */
export type CaptureClip = { shape: WatchShape; bound: { width: number; height: number } }
/** In pixels of the captured page. */
export type CaptureBounds = Bound

/** How much of an always-on screen is lit. */
export type LitPixelResult = {
  /** Per cent of full white, one decimal. */
  opr: number
  /** What each pixel shines, for `addBurnIn`. */
  burnInRuns?: Uint16Array
}
