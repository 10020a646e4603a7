/*
 * Assembles the templates for groups, images, hands, texts, dates, shapes and media. Small sets of
 * categories are shared through spreads, and makeTemplate puts them behind the common ones, or
 * over them, and freezes the result. The order of new keys in each literal becomes their order in
 * the saved document, so moving a line can change the format. Elements are made by copying a
 * template, as createNewElement does, since the template itself can't be changed.
 */
import type { RgbaColor } from '../../../share/types/color'
import type { Element } from '../../../share/types/element'
import { ActionCategory, GyroCategory, RotationCategory } from './behaviorCategories'
import { ColonCategory, DateCategory, DateTextCategory, DigitalClockTypeCategory } from './clockCategories'
import { hidden, makeTemplate } from './elementTemplate'
import {
  AnimationCategory,
  FontStyleCategory,
  ImageCategory,
  IndexCategory,
  MultimediaCategory,
  StyleCategory,
  TriggerCategory,
} from './mediaCategories'
import {
  ArcCategory,
  CircularProgressBarDimensionCategoryWithValue,
  ColorCategory,
  ColorCategoryWithColor,
  CornerCategory,
  DimensionCategoryWithValue,
  FixedLinkedDimensionCategory,
  LinkedDimensionCategory,
  PlacementCategoryWithValue,
  StrokeCategory,
} from './shapeCategories'
import {
  CurvedTextCategory,
  TextAppearanceCategory,
  TextAppearanceCategoryWithSize,
  TextCategory,
  TextCategoryWithValue,
} from './textCategories'

/**
 * The templates below are given the same child array, which makeTemplate freezes, so children can
 * be added only to an element that was deep-copied from its template.
 */
const container = { child: [] as Element[], collapse: true }
const gray: RgbaColor = { r: 136, g: 136, b: 136, a: 255 }
const action = ActionCategory
const gyro = GyroCategory

export const GroupElement = makeTemplate('group', 'Group', { action }, container)
export const MaskElement = makeTemplate('mask', 'Mask', { action }, container)
/**
 * The colour category is hidden rather than left out, and like the placement it replaces the
 * common one without moving its key.
 */
export const ComplicationSlotGroupElement = makeTemplate(
  'complicationSlotGroup',
  'Group',
  { placement: PlacementCategoryWithValue(0, 0), color: hidden(ColorCategory) },
  { ...container, complicationSlotGroupType: 'edgeDuo' },
)

/**
 * action isn't part of this set because it has to stand between gyro and style, and one of the two
 * image templates goes without it.
 */
const image = { image: ImageCategory, gyro }
export const ImageElement = makeTemplate('image', 'Image', { ...image, action, style: StyleCategory })
export const ImageElementWithoutAction = makeTemplate('image', 'Image', { ...image, style: StyleCategory })

export const AnalogClockElement = makeTemplate(
  'analogClock',
  'AnalogClock',
  { rotation: RotationCategory, gyro },
  container,
)
/**
 * The second, minute and hour hands differ in type and name alone; the custom one also replaces
 * the dimension.
 */
const hand = { image: ImageCategory, rotation: RotationCategory, gyro, style: StyleCategory }
export const AnalogHandElementSec = makeTemplate('analogHandSec', 'Second', hand)
export const AnalogHandElementMin = makeTemplate('analogHandMin', 'Minute', hand)
export const AnalogHandElementHour = makeTemplate('analogHandHour', 'Hour', hand)
/**
 * It makes no difference that dimension precedes the spread: as a common category it keeps its
 * place wherever it stands in this literal.
 */
export const AnalogHandElementCustom = makeTemplate('analogHandCustom', 'radialIndicator', {
  dimension: LinkedDimensionCategory,
  ...hand,
})

/**
 * Two digit clocks of width 50, placed at x 0 and 50, fill this width of 100 exactly.
 */
export const DigitalClockGroupElementVariable = makeTemplate(
  'digitalClockGroup',
  'Variable',
  { dimension: DimensionCategoryWithValue(100, 100), digitalClockType: DigitalClockTypeCategory },
  container,
)
/**
 * A colon has the text categories of a digital clock, with ':' as its fixed text. curvedText and
 * gyro are hidden but present, so the saved keys are the same as if they were in use.
 */
