/*
 * Edits width, height, their link and the scale of the selected elements. Width and height are
 * mirror images built by editSide, which also sets the opposite side while the link is on. The
 * link's state thus decides how many actions a change of size returns. Scales are apart from this:
 * they are set per element and axis and ignore the link.
 */
import { MAX_DIMENSION_VALUE, MIN_DIMENSION_VALUE } from '../../../share/constant/limits'
import { clamp } from '../../../share/util/math'
import type { Axis } from '../../model/geometry/canvasCoordinates'
import { createListSelector } from '../../store/createDocumentSelector'
import type { RootState } from '../../store/rootReducer'
import { getPropertyDisabledValue } from '../../store/select/complicationData'
import {
  getDimensionThicknessExpressionValues,
  getHeightExpressionValues,
  getWidthExpressionValues,
} from '../../store/select/expressionValues'
import {
  getDimensionCanToggleLinkValues,
  getDimensionLinkValues,
  getHeightValues,
  getScaleXValues,
  getScaleYValues,
  getWidthValues,
} from '../../store/select/geometryValues'
import { getSelectedIds } from '../../store/select/selection'
import { hasCircularElement } from '../../store/select/textValues'
import { setCoordinatesProperty } from '../../store/watchface/geometry'
import { setCurrentElementsProperty } from '../../store/watchface/properties'
import { type Edit, editProperty, editTags } from './edit'

type Side = 'width' | 'height'
const VALUES = { width: getWidthValues, height: getHeightValues }

/** An element that is drawn along an ellipse has its size elsewhere. */
const isSizeLocked = (state: RootState): boolean => hasCircularElement(state) || getPropertyDisabledValue(state)
/**
 * One linked element is enough for the whole selection to be resized as linked.
 */
const isSizeLinked = (state: RootState): boolean => getDimensionLinkValues(state).some(Boolean)
/**
 * Here all elements must agree, so a single one with a fixed link blocks the switch for the
 * selection.
 */
const canToggleLink = (state: RootState): boolean => getDimensionCanToggleLinkValues(state).every(Boolean)

const editSide = (side: Side, other: Side, tags: Edit<number>['tags']): Edit<number> => ({
  getValues: VALUES[side],
  change: (value, state) => {
    const setSide = (propName: Side, propValue: number) =>
      setCurrentElementsProperty({ category: 'dimension', propName, propValue })
    // The first selected element sets the ratio for all. An empty selection counts as 0 by 0.
    const [length = 0] = VALUES[side](state)
    const [otherLength = 0] = VALUES[other](state)
    // With a first element of 80 by 60, a new width of 120 gives a height of 120 * 60 / 80 = 90. A
    // side of zero has no ratio, so the factor is 1 and the other side gets the value itself. The
    // clamp is needed because the derived side can leave the limits even when the entered one
    // keeps them.
    const linked = clamp(value * (length ? otherLength / length : 1), MIN_DIMENSION_VALUE, MAX_DIMENSION_VALUE)
    // Both actions address the whole selection, so linked elements of different shapes end up with
    // the same two sides.
    return [...(isSizeLinked(state) ? [setSide(other, linked)] : []), setSide(side, value)]
  },
  tags,
  isLocked: isSizeLocked,
})

export const widthEdit = editSide('width', 'height', editTags('dimension', 'width', getWidthExpressionValues))
/**
 * Kept apart so that the isAllowed below can call the original one and narrow it.
 */
const heightTags = editTags('dimension', 'height', getHeightExpressionValues)
export const heightEdit = editSide('height', 'width', {
  ...heightTags,
  // The height of an image sequence always follows its width.
  isAllowed: state => heightTags.isAllowed(state) && (canToggleLink(state) || !isSizeLinked(state)),
})

/** Both sides keep their ratio. */
export const linkEdit = editProperty('dimension', 'link', getDimensionLinkValues, {
  isLocked: state => isSizeLocked(state) || !canToggleLink(state),
})

/** Edits a scale. Nothing leads back from zero, so a zero changes nothing. */
const editScale = (type: Axis): Edit<number> => ({
  getValues: type === 'x' ? getScaleXValues : getScaleYValues,
  // An empty list means that nothing is dispatched, so the old scale stays and no undo step
  // arises.
  change: (propValue, state) =>
    propValue === 0
      ? []
      : getSelectedIds(state).map(id =>
          setCoordinatesProperty({ id, category: 'dimension', propName: 'scale', propValue, type }),
        ),
})
export const scaleXEdit = editScale('x')
export const scaleYEdit = editScale('y')

/** The expressions that the size follows. */
export const getSizeExpressions = createListSelector(
  [getWidthExpressionValues, getHeightExpressionValues, getDimensionThicknessExpressionValues],
  (...all) => all.flat() as (string | undefined)[],
)
