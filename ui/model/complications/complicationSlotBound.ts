/*
 * Makes the outline of a slot as a drawn element, with its size taken from the slot's template.
 * For an edge slot the outline is an arc, placed by its centre and angles so that it follows the
 * rim of the face. The arc's setup is exported as well, for an arc that exists already.
 */
import type { ComplicationSlotType, DrawType, EdgePosition, Element } from '../../../share/types/element'
import { deepClone } from '../../../share/util/objects'
import { createDrawElement } from '../creation/elementMakers'
import { SlotAction } from '../elements/tapActions'
import { featureFlags } from '../featureFlags'
import { getPlacement } from '../geometry/elementMatrices'
import { setPosition, setSize } from '../geometry/elementPlacement'
import { withValues } from '../templates/categoryRecord'
import { DimensionCategory } from '../templates/shapeCategories'
import { getSlotElement } from './complicationSlotTemplates'

export const SLOT_BOUND = 'Slot bound'

const drawTypes: Readonly<Record<ComplicationSlotType, DrawType>> = {
  circle: 'Ellipse',
  line: 'Rectangle',
  smallBox: 'Rectangle',
  largeBox: 'Rectangle',
  edge: 'Arc',
}
/**
 * Each start lies 37.5 degrees, half the sweep of 75, before the middle of its piece: left has its
 * middle at 270, rightTop at 45.
 */
const startAngles: Readonly<Record<EdgePosition, number>> = {
  left: 232.5,
  right: 52.5,
  leftTop: 277.5,
  leftBottom: 187.5,
  rightBottom: 97.5,
  rightTop: 7.5,
}
/** Pixels. Edge slots lie on the rim of a face of 450 by 450, whatever the size of the scene. */
const RIM = 450

/** The shape that gives a slot its outline. An edge slot without a position gets that of the right top. */
export function createSlotBound(
  shape: ComplicationSlotType,
  hidden?: boolean,
  position: EdgePosition = 'rightTop',
): Element {
  const bound = createDrawElement(drawTypes[shape], hidden)
  if (shape === 'edge') {
    setPropertyForEdgeSlotBounds(bound, position)
  } else {
    const { width, height } = getPlacement(getSlotElement(shape))
    setSize(bound, width, height)
  }
  bound.name = SLOT_BOUND
  // Linking skips this value, so the outline is never taken for a part that shows data.
  bound.complicationField = 'clipper'
  setPosition(bound, { x: 0, y: 0 })
  const action = bound.categories.action?.properties
  if (action) {
    action.enabled.value = true
    action.actionType.value = 'openApp'
    // A copy, so that a change to one slot's action can't reach the shared constant.
    action.action.value = deepClone(SlotAction)
  }
  return bound
}

/** Makes an arc a piece of the face's rim. */
export function setPropertyForEdgeSlotBounds(bound: Element, edgePosition: EdgePosition): void {
  const { position, width, height } = getPlacement(getSlotElement('edge', edgePosition))
  bound.categories.dimension = withValues(DimensionCategory, { width, height, thickness: 32, cap: 'round' })
  const { arc } = bound.categories
  if (arc) {
    arc.visibility = Boolean(featureFlags.ENABLE_PROPERTY_OF_EDGE_COMPLICATION)
    // Here `width` and `height` are properties of the arc and hide the slot's numbers of the same
    // names.
    const { centerX, centerY, width, height, startAngle, sweepAngle } = arc.properties
    // The centre is counted from the slot's own corner. The left slot at 0,88 gets 225,137; the
    // one at the right bottom, at 250,250, gets -25,-25.
    centerX.value = RIM / 2 - position.x
    centerY.value = RIM / 2 - position.y
    width.value = RIM
    height.value = RIM
    startAngle.value = startAngles[edgePosition]
    sweepAngle.value = 75
  }
}
