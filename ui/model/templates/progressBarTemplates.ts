/*
 * Builds the progress bar templates, linear and circular, each with and without an action. A
 * template uses the dimension of its own shape and carries one for the other shape in
 * cachedDimension, so both sizes are at hand. The shared records are handed to several templates,
 * which freeze them.
 */
import type { Categories } from '../../../share/types/category'
import { ActionCategory, GyroCategory } from './behaviorCategories'
import { makeTemplate } from './elementTemplate'
import { ProgressBarTypeCategory, RangeCategory } from './progressBarCategories'
import {
  CircularProgressBarDimensionCategoryWithValue,
  ColorCategoryWithBackgroundOpacity,
  LinearProgressBarDimensionCategoryWithValue,
} from './shapeCategories'

const blue = { r: 64, g: 139, b: 244, a: 255 }
const color = ColorCategoryWithBackgroundOpacity(blue, 50)
const linearDimension = LinearProgressBarDimensionCategoryWithValue(150, 10)
/**
 * Width, height and thickness: a ring 10 thick in a box of 100 by 100. For the linear bar above,
 * the second number is the height.
 */
const circularDimension = CircularProgressBarDimensionCategoryWithValue(100, 100, 10)

const linear: Partial<Categories> = {
  dimension: linearDimension,
  color,
  progressBarType: ProgressBarTypeCategory('linear'),
  range: RangeCategory,
  gyro: GyroCategory,
}
const circular: Partial<Categories> = {
  dimension: circularDimension,
  color,
  progressBarType: ProgressBarTypeCategory('circular'),
  range: RangeCategory,
  gyro: GyroCategory,
}

/**
 * cachedDimension is a field of the element and not a category, so it follows the common fields
 * and is absent from the category keys.
 */
export const LinearProgressBarElement = makeTemplate(
  'progressBar',
  'ProgressBar',
  { ...linear, action: ActionCategory },
  { cachedDimension: circularDimension },
)
/**
 * The roles are swapped here: the circle is in use and the bar of 150 by 10 is parked.
 */
export const CircularProgressBarElement = makeTemplate(
  'progressBar',
  'ProgressBar',
  { ...circular, action: ActionCategory },
  { cachedDimension: linearDimension },
)
export const LinearProgressBarElementWithoutAction = makeTemplate('progressBar', 'ProgressBar', linear, {
  cachedDimension: circularDimension,
})
export const CircularProgressBarElementWithoutAction = makeTemplate('progressBar', 'ProgressBar', circular, {
  cachedDimension: LinearProgressBarDimensionCategoryWithValue(150, 5),
})