export const ColonElement = makeTemplate('colon', 'Colon', {
  dimension: DimensionCategoryWithValue(50, 100),
  colon: ColonCategory,
  text: TextCategoryWithValue(':'),
  textAppearance: TextAppearanceCategoryWithSize(50),
  style: FontStyleCategory,
  curvedText: hidden(CurvedTextCategory),
  gyro: hidden(GyroCategory),
})

/**
 * TextElement spreads this set before it adds action, which keeps action last in the saved order.
 */
const text = {
  text: TextCategory,
  textAppearance: TextAppearanceCategory,
  style: FontStyleCategory,
  curvedText: CurvedTextCategory,
  gyro,
}
export const TextElement = makeTemplate('text', 'Text', { ...text, action })
export const TextElementWithoutAction = makeTemplate('text', 'Text', text)

/**
 * The pattern sits in the date category as icuFormat, and the text category is made with
 * visibility false. The tag-based date below does the opposite and shows its text.
 */
export const IcuDateElement = makeTemplate('date', 'Date', {
  dimension: DimensionCategoryWithValue(250, 100),
  date: DateCategory('icuDate'),
  text: DateTextCategory('icuDate', false),
  textAppearance: TextAppearanceCategory,
  style: StyleCategory,
  curvedText: CurvedTextCategory,
  gyro,
  action,
})
/**
 * A date of this kind has no icuFormat or timeSource; what it writes is given by the tags in its
 * visible text.
 */
export const DateElement = makeTemplate('date', 'Date', {
  dimension: DimensionCategoryWithValue(250, 100),
  date: DateCategory('date'),
  text: DateTextCategory('date', true),
  textAppearance: TextAppearanceCategoryWithSize(40),
  style: FontStyleCategory,
  curvedText: CurvedTextCategory,
  gyro,
  action,
})

/**
 * Gray replaces the common colour in its place. Only gyro and action are new keys, so they come
 * ahead of the stroke, corner or arc that a shape adds.
 */
const shape = { color: ColorCategoryWithColor(gray), gyro, action }
export const EllipseElement = makeTemplate(
  'drawEllipse',
  'Ellipse',
  { dimension: DimensionCategoryWithValue(100, 100), ...shape, stroke: StrokeCategory },
  { drawType: 'Ellipse' },
)
/**
 * No dimension is given, so the rectangle keeps the common one from BaseElement. The ellipse above
 * sets 100 by 100 and therefore starts as a circle.
 */
export const RectElement = makeTemplate(
  'drawRectangle',
  'Rectangle',
  { ...shape, stroke: StrokeCategory },
  { drawType: 'Rectangle' },
)
/**
 * corner has to stand before stroke, as the test of saved keys expects.
 */
export const RoundRectElement = makeTemplate(
  'drawRoundRect',
  'RoundRectangle',
  { ...shape, corner: CornerCategory, stroke: StrokeCategory },
  { drawType: 'RoundRect' },
)
/**
 * The third number is the thickness, 10 in a box of 100 by 100. The stroke is hidden but kept, so
 * an arc has the same keys as the other shapes before its own arc category.
 */
export const ArcElement = makeTemplate(
  'drawArc',
  'Arc',
  {
    dimension: CircularProgressBarDimensionCategoryWithValue(100, 100, 10),
    ...shape,
    stroke: hidden(StrokeCategory),
    arc: ArcCategory,
  },
  { drawType: 'Arc' },
)

export const AnimationElement = makeTemplate('animation', 'Image Sequence', {
  dimension: FixedLinkedDimensionCategory,
  animation: AnimationCategory,
  trigger: TriggerCategory,
  gyro,
  action,
})
/**
 * Unlike the image sequence above, an animated file has a style category, which stands between
 * gyro and action.
 */
export const MultimediaElement = makeTemplate('multimedia', 'Animated GIF/Webp', {
  dimension: FixedLinkedDimensionCategory,
  multimedia: MultimediaCategory,
  trigger: TriggerCategory,
  gyro,
  style: StyleCategory,
  action,
})
export const IndexElement = makeTemplate('index', 'Index', {
  dimension: LinkedDimensionCategory,
  image: ImageCategory,
  index: IndexCategory,
  gyro,
  style: StyleCategory,
})
