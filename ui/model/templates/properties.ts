/*
 * Supplies the first values from which the categories are built. The records are made once at
 * load, frozen, and named by many categories, so an edit here reaches each of those places. To
 * give a single category another value, build a new record, as withValues does. The order matters:
 * a constant has to stand above the records that use it, because they are evaluated from top to
 * bottom.
 */
import type { ColorType, GradientColors } from '../../../share/types/color'
import type { AffineMatrix, Point, Size } from '../../../share/types/geometry'
import type { Property } from '../../../share/types/property'
import type {
  ActionType,
  CapStyle,
  CurvedTextDirection,
  ElementAction,
  FontInfo,
  GyroAxis,
  GyroTilt,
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
  TextAlign,
  TextEffect,
  TextStyle,
  ThemeColorUse,
  TimeSource,
  TurnDirection,
} from '../../../share/types/propertyValues'
import { ColorWhite, DefaultAdjustmentColor } from '../../../share/util/colors'
import { deepFreeze } from '../../../share/util/deepFreeze'
import { DefaultGradientColorDataValue } from '../colors/gradientDefaults'
import { NoneAction } from '../elements/tapActions'
import { textEffectNone } from '../texts/textEffects'

/**
 * Wraps a first value in the shape that categories expect and freezes it together with what it
 * contains, including imported objects such as ColorWhite. A type argument is given where
 * inference would be too wide: 'center' alone would be typed as string, not as TextAlign.
 */
const property = <Value>(value: Value): { value: Value } => deepFreeze({ value })

export const DefaultFont: FontInfo = deepFreeze({ type: 'system', value: 'SYNC_TO_DEVICE', name: 'Sync to Device' })
export const DefaultBitmapFont: FontInfo = deepFreeze({ type: 'bitmap', value: 'Bitmap font 1', name: 'Bitmap font 1' })
export const TextStyleNone: TextStyle = deepFreeze({
  bold: false,
  italic: false,
  underline: false,
  strikeThrough: false,
})
/**
 * The direction of curved text is an object with a type, unlike RotateDirectionProperty below,
 * whose value is the bare string 'CW'.
 */
export const CurvedTextClockwise: CurvedTextDirection = deepFreeze({ type: 'CW' })
export const CurvedTextCounterClockwise: CurvedTextDirection = deepFreeze({ type: 'CCW' })

/**
 * Both ends of the tilt start with these values and differ just in range. Spreading copies them,
 * so the two axes are separate objects.
 */
const levelTilt = {
  dimensionWidth: 100,
  dimensionHeight: 100,
  displacementX: 0,
  displacementY: 0,
  rotation: 0,
  opacity: 100,
}
export const NegativeGyroAxis: GyroTilt = deepFreeze({ range: -90, ...levelTilt })
export const PositiveGyroAxis: GyroTilt = deepFreeze({ range: 90, ...levelTilt })

/** The control points and the length in seconds of a second hand's springing step. */
export const DEFAULT_TENSION_CUBIC_BEZIER = '0.67 1 1.0 1.0'
export const DEFAULT_TENSION_DURATION = 0.1

// The records of properties with their first values. The categories hold copies, some with values of their own.
export const PositionProperty = property<Point>({ x: 200, y: 150 })
export const PivotProperty = property<Point>({ x: 50, y: 50 })
/**
 * A factor of 1 leaves the size as it is, whereas 0 would make the element vanish.
 */
export const ScaleProperty = property<Point>({ x: 1, y: 1 })
export const RadiusProperty = property<Point>({ x: 50, y: 50 })
/**
 * Here a size is one object with w and h, while the dimension of an element keeps width and height
 * as two records.
 */
export const DimensionProperty = property<Size>({ w: 0, h: 0 })
export const WidthProperty = property(150)
export const HeightProperty = property(100)
export const ThicknessProperty = property(0)
/**
 * The limits lie beside the value, which the helper can't produce, so this record is frozen
 * directly. withValues spreads the old record before it sets the value, and that keeps min and
 * max.
 */
export const RotationProperty: Property<number> & { min: number; max: number } = deepFreeze({
  value: 0,
  min: 0,
  max: 360,
})
/**
 * Unrelated fields share this record, such as the frame count, the index of a sequence and the
 * number of index marks. A different start for one of them needs a record of its own.
 */
