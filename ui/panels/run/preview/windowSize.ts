import { toFixedNumber } from '../../../../share/util/math'

type Size = { width: number; height: number }

const WINDOW_WIDTH = 600
/** The room that the window needs around the face. */
const MARGIN = { width: 100, height: 284 }

/** The window in which the whole face fits, and how much smaller the face has to be for a small screen. */
export function getWindowSize(face: Size, available: Size): Size & { zoom: number } {
  const width = Math.max(WINDOW_WIDTH, face.width + MARGIN.width)
  const height = face.height + MARGIN.height
  const zooms = [1]
  if (width > available.width) {
    zooms.push(toFixedNumber((available.width - MARGIN.width) / face.width, 100))
  }
  if (height > available.height) {
    zooms.push(toFixedNumber((available.height - MARGIN.height) / face.height, 100))
  }
  return {
    width: Math.min(width, available.width),
    height: Math.min(height, available.height),
    zoom: Math.min(...zooms),
  }
}
