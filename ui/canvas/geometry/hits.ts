import type { Element } from '../../../share/types/element'
import type { Bound, Point } from '../../../share/types/geometry'
import { getComposedMatrix, getPlacement } from '../../model/geometry/elementMatrices'
import { getAbsolutePoints, getOutBound, goAround } from '../../model/geometry/geometry'
import { applyMatrix, invert } from '../../model/geometry/matrix'
import { shouldPropertyDisabled } from '../../model/scene/elementRules'
import type { RootState } from '../../store/rootReducer'
import { getCurrentScene, isShown } from '../../store/select/face'

/** The drawn corners of an element, one after the other around it. */
export const getOutline = (element: Element): Point[] => goAround(getAbsolutePoints(element))

/** The upright box around the elements, whatever their angles are. */
export function getBoxAround(elements: readonly Element[]): Bound {
  const { minX, minY, w, h } = getOutBound(elements.flatMap(getOutline))
  return { x: minX, y: minY, width: w, height: h }
}

/** The elements that can be picked on the canvas, from the back to the front, a container before its children. */
export function listPickable(state: RootState): Element[] {
  const scene = getCurrentScene(state)
  const walk = ({ child = [] }: Element): Element[] =>
    child
      .filter(element => !element.lock && isShown(state, element))
      .flatMap(element => [...(shouldPropertyDisabled(scene, element, true) ? [] : [element]), ...walk(element)])
  return walk(scene)
}

/**
 * The element that a press means. Children come before their container. Over a selected element, other containers are
 * out of reach.
 */
export function findHit(pickable: readonly Element[], selected: readonly string[], point: Point): Element | undefined {
  const under = pickable.filter(element => isInBox(element, point))
  const isSelected = ({ id }: Element) => selected.includes(id)
  return under.findLast(element => !under.some(isSelected) || isSelected(element) || !element.child)
}

export function isInBox(element: Element, point: Point): boolean {
  const { width, height } = getPlacement(element)
  const { x, y } = applyMatrix(invert(getComposedMatrix(element)), point)
  return x >= 0 && y >= 0 && x <= width && y <= height
}

/** Whether two convex outlines share more than an edge: no line between them parts the two. */
export function isOverlapping(one: readonly Point[], other: readonly Point[]): boolean {
  return [one, other].every(outline =>
    outline.every((point, at) => {
      const next = outline[(at + 1) % outline.length] ?? point
      const normal = { x: point.y - next.y, y: next.x - point.x }
      const [from, to] = getExtentAlong(one, normal)
      const [otherFrom, otherTo] = getExtentAlong(other, normal)
      return (normal.x === 0 && normal.y === 0) || (from < otherTo && otherFrom < to)
    }),
  )
}

function getExtentAlong(points: readonly Point[], { x, y }: Point): [from: number, to: number] {
  const places = points.map(point => point.x * x + point.y * y)
  return [Math.min(...places), Math.max(...places)]
}
