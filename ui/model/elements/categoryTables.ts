/*
 * Supplies the section titles of the properties panel and decides which categories of an element
 * may follow watch data. The titles form one complete table and three partial ones that override
 * single entries of it. The data question enters through canFollowData, which first sorts the
 * element into a kind that can be finer than its type and then looks up that kind's row. The
 * tables are frozen constants, so lookups share them without copying.
 */
import type { CategoryKey } from '../../../share/types/category'
import type { Element, ElementType } from '../../../share/types/element'
import { deepFreeze } from '../../../share/util/deepFreeze'
import { isElementDigitalClockStandardSet, isElementDigitalClockVariableSet } from './elementTypes'

/**
 * Record asks for an entry per key, so a new category doesn't compile until it has a title or an
 * explicit undefined.
 */
type SectionTitles = Readonly<Record<CategoryKey | 'backgroundColor', string | undefined>>
type Titles = Partial<SectionTitles>

/** The titles of the properties panel's sections. */
export const CATEGORY_DISPLAY_NAMES: SectionTitles = deepFreeze({
  placement: 'Placement',
  dimension: 'Dimension',
  corner: 'Corner',
  rotate: 'Rotate',
  matrix: 'Matrix',
  stroke: 'Outline',
  color: 'Color',
  text: 'Text Field',
  textAppearance: 'Font Setting',
  curvedText: 'Curved Text',
  image: 'Image Appearance',
  rotation: 'Rotation',
  action: 'Action',
  range: 'Range Setting',
  index: 'Index Setting',
  style: 'Style',
  animation: 'Animation',
  arc: 'Arc Appearance',
  complicationSlotPreview: 'Complication Settings',
  shortText: 'Text',
  shortTitle: 'Title',
  longText: 'Long Text',
  longTitle: 'Title',
  icon: 'Icon',
  smallImage: 'Small Image',
  largeImage: 'Photo Image',
  rangedValue: 'Range Settings',
  // These two borrow the section of the ranged value.
  goalProgress: undefined,
  weightedElements: undefined,
  gyro: 'Gyro',
  digitalClockType: 'Clock Setting',
  colon: 'Clock Setting',
  date: 'Date',
  progressBarType: 'Type',
  trigger: 'Trigger',
  multimedia: 'Multimedia',
  backgroundColor: 'Watch Face Canvas',
})
// The titles that replace the general ones while every selected element is of the kind.
export const CATEGORY_COMPLICATION_DISPLAY_NAMES: Titles = deepFreeze({ text: 'Test Text' })
export const CATEGORY_SHAPE_DISPLAY_NAMES: Titles = deepFreeze({ color: 'Fill' })
export const CATEGORY_ICU_DISPLAY_NAMES: Titles = deepFreeze({ date: 'Date and Time' })

/**
 * Three kinds here are not element types. They depend on other traits of the element, so its type
 * alone can't pick the row.
 */
type ExpressionKind = ElementType | 'clipperOfSlot' | 'digitalClockStandardSet' | 'digitalClockVariableSet'
/**
 * The value can only be false: a row can forbid a category but not grant one.
 */
type Permissions = Readonly<Partial<Record<CategoryKey, false>>>

/**
 * Nine rows below share this one object, so a category added here is barred for all nine kinds.
 */
const geometryAndColor: Permissions = { placement: false, dimension: false, rotate: false, color: false }

/** The properties that may not be bound to watch data. All others may. */
const EXPRESSION_PROHIBIT_CATEGORY: Readonly<Partial<Record<ExpressionKind, Permissions>>> = deepFreeze({
  complicationSlot: geometryAndColor,
  clipperOfSlot: geometryAndColor,
  digitalClockGroup: geometryAndColor,
  digitalClockStandardSet: geometryAndColor,
  digitalClockVariableSet: geometryAndColor,
  analogClock: geometryAndColor,
  analogHandHour: geometryAndColor,
  analogHandMin: geometryAndColor,
  analogHandSec: geometryAndColor,
  colon: { color: false },
})

/**
 * A colon's "color" finds false and stays false, since ?? replaces only null and undefined. Its
 * "placement" finds nothing and becomes true, as does every category of a text, which has no row.
 */
export const canFollowData = (element: Element, category: CategoryKey): boolean =>
  EXPRESSION_PROHIBIT_CATEGORY[getExpressionProhibitElementType(element)]?.[category] ?? true

function getExpressionProhibitElementType(element: Element): ExpressionKind {
  // This test must come before the fallback to the type: a drawEllipse that is a slot's clipper
  // would otherwise be looked up as "drawEllipse", which has no row, and all its categories would
  // be allowed.
  if (element.complicationField === 'clipper') {
    return 'clipperOfSlot'
  }
  if (isElementDigitalClockStandardSet(element)) {
    return 'digitalClockStandardSet'
  }
  if (isElementDigitalClockVariableSet(element)) {
    return 'digitalClockVariableSet'
  }
  return element.type
}