export const NumberProperty = property(0)
export const StringProperty = property('')
/**
 * This is the identity matrix: x becomes a times x plus c times y plus e, and y becomes b times x
 * plus d times y plus f, so the point 200, 150 stays at 200, 150.
 */
export const MatrixProperty = property<AffineMatrix>({ a: 1, b: 0, c: 0, d: 1, e: 0, f: 0 })
export const TextProperty = property('Text')
export const FontProperty = property(DefaultFont)
export const BitmapFontProperty = property(DefaultBitmapFont)
export const TextSizeProperty = property(24)
export const TextAlignProperty = property<TextAlign>('center')
export const TextLetterCaseProperty = property<LetterCase>('none')
export const TextStyleProperty = property(TextStyleNone)
export const TextLetterSpacingProperty = property(0)
export const TextEffectProperty = property<TextEffect>(textEffectNone)
export const CurvedTextDirectionProperty = property(CurvedTextClockwise)
export const ImageProperty = property('')
export const MultimediaProperty = property('')
export const ColorTypeProperty = property<ColorType>('solid')
export const ColorProperty = property(ColorWhite)
export const GradientColorsProperty = property<GradientColors>(DefaultGradientColorDataValue)
export const AdjustmentColorProperty = property(DefaultAdjustmentColor)
/**
 * Many switches start from this record, among them leadingZero, autoReplay, rewind and
 * circularLink, so changing it would flip them all.
 */
export const BooleanTrueProperty = property(true)
export const BooleanFalseProperty = property(false)
export const InteractionProperty = property('tap')
export const ActionTypeProperty = property<ActionType>('none')
export const ActionProperty = property<ElementAction>(NoneAction)
export const IndexTypeProperty = property<IndexType>('custom')
export const LoopCountProperty = property(1)
/**
 * The frequency is text and not a number: adding 1 to it would give '151', so convert it before
 * calculating.
 */
export const FrequencyProperty = property('15')
/**
 * The type argument is needed because an empty list tells the compiler nothing about its entries.
 */
export const StyleProperty = property<StyleEntry[]>([])
/**
 * Its type is ReferenceInfo and not the helper's plain record, so it is frozen directly.
 */
export const ResourceReferenceInfoProperty: ReferenceInfo = deepFreeze({ value: 0 })
export const RotationTypeProperty = property('HOUR_0_23')
export const MovementProperty = property<HandMovement>('normal')
export const MovementEffectProperty = property<MovementEffect>('normal')
export const RotateDirectionProperty = property<TurnDirection>('CW')
export const LinearDirectionProperty = property<LinearDirection>('right')
export const CircularDirectionProperty = property<TurnDirection>('CW')
/**
 * BaseElement has the same two fields, with the same first values, for the element as a whole.
 */
export const ThemeColorInfoProperty = property<ThemeColorUse>({ applyThemeColor: false, applyThemeColorType: 0 })
export const LinkedElementProperty = property('')
/**
 * The gyro starts switched off but with both ends filled in, at -90 and 90, so enabling it needs
 * no further records.
 */
export const GyroAxisProperty = property<GyroAxis>({
  enabled: false,
  negative: NegativeGyroAxis,
  positive: PositiveGyroAxis,
})
export const MultimediaImagesProperty = property<SequenceFrame[]>([])
export const MultimediaThumbnailImageProperty = property<NamedPath>({ name: '', path: '' })
/**
 * An image sequence holds this next to loopCount, which starts at 1; they are separate records,
 * and setting one leaves the other unchanged.
 */
export const MultimediaRepeatProperty = property('forever')
export const MultimediaPlayProperty = property<PlayTrigger>('visible')
export const LanguageProperty = property<string[]>([])
export const HourFormatProperty = property<HourFormat>('SYNC_TO_DEVICE')
export const CapStyleProperty = property<CapStyle>('round')
/**
 * Like RotationProperty, this record carries limits and is frozen directly; the delay starts at
 * its minimum.
 */
export const MultimediaDelayProperty: Property<number> & { min: number; max: number } = deepFreeze({
  value: 0,
  min: 0,
  max: 10000,
})
/**
 * In ICU terms this asks for the short month and the day, such as Mar 5 in English. The test
 * expects the text of the ICU date to name the same pattern, so the two have to agree.
 */
export const IcuFormatProperty = property('MMMd')
export const TimeSourceProperty = property<TimeSource>({
  type: 'current',
  basedTimeDataSource: 'UTC_TS',
  hoursOffset: 1,
  daysOffset: 1,
})
