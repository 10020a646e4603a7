import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { getAbsolutePoints } from '../../model/geometry/geometry'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import type { RootState } from '../../store/rootReducer'
import { getCurrentScene } from '../../store/select/face'
import { getHorizontalGuidelines, getVerticalGuidelines } from '../../store/select/panels'
import { getRulerVisibility, getViewPreferenceData } from '../../store/select/preferences'
import { getSelectedIds } from '../../store/select/selection'

/** Pixels of the face at which an edge catches. */
const SNAP_DISTANCE = 5
/** Pixels of the face: places that a turned container has rounded are still the same. */
const SAME = 1e-6

/** Lines on which edges catch: the x of upright ones and the y of level ones, in ascending order. */
export type SnapTargets = { x: readonly number[]; y: readonly number[] }
export const NO_TARGETS: SnapTargets = { x: [], y: [] }

export function getSnapTargets(state: RootState): SnapTargets {
  const { enableMovableSnap, enableMovableSnapToAlign, enableMovableSnapToGuidelines } = getViewPreferenceData(state)
  if (!enableMovableSnap) {
    return NO_TARGETS
  }
  const corners = enableMovableSnapToAlign ? listOthers(state).flatMap(getAbsolutePoints) : []
  const hasGuides = enableMovableSnapToGuidelines && getRulerVisibility(state)
  return {
    x: sort([...corners.map(({ x }) => x), ...(hasGuides ? getVerticalGuidelines(state) : [])]),
    y: sort([...corners.map(({ y }) => y), ...(hasGuides ? getHorizontalGuidelines(state) : [])]),
  }
}

/** All elements that don't move along, but no containers. */
function listOthers(state: RootState): Element[] {
  const selected = new Set(getSelectedIds(state))
  const moving = new Set(
    getChildrenElements(getCurrentScene(state))
      .filter(({ id }) => selected.has(id))
      .flatMap(element => [element, ...getChildrenElements(element)]),
  )
  return getChildrenElements(getCurrentScene(state)).filter(element => !element.child && !moving.has(element))
}

const sort = (places: readonly number[]): number[] =>
  [...new Set(places)].filter(Number.isFinite).sort((one, other) => one - other)

/** Remainders of a drag's steps that count with the next one. */
export type Snapped = {
  /** The way that an edge has not gone because it stays on its line. It counts with the next step. */
  held: Point
  /** The way by which jumps onto lines have brought the box ahead of the pointer. */
  lead: Point
}
export const NOT_SNAPPED: Snapped = { held: { x: 0, y: 0 }, lead: { x: 0, y: 0 } }

/** The way of a box with these corners for a way of the pointer. */
export function snapWay(
  corners: readonly Point[],
  way: Point,
  targets: SnapTargets,
  { held, lead }: Snapped,
): Snapped & { way: Point } {
  const snap = (axis: 'x' | 'y') => {
    const edges = sort(corners.map(corner => corner[axis]))
    return snapAxis(edges, way[axis] + held[axis], targets[axis], lead[axis])
  }
  const [x, y] = [snap('x'), snap('y')]
  return { way: { x: x.way, y: y.way }, held: { x: x.held, y: y.held }, lead: { x: x.lead, y: y.lead } }
}

function snapAxis(edges: readonly number[], way: number, targets: readonly number[], lead: number) {
  let snapped = { way, held: 0 }
  for (const edge of edges) {
    for (const target of targets) {
      const distance = edge + way - target
      const isThere = Math.abs(edge - target) < SAME
      // The pointer has to be near, too, or each line on the way would bring the box further away from it.
      const isNear = isThere || Math.abs(distance - lead) <= SNAP_DISTANCE
      if (isNear && Math.abs(distance) <= SNAP_DISTANCE) {
        snapped = { way: target - edge, held: isThere ? way : 0 }
      }
    }
  }
  return { ...snapped, lead: lead + snapped.way + snapped.held - way }
}

/** The lines on which the corners lie now. */
export function getSnapLines(corners: readonly Point[], targets: SnapTargets): SnapTargets {
  const isOn = (places: readonly number[]) => (target: number) => places.some(place => Math.abs(place - target) < SAME)
  return {
    x: targets.x.filter(isOn(corners.map(({ x }) => x))),
    y: targets.y.filter(isOn(corners.map(({ y }) => y))),
  }
}
