import type { RgbaColor } from './color'

export type FontType = 'system' | 'custom' | 'bitmap'
export type FontInfo = {
  type: FontType
  /** The font's key, or the path of a custom font's file. */
  value: string
  name: string
  /** The file of one of the application's own fonts. */
  file?: string
  /** Measured height in pixels at the current text size. */
  height?: number
}

export type TextStyle = { bold: boolean; italic: boolean; underline: boolean; strikeThrough: boolean }
export type TextAlign = 'start' | 'center' | 'end'
export type LetterCase = 'none' | 'uppercase' | 'lowercase'
export type TextEffect =
  | { type: 'none'; color: RgbaColor }
  | { type: 'shadow'; color: RgbaColor; dx: number; dy: number; radius: number }
  | { type: 'outline'; color: RgbaColor; width: number }
  | { type: 'glow'; color: RgbaColor; radius: number }

export type TurnDirection = 'CW' | 'CCW'
export type CurvedTextDirection = { type: TurnDirection }
export type MovementEffect = 'normal' | 'sweep'
export type HandMovement = 'normal' | 'sweep' | 'tension' | 'jumpMinute' | 'jumpHour'
export type PlayTrigger = 'visible' | 'tap' | 'perSecond' | 'perMinute' | 'perHour'
export type IndexType = 'hour' | 'minSec' | 'custom'
export type BarType = 'linear' | 'circular'
export type LinearDirection = 'right' | 'left'
export type CapStyle = 'butt' | 'round' | 'square'
export type HourFormat = '12' | '24' | 'SYNC_TO_DEVICE'

export type ComplicationType =
  'shortText' | 'longText' | 'rangedValue' | 'goalProgress' | 'weightedElements' | 'icon' | 'smallImage' | 'largeImage'

export type ThemeColorUse = { applyThemeColor: boolean; applyThemeColorType: number }

/** The effect of a tilt to one side at its full range; sizes and opacity in per cent. */
export type GyroTilt = {
  range: number
  dimensionWidth: number
  dimensionHeight: number
  displacementX: number
  displacementY: number
  rotation: number
  opacity: number
}
export type GyroAxis = {
  /** Whether the panel shows the settings of the two sides. They count in any case. */
  enabled: boolean
  negative: GyroTilt
  positive: GyroTilt
}

export type NamedPath = { name: string; path: string }
/** One image of a sequence; `frameCount` is the number of frames that it fills, 1 when absent. */
export type SequenceFrame = NamedPath & {
  /** A mark that is stored with added frames and never read. */
  isClicked?: boolean
  needDelete: boolean
  frameCount?: number
}

export type TimeSource = {
  type: 'current' | 'weatherLastUpdated' | 'hours' | 'days'
  basedTimeDataSource: string
  hoursOffset: number
  daysOffset: number
}

export type OpenAppValue = { type: 'system' | 'custom'; appId: string; customAppId: string; stringResId: string }
/** A picture or animation that a tap changes to. `defaultThumbnail` is the path of the picture of the first frame. */
export type MediaOption = {
  path: string
  name?: string
  needDelete?: boolean
  thumbnail?: NamedPath
  defaultThumbnail?: string
}
export type ElementAction =
  | { type: 'none'; display: string; value: string }
  | { type: 'openApp'; display: string; value: OpenAppValue }
  | { type: 'changeImage' | 'changeMultimedia'; display: string; value: MediaOption[] }
export type ActionType = ElementAction['type']

/** An alternative resource of an element; entry 0 stands for the element's own. */
export type StyleEntry = NamedPath & { needDelete: boolean; defaultThumbnail?: NamedPath; thumbnail?: NamedPath }
export type StyleType = 'images' | 'ttfs' | 'bitmapFonts'

/** The style or action entry that supplies a resource; -1 for none. Once it was chosen, `id` is the element's. */
export type ReferenceInfo = { id?: string; type?: 'style' | 'action'; value: number }
