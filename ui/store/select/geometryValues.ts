import type { Element } from '../../../share/types/element'
import { toFixedNumber } from '../../../share/util/math'
import { isElementArc, isElementText } from '../../model/elements/elementTypes'
import { getPivotRelativePosition, getPlacement } from '../../model/geometry/elementMatrices'
import { getAbsolutePoint } from '../../model/geometry/geometry'
import { getAccumulatedRotation } from '../../model/scene/elementRules'
import { createListSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getCurrentScene, getElementById } from './face'
import { selectAllValues, selectProperty, selectValues } from './selectedValues'
import { getSelectedElements } from './selection'

const ORIGIN = { x: 0, y: 0 }

/** The positions in the space of the elements' containers. */
export const getXValues = selectValues(({ categories }) => categories.placement?.properties.position.value.x)
export const getYValues = selectValues(({ categories }) => categories.placement?.properties.position.value.y)

/**
 * The places where the canvas draws the corners of the elements' own boxes. They are rounded, since the matrices of the
 * containers would give elements in one place slightly different numbers.
 */
export const getAbsXValues = selectAllValues(element => toFixedNumber(getAbsolutePoint(element, ORIGIN).x))
export const getAbsYValues = selectAllValues(element => toFixedNumber(getAbsolutePoint(element, ORIGIN).y))
export const getAbsPivotXValues = selectAllValues(element => toFixedNumber(getDrawnPivot(element).x))
export const getAbsPivotYValues = selectAllValues(element => toFixedNumber(getDrawnPivot(element).y))
const getDrawnPivot = (element: Element) => getAbsolutePoint(element, getPivotRelativePosition(element))

export const getWidthValues = selectAllValues(element => getPlacement(element).width)
export const getHeightValues = selectAllValues(element => getPlacement(element).height)
export const getScaleXValues = selectValues(({ categories }) => categories.dimension?.properties.scale?.value.x)
export const getScaleYValues = selectValues(({ categories }) => categories.dimension?.properties.scale?.value.y)
export const getDimensionLinkValues = selectProperty('dimension', 'link')
export const getDimensionCanToggleLinkValues = selectProperty('dimension', 'canToggleLink')
export const getThicknessValues = selectProperty('dimension', 'thickness')
export const getDimensionCapStyleValues = selectProperty('dimension', 'cap')
export const getRadiusValues = selectProperty('corner', 'radius')
export const getStrokeThicknessValues = selectProperty('stroke', 'thickness')
export const getRotationValues = selectProperty('rotate', 'rotation')

export const getDimensionHasThicknessValues = (state: RootState): boolean =>
  getSelectedElements(state).every(({ categories }) => categories.dimension?.properties.thickness !== undefined)

/** Whether width and height of a selected element change together. An ellipse has a link of its own for its sides. */
export const isLinked = (state: RootState): boolean => getSelectedElements(state).some(hasLink)

function hasLink(element: Element): boolean {
  const { curvedText, range, progressBarType, arc, dimension } = element.categories
  if (isElementText(element) && curvedText?.properties.enabled.value) {
    return curvedText.properties.link.value
  }
  if (progressBarType?.properties.barType.value === 'circular') {
    return range?.properties.circularLink.value ?? false
  }
  return (isElementArc(element) ? arc : dimension)?.properties.link.value ?? false
}

export const getAccumulatedRotationById = (state: RootState, id: string): number =>
  getAccumulatedRotation(getCurrentScene(state), getElementById(state, id))

// Progress bars and arcs

export const getProgressBarTypeValues = selectProperty('progressBarType', 'barType')
export const getRangeCurrentValues = selectProperty('range', 'value')
export const getRangeMinimumValues = selectProperty('range', 'min')
export const getRangeMaximumValues = selectProperty('range', 'max')
/** The lowest value that the field of the maximum accepts, and the highest of the minimum's. */
export const getRangeMinimumValuesForError = createListSelector([getRangeMinimumValues], all =>
  all.map(min => min + 0.1),
)
export const getRangeMaximumValuesForError = createListSelector([getRangeMaximumValues], all =>
  all.map(max => max - 0.1),
)
export const getRangeLinearDirectionValues = selectProperty('range', 'linearDirection')
export const getRangeCircularRangeStartAngleValues = selectProperty('range', 'circularRangeStartAngle')
export const getRangeCircularRangeSweepAngleValues = selectProperty('range', 'circularRangeSweepAngle')
export const getRangeCircularDirectionValues = selectProperty('range', 'circularDirection')
export const getRangeCircularWidthValues = selectProperty('range', 'circularWidth')
export const getRangeCircularHeightValues = selectProperty('range', 'circularHeight')
export const getRangeCircularLinkValues = selectProperty('range', 'circularLink')
/** A ring is at most as thick as half of its ellipse, and the ellipse at least twice as wide as the ring is thick. */
export const getMaxThickness = createListSelector(
  [getRangeCircularWidthValues, getRangeCircularHeightValues],
  (widths, heights) => [...widths, ...heights].map(side => side / 2),
)
export const getMinCircularDimension = createListSelector([getThicknessValues], all => all.map(value => 2 * value))
export const getArcWidthValues = selectProperty('arc', 'width')
export const getArcHeightValues = selectProperty('arc', 'height')
export const getArcStartAngleValues = selectProperty('arc', 'startAngle')
export const getArcSweepAngleValues = selectProperty('arc', 'sweepAngle')
export const getArcDirectionValues = selectProperty('arc', 'direction')
export const getArcLinkValues = selectProperty('arc', 'link')
export const hasArcElement = (state: RootState): boolean => getSelectedElements(state).some(isElementArc)
