/*
 * Builds the frozen digital clock templates, from a full clock down to a single digit. Each call
 * of makeClock turns a time format into its text, lays the categories in their saved order and
 * hands them to makeTemplate, which puts the common fields and categories around them. The calls
 * run while the module loads, so the categories they use must be ready by then.
 */
import type { Categories } from '../../../share/types/category'
import type { TimeFormat } from '../../../share/types/element'
import { ActionCategory, GyroCategory } from './behaviorCategories'
import {
  DigitalClockTextCategory,
  DigitalClockTypeCategory,
  DigitalClockTypeCategoryWithBlinkEffect,
} from './clockCategories'
import { hidden, makeTemplate } from './elementTemplate'
import { FontStyleCategory } from './mediaCategories'
import { DimensionCategoryWithValue, PlacementCategoryWithValue } from './shapeCategories'
import { CurvedTextCategory, TextAppearanceCategoryWithSize } from './textCategories'

/** A clock's template. Seconds are hidden in the always-on mode, which changes once a minute. */
function makeClock(
  name: string,
  timeFormat: TimeFormat,
  x: number,
  y: number,
  width: number,
  further?: Partial<Categories>,
) {
  // The further categories are spread last: a key already present, such as curvedText, is replaced
  // in its place, and a new one, such as action, goes to the end. The test of saved keys relies on
  // this order.
  const categories: Partial<Categories> = {
    placement: PlacementCategoryWithValue(x, y),
    dimension: DimensionCategoryWithValue(width, 100),
    digitalClockType: DigitalClockTypeCategory,
    text: DigitalClockTextCategory(timeFormat, timeFormat === 'custom'),
    textAppearance: TextAppearanceCategoryWithSize(50),
    style: FontStyleCategory,
    curvedText: hidden(CurvedTextCategory),
    gyro: GyroCategory,
    ...further,
  }
  // The check compares whole format keys: 'ss_10' gives false, while 'mm_10' and 'hms' give true.
  const visibleOnAOD = !['s', 'ss_10', 'ss_1'].includes(timeFormat)
  // visibleOnAOD replaces the common field in its place, while timeFormat is new and follows all
  // the common fields.
  return makeTemplate('digitalClock', name, categories, { visibleOnAOD, timeFormat })
}

/**
 * This is the one clock here whose text category is visible, since only it passes 'custom'.
 */
export const DigitalClockElementTime = makeClock('Time', 'custom', 200, 150, 200, {
  curvedText: CurvedTextCategory,
  action: ActionCategory,
})
export const DigitalClockElementWithFormatHMS = makeClock('HH:MM:SS', 'hms', 200, 150, 200)
export const DigitalClockElementWithFormatHM = makeClock('HH:MM', 'hm', 200, 150, 150, {
  digitalClockType: DigitalClockTypeCategoryWithBlinkEffect,
})
export const DigitalClockElementWithFormatH = makeClock('HH', 'h', 200, 150, 100)
export const DigitalClockElementWithFormatM = makeClock('MM', 'm', 200, 150, 100)
export const DigitalClockElementWithFormatS = makeClock('SS', 's', 200, 150, 100)

// A tens digit and its units digit lie side by side in their group.
export const DigitalClockElementHourTensDigit = makeClock('H10', 'hh_10', 0, 0, 50)
/**
 * The x of 50 is the width of the tens digit: that one covers 0 to 50, this one 50 to 100.
 */
export const DigitalClockElementHourUnitDigit = makeClock('H', 'hh_1', 50, 0, 50)
export const DigitalClockElementMinTensDigit = makeClock('M10', 'mm_10', 0, 0, 50)
export const DigitalClockElementMinUnitDigit = makeClock('M', 'mm_1', 50, 0, 50)
export const DigitalClockElementSecTensDigit = makeClock('S10', 'ss_10', 0, 0, 50)
export const DigitalClockElementSecUnitDigit = makeClock('S', 'ss_1', 50, 0, 50)
