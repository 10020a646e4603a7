/*
 * Describes the layouts of complication slots as a table, with one row for each part of a layout
 * in one slot shape. Rows with the same layout and shape belong together: 'shortTextIcon' in
 * 'circle' has a row for the icon and one for the text. The last column is a function that turns
 * the row's width and height into the part's categories, so a size is written only once. The x and
 * y are not passed to it; the table holds them for its reader to apply.
 */
import type { Categories, ComplicationField } from '../../../share/types/category'
import type { ComplicationSlotType } from '../../../share/types/element'
import type { TextAlign } from '../../../share/types/propertyValues'
import {
  CircularDimensionCategoryWithValue,
  DimensionCategoryWithValue,
  LinearProgressBarDimensionCategoryWithValue,
  LinkedDimensionCategoryWithValue,
} from '../templates/shapeCategories'
import { EllipsisTextAppearanceCategoryWithSize } from '../templates/textCategories'
import type { ComplicationLayoutName } from './complicationLayoutParts'

/** Makes the categories of a part from its size. */
type PartValues = (width: number, height: number) => Partial<Categories>

/**
 * The numbers of a group depend on one another. In 'shortTextIcon' for 'circle' the icon covers 20
 * to 42 in height and the text 44 to 72, which leaves 2 pixels between them and 20 above and below
 * in a slot 92 high, so moving one part alone breaks the centring. The part should be one that the
 * shape's slot template has a category for: a large box takes longText and longTitle where the
 * other shapes take shortText and shortTitle.
 */
type BoxLayoutRow = readonly [
  layout: ComplicationLayoutName,
  shape: Exclude<ComplicationSlotType, 'edge'>,
  part: ComplicationField,
  x: number,
  y: number,
  width: number,
  height: number,
  values: PartValues,
]

