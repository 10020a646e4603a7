import type { Bound, Point } from '../../../share/types/geometry'
import { getRad } from '../../model/geometry/elementMatrices'
import { applyMatrix, rotationAbout } from '../../model/geometry/matrix'

/** The handle that is drawn, as a place on the compass. */
export type Direction = 'nw' | 'n' | 'ne' | 'w' | 'e' | 'sw' | 's' | 'se'
export const DIRECTIONS: readonly Direction[] = ['nw', 'n', 'ne', 'w', 'e', 'sw', 's', 'se']

/** No side gets shorter than this, in pixels of the face. */
const MIN_SIZE = 1
const ORIGIN: Point = { x: 0, y: 0 }

type Resize = {
  direction: Direction
  /** The pointer's, on the face. */
  way: Point
  isProportional: boolean
  /** Degrees: of the box in its container, and of the box on the face. */
  rotation?: number
  drawnRotation?: number
  /** In per cent. */
  pivot?: Point
  /** What the last step has left over. */
  rest?: number
}

/** A proportional corner goes by whole pixels. The rest counts with the next step, or a slow drag would get nowhere. */
type Resized = { box: Bound; rest: number }

/** The box after a drag of one of its handles. What lies opposite stays in place, also in a turned box. */
export function resizeBox(box: Bound, resize: Resize): Resized {
  const { direction, rotation = 0, pivot = { x: 50, y: 50 } } = resize
  const { width, height, rest = 0 } = getNewSize(box, resize)
  const toPivot = (width: number, height: number): Point => ({
    x: box.x + (width * pivot.x) / 100,
    y: box.y + (height * pivot.y) / 100,
  })
  const getPlace = (width: number, height: number): Point => {
    const anchor = getAnchor(direction, box, width, height)
    const turn = rotationAbout(toPivot(width, height), getRad(rotation))
    return applyMatrix(turn, { x: box.x + anchor.x, y: box.y + anchor.y })
  }
  const [before, after] = [getPlace(box.width, box.height), getPlace(width, height)]
  return { box: { x: box.x + before.x - after.x, y: box.y + before.y - after.y, width, height }, rest }
}

/** The point of the box that stays. On the side that doesn't change it may be any, so that it is taken as it was. */
function getAnchor(direction: Direction, box: Bound, width: number, height: number): Point {
  const x = direction.includes('w') ? width : direction.includes('e') ? 0 : Math.floor(box.width / 2)
  const y = direction.includes('n') ? height : direction.includes('s') ? 0 : Math.floor(box.height / 2)
  return { x, y }
}

type NewSize = { width: number; height: number; rest?: number }

function getNewSize({ width, height }: Bound, resize: Resize): NewSize {
  const { direction, way, isProportional, drawnRotation = 0 } = resize
  const { x, y } = applyMatrix(rotationAbout(ORIGIN, -getRad(drawnRotation)), way)
  const dw = direction.includes('e') ? x : direction.includes('w') ? -x : 0
  const dh = direction.includes('s') ? y : direction.includes('n') ? -y : 0
  // Where a side has no extent, there are no proportions to keep.
  if (!isProportional || width === 0 || height === 0) {
    return {
      width: width + dw > MIN_SIZE ? width + dw : width,
      height: height + dh > MIN_SIZE ? height + dh : height,
    }
  }
  const isSide = direction.length === 1
  const asked = dw + dh + (resize.rest ?? 0)
  const growth = isSide ? dh || (dw * height) / width : Math.trunc(asked) >> 1
  const rest = isSide ? 0 : asked - 2 * growth
  const size = { width: width + (growth * width) / height, height: height + growth, rest }
  return size.width > MIN_SIZE && size.height > MIN_SIZE ? size : { width, height }
}
