import type { AdjustmentColor, ColorType, GradientColors, RgbaColor } from './color'
import type { ExpressionSegment } from './expression'
import type { AffineMatrix, Point, Size } from './geometry'
import type { Property } from './property'
import type {
  ActionType,
  BarType,
  CapStyle,
  ComplicationType,
  CurvedTextDirection,
  ElementAction,
  FontInfo,
  GyroAxis,
  HandMovement,
  HourFormat,
  IndexType,
  LetterCase,
  LinearDirection,
  MovementEffect,
  NamedPath,
  PlayTrigger,
  ReferenceInfo,
  SequenceFrame,
  StyleEntry,
  StyleType,
  TextAlign,
  TextEffect,
  TextStyle,
  ThemeColorUse,
  TimeSource,
  TurnDirection,
} from './propertyValues'

/** One section of an element's editable state. An absent `enabled` counts as enabled. */
export type Category<Properties = Record<string, Property>> = {
  type: string
  isExpanded: boolean
  enabled?: boolean
  visibility: boolean
  supportExpression?: true
  styleType?: StyleType
  properties: Properties
}

type Movement = { movement: Property<MovementEffect> }
type PointExpression = { x?: string; y?: string }

export type PlacementCategory = Category<{ position: Property<Point, PointExpression> } & Movement>
export type DimensionCategory = Category<
  {
    width: Property<number>
    height: Property<number>
    link: Property<boolean>
    canToggleLink: Property<boolean>
    scale: Property<Point>
    thickness?: Property<number>
    cap?: Property<CapStyle>
  } & Movement
>
export type CornerCategory = Category<{ radius: Property<Point> }>
export type RotateCategory = Category<
  {
    /** Degrees, clockwise. */
    rotation: Property<number> & { min?: number; max?: number }
    movementDirection: Property<TurnDirection>
    /** Per cent of the element's width and height. */
    pivot: Property<Point>
  } & Movement
>
export type MatrixCategory = Category<{ matrix: Property<AffineMatrix> }>
export type GradientProperties = { colorType?: Property<ColorType>; gradientColors?: Property<GradientColors> }
export type ColorCategory = Category<
  {
    color: Property<RgbaColor>
    backgroundOpacity?: Property<number>
    movement?: Property<MovementEffect>
  } & GradientProperties
>
export type StrokeCategory = Category<
  {
    thickness: Property<number>
    color: Property<RgbaColor>
    themeColorInfo: Property<ThemeColorUse>
  } & GradientProperties
