/*
 * Defines what a progress bar measures and which shape it has. RangeCategory is one frozen set of
 * defaults that holds the linear and the circular settings side by side, so both shapes can use
 * it. One function copies it with other values for the circle, and the other makes the category
 * that says which shape applies.
 */
import type { ProgressBarTypeCategory as ProgressBarType, RangeCategory as Range } from '../../../share/types/category'
import type { BarType, TurnDirection } from '../../../share/types/propertyValues'
import { makeCategory, withValues } from './categoryRecord'
import {
  BooleanFalseProperty,
  BooleanTrueProperty,
  CircularDirectionProperty,
  LinearDirectionProperty,
  MovementEffectProperty,
  RotateDirectionProperty,
} from './properties'

/** The value of a progress bar, and the track of a circular one. */
export const RangeCategory = makeCategory('range', [true, true, true], {
  value: { value: 75 },
  min: { value: 0 },
  max: { value: 100 },
  useWeight: BooleanFalseProperty,
  colors: { value: '#FFFFFF' },
  interpolate: BooleanFalseProperty,
  linearDirection: LinearDirectionProperty,
  circularRangeStartAngle: { value: 0 },
  circularRangeSweepAngle: { value: 360 },
  circularDirection: CircularDirectionProperty,
  circularWidth: { value: 100 },
  circularHeight: { value: 100 },
  circularCenterX: { value: 50 },
  circularCenterY: { value: 50 },
  circularLink: BooleanTrueProperty,
  movement: MovementEffectProperty,
  movementDirection: RotateDirectionProperty,
})

/**
 * The size, angles and centre are all plain numbers given by position, so the compiler won't
 * notice two that are swapped.
 */
export function CircularProgressBarRangeCategoryWithValue(
  circularWidth: number,
  circularHeight: number,
  circularRangeStartAngle: number,
  circularRangeSweepAngle: number,
  circularCenterX: number,
  circularCenterY: number,
  circularDirection: TurnDirection,
): Range {
  // The shorthand names have to equal the property keys. withValues sets just these values in a
  // copy, so the rest keeps its defaults, such as a value of 75 between 0 and 100.
  return withValues(RangeCategory, {
    circularWidth,
    circularHeight,
    circularRangeStartAngle,
    circularRangeSweepAngle,
    circularCenterX,
    circularCenterY,
    circularDirection,
  })
}

export function ProgressBarTypeCategory(barType: BarType): ProgressBarType {
  // Each call builds a new record, which is frozen once makeTemplate takes it in.
  return {
    type: 'progressBarType',
    isExpanded: true,
    enabled: true,
    visibility: true,
    properties: { barType: { value: barType, expression: '' } },
  }
}
