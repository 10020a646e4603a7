import type { Bound, Point } from '../../../share/types/geometry'
import { toFixedNumber } from '../../../share/util/math'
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
  /** The pointer's way on the face. */
  way: Point
  isProportional: boolean
  /** Degrees: of the box in its container, and of the box on the face. */
  rotation?: number
  drawnRotation?: number
  /** Per cent of the box. */
  pivot?: Point
  /** The growth that the last step has left over. */
  rest?: Growth
}

/** The growth of the box's own sides. */
export type Growth = { width: number; height: number }
export const NO_GROWTH: Growth = { width: 0, height: 0 }

type Resized = {
  box: Bound
  /**
   * The growth that counts with the next step. A proportional corner goes by whole pixels, so that a slow drag would
   * get nowhere, and a side that can't get shorter waits for the pointer to come back.
   */
  rest: Growth
  /** The growth that is left over if the box is not taken. */
  asked: Growth
}

/** The box after a drag of one of its handles. The opposite side or corner stays in place, also in a turned box. */
export function resizeBox(box: Bound, resize: Resize): Resized {
  const { direction, rotation = 0, pivot = { x: 50, y: 50 } } = resize
  const asked = getAskedGrowth(resize)
  const { width, height, rest } = getNewSize(box, asked, resize)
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
  return { box: { x: box.x + before.x - after.x, y: box.y + before.y - after.y, width, height }, rest, asked }
}

/** The point of the box that stays. Along a side that doesn't change, any point does. */
function getAnchor(direction: Direction, box: Bound, width: number, height: number): Point {
  const x = direction.includes('w') ? width : direction.includes('e') ? 0 : Math.floor(box.width / 2)
  const y = direction.includes('n') ? height : direction.includes('s') ? 0 : Math.floor(box.height / 2)
  return { x, y }
}

function getAskedGrowth({ direction, way, drawnRotation = 0, rest = NO_GROWTH }: Resize): Growth {
  const { x, y } = applyMatrix(rotationAbout(ORIGIN, -getRad(drawnRotation)), way)
  return {
    width: rest.width + (direction.includes('e') ? x : direction.includes('w') ? -x : 0),
    height: rest.height + (direction.includes('s') ? y : direction.includes('n') ? -y : 0),
  }
}

function getNewSize(
  { width, height }: Bound,
  asked: Growth,
  { direction, isProportional }: Resize,
): Growth & { rest: Growth } {
  // Where a side has no extent, there are no proportions to keep.
  if (!isProportional || width === 0 || height === 0) {
    const [isWide, isHigh] = [width + asked.width > MIN_SIZE, height + asked.height > MIN_SIZE]
    return {
      width: isWide ? width + asked.width : width,
      height: isHigh ? height + asked.height : height,
      rest: { width: isWide ? 0 : asked.width, height: isHigh ? 0 : asked.height },
    }
  }
  const isSide = direction.length === 1
  const sum = asked.width + asked.height
  // In a turned box, whole pixels can lack a hair's breadth.
  const growth = isSide ? asked.height || (asked.width * height) / width : Math.trunc(toFixedNumber(sum)) >> 1
  const size = { width: width + (growth * width) / height, height: height + growth }
  return size.width > MIN_SIZE && size.height > MIN_SIZE
    ? { ...size, rest: { width: isSide ? 0 : sum - 2 * growth, height: 0 } }
    : { width, height, rest: asked }
}