>
export type TextCategory = Category<{ text: Property<string, ExpressionSegment[]> }>
export type TextAppearanceCategory = Category<{
  referenceInfo: ReferenceInfo
  font: Property<FontInfo>
  ttf: Property<FontInfo>
  bitmapFont: Property<FontInfo>
  applyBitmapFontSize: Property<boolean>
  textSize: Property<number>
  textAlign: Property<TextAlign>
  letterCase: Property<LetterCase>
  letterSpacing: Property<number>
  ellipsis: Property<boolean>
  style: Property<TextStyle>
  effect: Property<TextEffect>
}>
export type CurvedTextCategory = Category<{
  enabled: Property<boolean>
  width: Property<number>
  height: Property<number>
  startAngle: Property<number>
  sweepAngle: Property<number>
  centerX: Property<number>
  centerY: Property<number>
  direction: Property<CurvedTextDirection>
  link: Property<boolean>
}>
export type ImageCategory = Category<{
  referenceInfo: ReferenceInfo
  image: Property<string>
  displayName: Property<string>
  adjustmentColor: Property<AdjustmentColor>
}>
export type MultimediaCategory = Category<{
  referenceInfo: ReferenceInfo
  multimedia: Property<string>
  displayName: Property<string>
  frameCount: Property<number>
}>
export type AnimationCategory = Category<{
  images: Property<SequenceFrame[]>
  repeat: Property<string>
  index: Property<number>
  isPlay: Property<boolean>
  layerNaming: Property<string>
  loopCount: Property<number>
}>
export type TriggerCategory = Category<{
  play: Property<PlayTrigger>
  delay: Property<number> & { min?: number; max?: number }
  autoReplay: Property<boolean>
  repeatDelay: Property<boolean>
  rewind: Property<boolean>
  hideBeforePlay: Property<boolean>
  hideAfterPlay: Property<boolean>
  thumbnail: Property<NamedPath>
  defaultThumbnail: Property<NamedPath>
  useThumbnailAsIdle: Property<boolean>
}>
export type RotationCategory = Category<{
  enabled: Property<boolean>
  syncWith: Property<string>
  roundCount: Property<number>
  subAngle: Property<number>
  startValue: Property<number>
  endValue: Property<number>
  direction: Property<TurnDirection>
  movement: Property<HandMovement>
  sweepFrequency: Property<string>
  tensionStrength: Property<number>
  tensionFunction: Property<string>
  tensionDuration: Property<number>
  timezone: Property<string>
}>
export type ActionCategory = Category<{
  enabled: Property<boolean>
  interaction: Property<string>
  actionType: Property<ActionType>
  action: Property<ElementAction>
  // The last record of each kind, so that switching the type back restores it.
  actionOpenApp: ElementAction
  actionChangeImage: ElementAction
  actionChangeMultimedia: ElementAction
}>
export type RangeCategory = Category<{
  value: Property<number>
  min: Property<number>
  max: Property<number>
  useWeight: Property<boolean>
  colors: Property<string>
  interpolate: Property<boolean>
  linearDirection: Property<LinearDirection>
  circularRangeStartAngle: Property<number>
  circularRangeSweepAngle: Property<number>
  circularDirection: Property<TurnDirection>
  circularWidth: Property<number>
  circularHeight: Property<number>
  circularCenterX: Property<number>
  circularCenterY: Property<number>
  circularLink: Property<boolean>
  movement: Property<MovementEffect>
  movementDirection: Property<TurnDirection>
}>
export type IndexCategory = Category<{
  indexType: Property<IndexType>
  rangeStart: Property<number>
  rangeEnd: Property<number>
  number: Property<number>
  baseSize: Property<Size>
}>
export type StyleListProperty = Property<StyleEntry[]> & { savedStyleIndex?: number }
export type StyleCategory = Category<{ [Type in StyleType]?: StyleListProperty }>
export type ComplicationSlotPreviewCategory = Category<{
  selectedComplicationType: Property<ComplicationType>
  defaultProvider: Property<string>
  fixedProvider: Property<string>
  isFixed: Property<boolean>
  layout: Property<string> & { type: string }
}>
/** Names the part of a complication slot that shows a data field. */
export type ComplicationLinkCategory = Category<{ linkedElementId: Property<string> }>
export type GyroCategory = Category<{
  enabled: Property<boolean>
  xAxis: Property<GyroAxis>
  yAxis: Property<GyroAxis>
}>
export type DigitalClockTypeCategory = Category<{
  timezone: Property<string>
  localCalendar: Property<string>
  language: Property<string[]>
  hourFormat: Property<HourFormat>
  leadingZero: Property<boolean>
  blinkEffect?: Property<boolean>
}>
export type ColonCategory = Category<{ blinkEffect: Property<boolean> }>
export type DateCategory = Category<{
  icuFormat?: Property<string>
  timeSource?: Property<TimeSource>
  timezone: Property<string>
  localCalendar: Property<string>
  language: Property<string[]>
}>
export type ProgressBarTypeCategory = Category<{ barType: Property<BarType> }>
export type ArcCategory = Category<{
  centerX: Property<number>
  centerY: Property<number>
  width: Property<number>
  height: Property<number>
  link: Property<boolean>
  startAngle: Property<number>
  sweepAngle: Property<number>
  direction: Property<TurnDirection>
}>

export type ComplicationField =
  'shortText' | 'shortTitle' | 'longText' | 'longTitle' | 'icon' | 'smallImage' | 'largeImage' | 'rangedValue'

/** All categories by their keys. An element's template decides which of them it has. */
export type Categories = {
  placement: PlacementCategory
  dimension: DimensionCategory
  rotate: RotateCategory
  matrix: MatrixCategory
  color: ColorCategory
  corner: CornerCategory
  stroke: StrokeCategory
  text: TextCategory
  textAppearance: TextAppearanceCategory
  curvedText: CurvedTextCategory
  image: ImageCategory
  multimedia: MultimediaCategory
  animation: AnimationCategory
  trigger: TriggerCategory
  rotation: RotationCategory
  action: ActionCategory
  range: RangeCategory
  index: IndexCategory
  style: StyleCategory
  gyro: GyroCategory
  digitalClockType: DigitalClockTypeCategory
  colon: ColonCategory
  date: DateCategory
  progressBarType: ProgressBarTypeCategory
  arc: ArcCategory
  complicationSlotPreview: ComplicationSlotPreviewCategory
} & Record<ComplicationField | 'goalProgress' | 'weightedElements', ComplicationLinkCategory>
export type CategoryKey = keyof Categories
