import type { GradientData } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import type { AffineMatrix, Point } from '../../../share/types/geometry'
import { deg, normalizeAngle, rad } from '../../../share/util/angles'
import { clamp } from '../../../share/util/math'
import type { GradientControl } from '../../model/colors/gradientEdits'
import {
  isLinearGradientDataType,
  isRadialGradientDataType,
  isSweepGradientDataType,
} from '../../model/colors/gradients'
import { getComposedMatrix, getPlacement } from '../../model/geometry/elementMatrices'
import { applyMatrix, invert } from '../../model/geometry/matrix'
import { getRing } from '../../model/geometry/rings'

/** The handles of a gradient besides its stops. */
export type GradientEnd = keyof GradientControl

/** A move of the pointer in the space of the element's box. */
type InnerStep = { way: Point; point: Point }

/** The line along which a gradient runs, in the space of the element's box. */
type GradientTrack = {
  path: string
  ends: Partial<Record<GradientEnd, Point>>
  /** The place of a stop. Its pin stands off the line at an angle, in degrees from upright. */
  getPlace: (position: number) => Point & { angle: number }
  /** The way of a move along the line, as a share of the line. */
  getProgress: (step: InnerStep) => number
  /** A handle goes as far as it may: a fast pointer jumps over the last place. Undefined where it may not go at all. */
  moveEnd: (end: GradientEnd, step: InnerStep) => GradientControl | undefined
}

export function getGradientTrack(element: Element, gradient: GradientData): GradientTrack | undefined {
  const { width, height } = getPlacement(element)
  const toPlace = ({ x, y }: Point): Point => ({ x: (x / 100) * width, y: (y / 100) * height })
  /** A side without extent has no place in per cent. */
  const add = ({ x, y }: Point, way: Point): Point => ({
    x: x + (width && (way.x / width) * 100),
    y: y + (height && (way.y / height) * 100),
  })

  if (isSweepGradientDataType(gradient)) {
    return getArcTrack(element, gradient.startAngle.value, gradient.endAngle.value)
  }
  if (isRadialGradientDataType(gradient)) {
    const center = toPlace(gradient.centerPos.value)
    const size = Math.max(width, height)
    // The line of the radius lies level on the screen, whatever the element's angle is.
    const level = applyMatrix(withoutPlace(invert(getComposedMatrix(element))), { x: 1, y: 0 })
    const length = (size * gradient.radius.value) / 100
    const rim = { x: center.x + level.x * length, y: center.y + level.y * length }
    return {
      ...getLineTrack(center, rim, level),
      ends: { centerPos: center, radius: rim },
      moveEnd(end, { way }) {
        if (end === 'centerPos') {
          const { x, y } = add(gradient.centerPos.value, way)
          return { centerPos: { value: { x: clamp(x, 0, 100), y: clamp(y, 0, 100) } } }
        }
        const value = gradient.radius.value + (size && (dot(way, level) / size) * 100)
        return value >= 0 ? { radius: { value } } : undefined
      },
    }
  }
  if (isLinearGradientDataType(gradient)) {
    const { startPos, endPos } = gradient
    const [from, to] = [toPlace(startPos.value), toPlace(endPos.value)]
    return {
      ...getLineTrack(from, to),
      ends: { startPos: from, endPos: to },
      moveEnd(end, { way }) {
        const start = end === 'startPos' ? add(startPos.value, way) : startPos.value
        const finish = end === 'endPos' ? add(endPos.value, way) : endPos.value
        const x = end === 'startPos' ? Math.min(start.x, finish.x) : start.x
        return { startPos: { value: { ...start, x } }, endPos: { value: { ...finish, x: Math.max(x, finish.x) } } }
      },
    }
  }
  return undefined
}

/** A move on the face in the space of the element's box. */
export function toInnerStep(element: Element, { way, point }: InnerStep): InnerStep {
  const inside = invert(getComposedMatrix(element))
  return { way: applyMatrix(withoutPlace(inside), way), point: applyMatrix(inside, point) }
}

const withoutPlace = (matrix: AffineMatrix): AffineMatrix => ({ ...matrix, e: 0, f: 0 })
const dot = (one: Point, other: Point): number => one.x * other.x + one.y * other.y

function getLineTrack(from: Point, to: Point, along: Point = { x: to.x - from.x, y: to.y - from.y }) {
  const [x, y] = [to.x - from.x, to.y - from.y]
  const angle = deg(Math.atan2(along.y, along.x))
  return {
    path: `M${from.x},${from.y}L${to.x},${to.y}`,
    getPlace: (position: number) => ({ x: from.x + x * position, y: from.y + y * position, angle }),
    getProgress: ({ way }: InnerStep) => {
      const square = x * x + y * y
      return square && dot(way, { x, y }) / square
    },
  }
}

/** Pixels of the face. */
const ARC_WIDTH = 3

/** A track round the element, or along the ellipse on which the element is drawn. */
function getArcTrack(element: Element, start: number, end: number): GradientTrack {
  const { width, height } = getPlacement(element)
  const ring = getRing(element)
  const center = ring ? { x: ring.centerX.value, y: ring.centerY.value } : { x: width / 2, y: height / 2 }
  const round = ((width + height) / 2 - ARC_WIDTH) / 2
  const rx = Math.max(ring ? (ring.width.value + ARC_WIDTH) / 2 : round, 1)
  const ry = Math.max(ring ? (ring.height.value + ARC_WIDTH) / 2 : round, 1)
  // Between equal angles lies the whole circle.
  const span = start >= end ? 360 - start + end : end - start

  const getPoint = (angle: number): Point => ({
    x: center.x + Math.sin(rad(angle)) * rx,
    y: center.y - Math.cos(rad(angle)) * ry,
  })
  const getTurn = ({ way, point }: InnerStep): number => {
    const getAngle = (x: number, y: number) => deg(Math.atan2((y - center.y) / ry, (x - center.x) / rx))
    const turn = getAngle(point.x, point.y) - getAngle(point.x - way.x, point.y - way.y)
    // Turns go the short way round.
    return normalizeAngle(turn + 180) - 180
  }
  const [from, to] = [getPoint(start), getPoint(end)]
  const isWhole = (end - start) % 360 === 0
  const far = getPoint(start + 180)
  const arc = `A${rx},${ry} 0`
  return {
    path: isWhole
      ? `M${from.x},${from.y}${arc} 1 1 ${far.x},${far.y}${arc} 1 1 ${from.x},${from.y}`
      : `M${from.x},${from.y}${arc} ${span > 180 ? 1 : 0} 1 ${to.x},${to.y}`,
    ends: { startAngle: from, endAngle: to },
    getPlace: position => ({ ...getPoint(start + position * span), angle: start + position * span }),
    getProgress: step => span && getTurn(step) / span,
    moveEnd: (name, step) => ({
      [name]: { value: normalizeAngle((name === 'startAngle' ? start : end) + getTurn(step)) },
    }),
  }
}
