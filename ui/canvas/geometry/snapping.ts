import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { getAbsolutePoints } from '../../model/geometry/geometry'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import type { RootState } from '../../store/rootReducer'
import { getCurrentScene } from '../../store/select/face'
import { getHorizontalGuidelines, getVerticalGuidelines } from '../../store/select/panels'
import { getRulerVisibility, getViewPreferenceData } from '../../store/select/preferences'
import { getSelectedIds } from '../../store/select/selection'

/** In pixels of the face. */
const SNAP_DISTANCE = 5
/** Places that a turned container has rounded are still the same. */
const SAME = 1e-6

/** Where edges catch: the x of upright lines and the y of level ones, in ascending order. */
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

/** All that doesn't move along, but no containers. */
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

/** `held` is the way that an edge has not gone because it stays on its line. It counts with the next step. */
type Snapped = { way: Point; held: Point }

/** How far a box with these corners goes when the pointer asks for a way. */
export function snapWay(corners: readonly Point[], way: Point, targets: SnapTargets): Snapped {
  const x = snapAxis(sort(corners.map(corner => corner.x)), way.x, targets.x)
  const y = snapAxis(sort(corners.map(corner => corner.y)), way.y, targets.y)
  return { way: { x: x.way, y: y.way }, held: { x: x.held, y: y.held } }
}

function snapAxis(edges: readonly number[], way: number, targets: readonly number[]) {
  let snapped = { way, held: 0 }
  for (const edge of edges) {
    for (const target of targets) {
      if (Math.abs(edge + way - target) <= SNAP_DISTANCE) {
        const isThere = Math.abs(edge - target) < SAME
        snapped = { way: target - edge, held: isThere ? way : 0 }
      }
    }
  }
  return snapped
}

/** The lines on which the corners lie now. */
export function getSnapLines(corners: readonly Point[], targets: SnapTargets): SnapTargets {
  const isOn = (places: readonly number[]) => (target: number) => places.some(place => Math.abs(place - target) < SAME)
  return {
    x: targets.x.filter(isOn(corners.map(({ x }) => x))),
    y: targets.y.filter(isOn(corners.map(({ y }) => y))),
  }
}
