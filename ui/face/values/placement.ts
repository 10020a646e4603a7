import type { DimensionCategory } from '../../../share/types/category'
import type { DataSources } from '../../../share/types/dataSources'
import type { Property } from '../../../share/types/property'
import { convertGyro, convertNumber, type GyroValue } from '../../data/expression/previewValues'
import { getPlacement, type Placement } from '../../model/geometry/elementMatrices'
import { isCurvedText } from '../../model/geometry/rings'
import type { ElementRecord } from '../../store/elementRecords'
import { getTilt } from './tilt'

type StretchedSide = { value: number; expression: string }
/** Containers whose size follows an expression: all in them grows and moves with it. */
export type Stretch = readonly { x?: StretchedSide; y?: StretchedSide }[]

export const NO_STRETCH: Stretch = []

/** The stretch within a container: that of its own surroundings, and its own. */
export function addStretch(stretch: Stretch, dimension: DimensionCategory | undefined): Stretch {
  const x = getStretchedSide(dimension?.properties.width)
  const y = getStretchedSide(dimension?.properties.height)
  return x || y ? [...stretch, { x, y }] : stretch
}

/** Undefined for a container without a size, by which nothing can be measured. */
function getStretchedSide({ value, expression }: Partial<Property<number>> = {}): StretchedSide | undefined {
  return value && typeof expression === 'string' ? { value, expression } : undefined
}

const getFactor = (stretch: Stretch, axis: 'x' | 'y', moment: DataSources): number =>
  stretch.reduce((factor, { [axis]: side }) => (side ? (factor * convertNumber(side, moment)) / side.value : factor), 1)

/** Whether place, size or turn may change with the moment. */
export function isPlacementLive(element: ElementRecord, stretch: Stretch): boolean {
  const { placement, rotate, gyro } = element.categories
  const { x, y } = placement?.properties.position.expression ?? {}
  const isMoving = gyro?.properties.enabled.value || x || y || rotate?.properties.rotation.expression
  return Boolean(isMoving) || isSizeLive(element, stretch)
}

/** The element's place at the moment, or the stored one when no moment is given. */
export function getShownPlacement(element: ElementRecord, stretch: Stretch, moment?: DataSources): Placement {
  const stored = getPlacement(element)
  if (!moment || !isPlacementLive(element, stretch)) {
    return stored
  }
  const { placement, rotate, gyro } = element.categories
  const { x, y } = placement?.properties.position.expression ?? {}
  const delta = { x: getFactor(stretch, 'x', moment), y: getFactor(stretch, 'y', moment) }
  const tilt = (type: GyroValue['type'], value: number, expression?: unknown, factor?: number) =>
    convertGyro({ value, expression: toText(expression), gyro: getTilt(gyro, type, moment), delta: factor }, moment)
  return {
    position: {
      x: tilt('displacementX', stored.position.x, x, delta.x),
      y: tilt('displacementY', stored.position.y, y, delta.y),
    },
    ...getShownSize(element, stretch, moment),
    scale: { x: tilt('dimensionWidth', stored.scale.x), y: tilt('dimensionHeight', stored.scale.y) },
    rotation: tilt('rotation', stored.rotation, rotate?.properties.rotation.expression),
    pivot: stored.pivot,
  }
}

/** The size alone, for content that is drawn to measure. */
export function getShownSize(element: ElementRecord, stretch: Stretch, moment?: DataSources): Size {
  const { width, height } = element.categories.dimension?.properties ?? {}
  // The box of a curved text follows from its ellipse.
  const isFixed = isCurvedText(element)
  const convert = (side: typeof width, axis: 'x' | 'y') => {
    if (!side || !moment) {
      return side?.value ?? 0
    }
    const expression = isFixed ? undefined : toText(side.expression)
    // The page takes no size below 0, and would go on showing the last one.
    return Math.max(
      convertNumber({ value: side.value, expression, delta: getFactor(stretch, axis, moment) }, moment),
      0,
    )
  }
  return { width: convert(width, 'x'), height: convert(height, 'y') }
}
export type Size = { width: number; height: number }

export const isSizeLive = ({ categories: { dimension } }: ElementRecord, stretch: Stretch): boolean =>
  Boolean(stretch.length || dimension?.properties.width.expression || dimension?.properties.height.expression)

const toText = (expression: unknown): string | undefined => (typeof expression === 'string' ? expression : undefined)

/** The transform of a box whose origin is its top left corner, whether it is HTML or SVG. */
export function toTransform({ position, width, height, scale, rotation, pivot }: Placement): string {
  const [x, y] = [(pivot.x / 100) * width, (pivot.y / 100) * height]
  const isTurned = rotation % 360 !== 0 || scale.x !== 1 || scale.y !== 1
  const place = `translate(${position.x}px, ${position.y}px)`
  return isTurned
    ? `${place} translate(${x}px, ${y}px) rotate(${rotation % 360}deg) scale(${scale.x}, ${scale.y}) translate(${-x}px, ${-y}px)`
    : place
}