/** The places of the parts in slots of every shape but the edge's, in pixels from the slot's corner. */
// layout, shape, part, x, y, width, height, further values
export const boxLayoutRows: readonly BoxLayoutRow[] = [
  ['shortText', 'circle', 'shortText', 9, 32, 74, 28, text(20)],
  ['shortText', 'line', 'shortText', 4, 6, 178, 28, text(25, 'start')],
  ['shortText', 'smallBox', 'shortText', 9, 32, 74, 28, text(20)],
  ['shortTextIcon', 'circle', 'icon', 35, 20, 22, 22, linked],
  ['shortTextIcon', 'circle', 'shortText', 9, 44, 74, 28, text(20)],
  ['shortTextIcon', 'line', 'icon', 4, 6, 28, 28, linked],
  ['shortTextIcon', 'line', 'shortText', 34, 6, 148, 28, text(25, 'start')],
  ['shortTextIcon', 'smallBox', 'icon', 32, 17, 28, 28, linked],
  ['shortTextIcon', 'smallBox', 'shortText', 4, 47, 84, 28, plainText],
  ['shortTextTitle', 'circle', 'shortText', 8, 22, 76, 28, text(20)],
  ['shortTextTitle', 'circle', 'shortTitle', 8, 52, 76, 18, text(12)],
  ['shortTextTitle', 'line', 'shortText', 4, 6, 104, 28, text(25, 'start')],
  ['shortTextTitle', 'line', 'shortTitle', 110, 6, 72, 28, text(20, 'start')],
  ['shortTextTitle', 'smallBox', 'shortText', 4, 21, 84, 28, text(20)],
  ['shortTextTitle', 'smallBox', 'shortTitle', 4, 51, 84, 20, text(15)],
  ['shortTextIconTitle', 'circle', 'icon', 35, 10, 22, 22, linked],
  ['shortTextIconTitle', 'circle', 'shortText', 4, 34, 84, 28, text(20)],
  ['shortTextIconTitle', 'circle', 'shortTitle', 19, 64, 54, 18, text(12)],
  ['shortTextIconTitle', 'line', 'icon', 4, 6, 28, 28, linked],
  ['shortTextIconTitle', 'line', 'shortText', 34, 6, 86, 28, text(25, 'start')],
  ['shortTextIconTitle', 'line', 'shortTitle', 122, 6, 60, 28, text(20, 'start')],
  ['shortTextIconTitle', 'smallBox', 'icon', 4, 19, 22, 22, linked],
  ['shortTextIconTitle', 'smallBox', 'shortText', 4, 43, 84, 28, text(20)],
  ['shortTextIconTitle', 'smallBox', 'shortTitle', 28, 19, 60, 22, text(15)],
  ['longText', 'largeBox', 'longText', 8, 28, 184, 24, text(16, 'start')],
  ['longTextImage', 'largeBox', 'smallImage', 8, 17, 48, 48, linked],
  ['longTextImage', 'largeBox', 'longText', 60, 29, 132, 22, text(16, 'start')],
  ['longTextTitle', 'largeBox', 'longTitle', 8, 15, 184, 22, text(15, 'start')],
  ['longTextTitle', 'largeBox', 'longText', 8, 41, 184, 24, text(16, 'start')],
  ['longTextImageTitle', 'largeBox', 'smallImage', 8, 17, 48, 48, linked],
  ['longTextImageTitle', 'largeBox', 'longTitle', 60, 16, 130, 22, text(15, 'start')],
  ['longTextImageTitle', 'largeBox', 'longText', 60, 42, 130, 22, text(16, 'start')],
  ['longTextIconImageTitle', 'largeBox', 'smallImage', 8, 17, 48, 48, linked],
  ['longTextIconImageTitle', 'largeBox', 'icon', 60, 16, 22, 22, linked],
  ['longTextIconImageTitle', 'largeBox', 'longTitle', 84, 16, 106, 22, text(15, 'start')],
  ['longTextIconImageTitle', 'largeBox', 'longText', 60, 42, 130, 22, text(16, 'start')],
  ['icon', 'circle', 'icon', 22, 22, 48, 48, linked],
  ['icon', 'smallBox', 'icon', 22, 22, 48, 48, linked],
  ['smallImage', 'circle', 'smallImage', 0, 0, 92, 92, linked],
  ['smallImage', 'smallBox', 'smallImage', 0, 0, 92, 92, linked],
  ['smallImage', 'largeBox', 'smallImage', 54, 0, 80, 80, linked],
  ['rangedValue', 'circle', 'rangedValue', 3, 3, 86, 86, ring(8)],
  ['rangedValue', 'largeBox', 'rangedValue', 9, 49, 182, 8, linearBar],
  ['rangeIcon', 'circle', 'rangedValue', 3, 3, 86, 86, ring(8)],
  ['rangeIcon', 'circle', 'icon', 22, 22, 48, 48, linked],
  ['rangeIcon', 'largeBox', 'rangedValue', 8, 53, 182, 8, linearBar],
  ['rangeIcon', 'largeBox', 'icon', 84, 17, 32, 32, linked],
  ['rangeText', 'circle', 'rangedValue', 3, 3, 86, 86, ring(8)],
  ['rangeText', 'circle', 'shortText', 16, 32, 60, 28, text(16)],
  ['rangeText', 'smallBox', 'rangedValue', 6, 58, 81, 8, linearBar],
  ['rangeText', 'smallBox', 'shortText', 4, 25, 84, 28, text(20)],
  ['rangeText', 'largeBox', 'rangedValue', 9, 49, 182, 8, linearBar],
  ['rangeText', 'largeBox', 'longText', 8, 22, 184, 22, text(16)],
  ['rangeTextTitle', 'circle', 'rangedValue', 3, 3, 86, 86, ring(8)],
  ['rangeTextTitle', 'circle', 'shortText', 16, 22, 60, 28, text(16)],
  ['rangeTextTitle', 'circle', 'shortTitle', 19, 52, 54, 18, text(12)],
  ['rangeTextTitle', 'smallBox', 'rangedValue', 6, 68, 81, 8, linearBar],
  ['rangeTextTitle', 'smallBox', 'shortText', 4, 15, 84, 28, text(20)],
  ['rangeTextTitle', 'smallBox', 'shortTitle', 4, 45, 84, 20, text(15)],
  ['rangeTextTitle', 'largeBox', 'rangedValue', 9, 62, 182, 8, linearBar],
  ['rangeTextTitle', 'largeBox', 'longText', 8, 36, 184, 20, text(16)],
  ['rangeTextTitle', 'largeBox', 'longTitle', 8, 9, 184, 22, text(15)],
  ['rangeIconText', 'circle', 'rangedValue', 3, 3, 86, 86, ring(8)],
  ['rangeIconText', 'circle', 'icon', 35, 22, 22, 22, linked],
  ['rangeIconText', 'circle', 'shortText', 16, 44, 60, 28, text(16)],
  ['rangeIconText', 'smallBox', 'rangedValue', 6, 72, 81, 8, linearBar],
  ['rangeIconText', 'smallBox', 'icon', 32, 11, 28, 28, linked],
  ['rangeIconText', 'smallBox', 'shortText', 4, 41, 84, 28, text(20)],
  ['rangeIconText', 'largeBox', 'rangedValue', 9, 49, 182, 8, linearBar],
  ['rangeIconText', 'largeBox', 'icon', 8, 22, 22, 22, linked],
  ['rangeIconText', 'largeBox', 'longText', 32, 22, 160, 22, text(16)],
  ['rangeIconTextTitle', 'circle', 'rangedValue', 3, 3, 86, 86, ring(8)],
  ['rangeIconTextTitle', 'circle', 'icon', 35, 16, 22, 22, linked],
  ['rangeIconTextTitle', 'circle', 'shortText', 18, 39, 56, 22, text(16)],
  ['rangeIconTextTitle', 'circle', 'shortTitle', 19, 62, 54, 14, text(12)],
  ['rangeIconTextTitle', 'smallBox', 'rangedValue', 6, 69, 81, 8, linearBar],
  ['rangeIconTextTitle', 'smallBox', 'icon', 4, 14, 22, 22, linked],
  ['rangeIconTextTitle', 'smallBox', 'shortText', 4, 38, 84, 28, text(20)],
  ['rangeIconTextTitle', 'smallBox', 'shortTitle', 28, 14, 60, 22, text(15)],
  ['rangeIconTextTitle', 'largeBox', 'rangedValue', 9, 62, 182, 8, linearBar],
  ['rangeIconTextTitle', 'largeBox', 'icon', 8, 9, 22, 22, linked],
  ['rangeIconTextTitle', 'largeBox', 'longText', 8, 36, 184, 20, text(16)],
  ['rangeIconTextTitle', 'largeBox', 'longTitle', 32, 9, 160, 22, text(15)],
]

