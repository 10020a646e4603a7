/*
 * Describes the ellipses of progress bars, arcs and curved text in one shape, so that
 * CircularRange can edit any of them. Each curve joins the selectors, the category and the actions
 * of its kind. Sizes, angles and direction go through actions made for that kind, while the link
 * uses the general property action. The edits share one lock, getPropertyDisabledValue. Apart from
 * the curves, curvedEdit decides whether a text is curved at all.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import type { TurnDirection } from '../../../share/types/propertyValues'
import type { CurvePreset } from '../../model/geometry/curvePresets'
import type { RootState } from '../../store/rootReducer'
import { getPropertyDisabledValue } from '../../store/select/complicationData'
import {
  getArcDirectionValues,
  getArcHeightValues,
  getArcLinkValues,
  getArcStartAngleValues,
  getArcSweepAngleValues,
  getArcWidthValues,
  getMinCircularDimension,
  getRangeCircularDirectionValues,
  getRangeCircularHeightValues,
  getRangeCircularLinkValues,
  getRangeCircularRangeStartAngleValues,
  getRangeCircularRangeSweepAngleValues,
  getRangeCircularWidthValues,
} from '../../store/select/geometryValues'
import {
  getCurvedTextDirectionTypes,
  getCurvedTextEnabledValues,
  getCurvedTextHeightValues,
  getCurvedTextLinkValues,
  getCurvedTextStartAngleValues,
  getCurvedTextSweepAngleValues,
  getCurvedTextWidthValues,
  getMinCurvedDimension,
} from '../../store/select/textValues'
import {
  setArcDimensionProperty,
  setArcElementProperty,
  setArcPreset,
  setCircularProgressBarDimensionProperty,
  setCircularProgressBarPreset,
  setCircularProgressBarProperty,
  setCurvedTextDimensionProperty,
  setCurvedTextPreset,
  setCurvedTextProperty,
  setIsCurvedTextEnabled,
} from '../../store/watchface/curves'
import { type Edit, editProperty } from './edit'

/** The ellipse along which something is drawn, and the part of it that is used. */
export type CurveEdits = {
  /**
   * Width and height have a dimension action, apart from the one for angles and direction.
   */
  width: Edit<number>
  height: Edit<number>
  /** The least width and height, one for each selected element. */
  getMinSides: (state: RootState) => readonly number[]
  /**
   * Whether width and height are tied together; LinkedRows takes this edit around the two number
   * rows.
   */
  link: Edit<boolean>
  /** Degrees, clockwise from 12 o'clock. */
  startAngle: Edit<number>
  /**
   * Also in degrees. CircularRange limits its row to 1 to 360, and the start to -360 to 360.
   */
  sweepAngle: Edit<number>
  direction: Edit<TurnDirection>
  /**
   * Only creates the action. The caller has to dispatch it, as RangePreset does through
   * useUndoable, and has to respect the lock itself.
   */
  applyPreset: (preset: CurvePreset) => UnknownAction
}

/**
 * Makes an edit out of a selector and an action creator: a change gives exactly one action, and
 * the common lock is built in. It serves the values that the general action of editProperty
 * doesn't cover.
 */
const edit = <Value>(
  getValues: Edit<Value>['getValues'],
  setValue: (propValue: Value) => UnknownAction,
): Edit<Value> => ({ getValues, change: value => [setValue(value)], isLocked: getPropertyDisabledValue })
/**
 * Gives the link edits the same lock, which editProperty doesn't set by itself; without it the
 * link would stay free while the sides are locked.
 */
const LOCK = { isLocked: getPropertyDisabledValue }

/**
 * Progress bars keep these values in the 'range' category, under names that start with 'circular'.
 * A width of 200 becomes { category: 'range', propName: 'circularWidth', propValue: 200 }.
 */
export const barCurve: CurveEdits = {
  width: edit(getRangeCircularWidthValues, propValue =>
    setCircularProgressBarDimensionProperty({ category: 'range', propName: 'circularWidth', propValue }),
  ),
  height: edit(getRangeCircularHeightValues, propValue =>
    setCircularProgressBarDimensionProperty({ category: 'range', propName: 'circularHeight', propValue }),
  ),
  getMinSides: getMinCircularDimension,
  link: editProperty('range', 'circularLink', getRangeCircularLinkValues, LOCK),
  startAngle: edit(getRangeCircularRangeStartAngleValues, propValue =>
    setCircularProgressBarProperty({ category: 'range', propName: 'circularRangeStartAngle', propValue }),
  ),
  sweepAngle: edit(getRangeCircularRangeSweepAngleValues, propValue =>
    setCircularProgressBarProperty({ category: 'range', propName: 'circularRangeSweepAngle', propValue }),
  ),
  direction: edit(getRangeCircularDirectionValues, propValue =>
    setCircularProgressBarProperty({ category: 'range', propName: 'circularDirection', propValue }),
  ),
  applyPreset: setCircularProgressBarPreset,
}

/**
 * Arcs have their own category and actions, but take the least sides from the same selector as
 * progress bars.
 */
export const arcCurve: CurveEdits = {
  width: edit(getArcWidthValues, propValue =>
    setArcDimensionProperty({ category: 'arc', propName: 'width', propValue }),
  ),
  height: edit(getArcHeightValues, propValue =>
    setArcDimensionProperty({ category: 'arc', propName: 'height', propValue }),
  ),
  getMinSides: getMinCircularDimension,
  link: editProperty('arc', 'link', getArcLinkValues, LOCK),
  startAngle: edit(getArcStartAngleValues, propValue =>
    setArcElementProperty({ category: 'arc', propName: 'startAngle', propValue }),
  ),
  sweepAngle: edit(getArcSweepAngleValues, propValue =>
    setArcElementProperty({ category: 'arc', propName: 'sweepAngle', propValue }),
  ),
  direction: edit(getArcDirectionValues, propValue =>
    setArcElementProperty({ category: 'arc', propName: 'direction', propValue }),
  ),
  applyPreset: setArcPreset,
}

/**
 * Curved text has its own selector for the least sides. Its direction is stored as an object, so
 * the edit wraps the plain value as { type } on the way in, and the selector gives plain types on
 * the way out. The direction row can thus treat all three curves alike.
 */
export const textCurve: CurveEdits = {
  width: edit(getCurvedTextWidthValues, propValue =>
    setCurvedTextDimensionProperty({ category: 'curvedText', propName: 'width', propValue }),
  ),
  height: edit(getCurvedTextHeightValues, propValue =>
    setCurvedTextDimensionProperty({ category: 'curvedText', propName: 'height', propValue }),
  ),
  getMinSides: getMinCurvedDimension,
  link: editProperty('curvedText', 'link', getCurvedTextLinkValues, LOCK),
  startAngle: edit(getCurvedTextStartAngleValues, propValue =>
    setCurvedTextProperty({ category: 'curvedText', propName: 'startAngle', propValue }),
  ),
  sweepAngle: edit(getCurvedTextSweepAngleValues, propValue =>
    setCurvedTextProperty({ category: 'curvedText', propName: 'sweepAngle', propValue }),
  ),
  direction: edit(getCurvedTextDirectionTypes, type =>
    setCurvedTextProperty({ category: 'curvedText', propName: 'direction', propValue: { type } }),
  ),
  applyPreset: setCurvedTextPreset,
}

/**
 * Applies at once, without asking. The notice about lost text styles belongs to CurvedText, so
 * another caller of this edit would skip it.
 */
export const curvedEdit = edit(getCurvedTextEnabledValues, propValue =>
  setIsCurvedTextEnabled({ category: 'curvedText', propName: 'enabled', propValue }),
)
