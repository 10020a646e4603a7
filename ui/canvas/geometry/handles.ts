import type { CSSProperties } from 'react'
import type { Element } from '../../../share/types/element'
import type { AffineMatrix, Point } from '../../../share/types/geometry'
import { isElementMask } from '../../model/elements/elementTypes'

/** The transform of a group on the face that lies in the space of an element's box. */
export const toAttribute = ({ a, b, c, d, e, f }: AffineMatrix): string => `matrix(${[a, b, c, d, e, f].join()})`

/** The place of a mark on the face whose size no zoom changes. */
export const placeAt = (x: number, y: number, angle = 0): CSSProperties => ({
  transform: `translate(${x}px, ${y}px) scale(var(--unit)) rotate(${angle}deg)`,
})

const getFirstType = (element: Element) => (isElementMask(element) ? element.child[0]?.type : undefined)

/** The element's outline is an ellipse. */
export const hasCircularBound = (element: Element): boolean =>
  element.complicationSlotType === 'circle' || (element.type === 'mask' && getFirstType(element) === 'drawEllipse')

/** The element's outline is a part of a ring. */
export const hasArcBound = (element: Element): boolean =>
  element.complicationSlotType === 'edge' || (element.type === 'mask' && getFirstType(element) === 'drawArc')

const PIVOT_SNAPS = [0, 50, 100]
const SNAP_DISTANCE = 1.5

/** The mark to which a moved pivot snaps, in per cent; undefined along an axis on which no mark is near. */
export function getSnapPoint(pivot: Point, offset: Point, isEnabled: boolean): Partial<Point> {
  const snap = (value: number) =>
    isEnabled ? PIVOT_SNAPS.find(mark => Math.abs(mark - value) < SNAP_DISTANCE) : undefined
  return { x: snap(pivot.x + offset.x), y: snap(pivot.y + offset.y) }
}
