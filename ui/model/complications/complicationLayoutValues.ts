/*
 * Turns table rows of numbers into the categories that override a part's template, keyed by the
 * field that the part shows. Edge slots are looked up by layout and position, other slots by
 * layout and shape. A lookup that finds no row adds nothing, so the part keeps the values of its
 * template. For edge slots the bar, the icon and the texts come from separate tables and end up in
 * one record.
 */
import type { Categories, ComplicationField } from '../../../share/types/category'
import type { ComplicationSlotType, EdgePosition } from '../../../share/types/element'
import { CircularProgressBarRangeCategoryWithValue } from '../templates/progressBarCategories'
import {
  CircularProgressBarDimensionCategoryWithValue,
  DimensionCategoryWithValue,
  LinkedDimensionCategoryWithValue,
  PlacementCategoryWithValue,
  RotateCategoryWithValue,
} from '../templates/shapeCategories'
import {
  CurvedTextAppearanceCategoryWithValue,
  CurvedTextCategoryWithValue,
  EllipsisTextAppearanceCategoryWithSize,
} from '../templates/textCategories'
import { boxLayoutRows } from './boxLayoutValues'
import type { ComplicationLayoutName } from './complicationLayoutParts'
import { edgeBarRows, edgeIconRows, edgeRangeTextRows, edgeShortTextRows } from './edgeLayoutValues'

/** The categories of a layout's parts that differ from their templates, by the field that a part shows. */
type LayoutValues = Partial<Record<ComplicationField, Partial<Categories>>>

/** The positions whose values an edge slot without a position has. */
const defaultPositions: Partial<Record<ComplicationLayoutName, EdgePosition>> = {
  shortText: 'left',
  shortTextIcon: 'leftTop',
}

export function getLayoutValues(
  layout: ComplicationLayoutName,
  shape: ComplicationSlotType,
  position?: EdgePosition,
): LayoutValues {
  if (shape === 'edge') {
    // Layouts other than the two with a default pass undefined on, which equals no place that a
    // row names.
    return getEdgeLayoutValues(layout, position ?? defaultPositions[layout])
  }
  const values: LayoutValues = {}
  for (const [, , part, x, y, width, height, getValues] of findRows(boxLayoutRows, layout, shape)) {
    // A field has one entry, so a second row for the same part would replace the first as a whole.
    values[part] = { placement: PlacementCategoryWithValue(x, y), ...getValues(width, height) }
  }
  return values
}

/** The rows of a layout for one shape of slot, or for one place on the rim. */
const findRows = <Row extends readonly [layout: string, place: string, ...unknown[]]>(
  rows: readonly Row[],
  layout: string,
  place: string | undefined,
): Row[] => rows.filter(row => row[0] === layout && row[1] === place)

function getEdgeLayoutValues(layout: ComplicationLayoutName, position?: EdgePosition): LayoutValues {
  const values: LayoutValues = {}
  // What follows the height goes to the range as it stands, so the order of these columns must
  // match the last parameters of the range's maker.
  for (const [, , x, y, width, height, ...arc] of findRows(edgeBarRows, layout, position)) {
    values.rangedValue = {
      placement: PlacementCategoryWithValue(x, y),
      dimension: CircularProgressBarDimensionCategoryWithValue(width, height, 20),
      range: CircularProgressBarRangeCategoryWithValue(445, 445, ...arc),
    }
  }
  const icon = getEdgeIconValues(layout, position)
  if (icon) {
    values.icon = icon
  }
  for (const [, , part, x, y, start, sweep, direction] of findRows(edgeShortTextRows, layout, position)) {
    values[part] = {
      placement: PlacementCategoryWithValue(x, y),
      textAppearance: EllipsisTextAppearanceCategoryWithSize(22, 'start'),
      curvedText: CurvedTextCategoryWithValue(start, sweep, { type: direction }),
    }
  }
  // Runs after the short texts, so a row here would win over one there for the same field.
  for (const [, , part, x, y, width, height, align, ...curve] of findRows(edgeRangeTextRows, layout, position)) {
    values[part] = {
      placement: PlacementCategoryWithValue(x, y),
      dimension: DimensionCategoryWithValue(width, height),
      textAppearance: EllipsisTextAppearanceCategoryWithSize(22, align),
      curvedText: CurvedTextAppearanceCategoryWithValue(true, ...curve),
    }
  }
  return values
}

function getEdgeIconValues(layout: ComplicationLayoutName, position?: EdgePosition): Partial<Categories> | undefined {
  // There is one row for each position, not for each layout. It holds two sets of place, rotation
  // and pivot: the first for short text layouts, the second for those with a bar.
  const row = edgeIconRows.find(([rowPosition]) => rowPosition === position)
  if (!row) {
    return undefined
  }
  const [, textX, textY, textRotation, textPivot, rangeX, rangeY, rangeRotation, rangePivot] = row
  const makeIcon = (x: number, y: number, rotation: number, pivot: readonly [number, number]) => ({
    placement: PlacementCategoryWithValue(x, y),
    dimension: LinkedDimensionCategoryWithValue(32, 32),
    rotate: RotateCategoryWithValue(rotation, ...pivot),
  })
  switch (layout) {
    case 'shortTextIcon':
    case 'shortTextIconTitle':
      return makeIcon(textX, textY, textRotation, textPivot)
    case 'rangeIcon':
    case 'rangeIconText':
      return makeIcon(rangeX, rangeY, rangeRotation, rangePivot)
    // Layouts such as rangeIconTextTitle end here, and their icon keeps the values of its
    // template.
    default:
      return undefined
  }
}