/**
 * Works in two steps: text(20) runs while the table is built and fixes the font size, and the
 * function it returns gets the row's width and height later. A row of 74 by 28 thus yields that
 * dimension and an appearance of size 20. It must stay a function declaration like its neighbours,
 * because the table above calls it before this line is reached.
 */
function text(size: number, align?: TextAlign): PartValues {
  // An align left out goes on as undefined, which leaves the choice to the appearance category.
  // The line rows and the long text layouts give 'start', the range layouts give none.
  return (width, height) => ({
    dimension: DimensionCategoryWithValue(width, height),
    textAppearance: EllipsisTextAppearanceCategoryWithSize(size, align),
  })
}
/** The values of a text that keeps the appearance of every new text. */
function plainText(width: number, height: number): Partial<Categories> {
  // The result has no textAppearance key, unlike that of text. The one row that uses it, the small
  // box's text below an icon, sets just a size of 84 by 28.
  return { dimension: DimensionCategoryWithValue(width, height) }
}
/**
 * Stands in the table without parentheses because it needs nothing beyond the row's size. The rows
 * that use it are icons and small images, all with equal width and height.
 */
function linked(width: number, height: number): Partial<Categories> {
  return { dimension: LinkedDimensionCategoryWithValue(width, height) }
}
/**
 * The row's height acts as the thickness of the bar: 182 by 8 in a large box, 81 by 8 in a small
 * one. The 8 matches the thickness that the circle's rows give to ring.
 */
function linearBar(width: number, height: number): Partial<Categories> {
  return { dimension: LinearProgressBarDimensionCategoryWithValue(width, height) }
}
/**
 * The thickness is fixed in the table and the other value follows from the row: ring(8) with a
 * width of 86 passes on 86 / 2 = 43 and 8. The height is ignored, so a row for a ring should be
 * square. Placed at 3, 3, it leaves 3 pixels all round in a slot of 92.
 */
function ring(thickness: number): PartValues {
  return width => ({ dimension: CircularDimensionCategoryWithValue(width / 2, thickness) })
}
