/*
 * Defines the frozen categories for images, animated files, image sequences, their trigger, index
 * marks and styles. They are plain data, built once at load from the shared property records, and
 * the element templates put each under the key that equals its type. The three flags in a call are
 * isExpanded, enabled and visibility, in that order.
 */
import { makeCategory } from './categoryRecord'
import {
  AdjustmentColorProperty,
  BooleanFalseProperty,
  BooleanTrueProperty,
  DimensionProperty,
  ImageProperty,
  IndexTypeProperty,
  LoopCountProperty,
  MultimediaDelayProperty,
  MultimediaImagesProperty,
  MultimediaPlayProperty,
  MultimediaProperty,
  MultimediaRepeatProperty,
  MultimediaThumbnailImageProperty,
  NumberProperty,
  ResourceReferenceInfoProperty,
  StringProperty,
  StyleProperty,
} from './properties'

/**
 * image and displayName start from the same frozen record. To give one of them a value, replace
 * its record in a copy, as withValues does, instead of writing into it.
 */
export const ImageCategory = makeCategory('image', [true, true, true], {
  referenceInfo: ResourceReferenceInfoProperty,
  image: ImageProperty,
  displayName: ImageProperty,
  adjustmentColor: AdjustmentColorProperty,
})

/** An animated GIF or WebP file. */
export const MultimediaCategory = makeCategory('multimedia', [true, true, false], {
  referenceInfo: ResourceReferenceInfoProperty,
  multimedia: MultimediaProperty,
  displayName: MultimediaProperty,
  frameCount: NumberProperty,
})

/** An image sequence. */
export const AnimationCategory = makeCategory('animation', [true, true, false], {
  images: MultimediaImagesProperty,
  repeat: MultimediaRepeatProperty,
  index: NumberProperty,
  isPlay: BooleanFalseProperty,
  layerNaming: StringProperty,
  loopCount: LoopCountProperty,
})

/** The trigger that plays an image sequence or animated file. */
export const TriggerCategory = makeCategory('trigger', [true, true, true], {
  play: MultimediaPlayProperty,
  delay: MultimediaDelayProperty,
  autoReplay: BooleanTrueProperty,
  repeatDelay: BooleanFalseProperty,
  rewind: BooleanTrueProperty,
  hideBeforePlay: BooleanFalseProperty,
  hideAfterPlay: BooleanFalseProperty,
  thumbnail: MultimediaThumbnailImageProperty,
  defaultThumbnail: MultimediaThumbnailImageProperty,
  useThumbnailAsIdle: BooleanFalseProperty,
})

/** One image repeated around a circle. */
export const IndexCategory = makeCategory('index', [true, true, true], {
  indexType: IndexTypeProperty,
  rangeStart: { value: 0 },
  rangeEnd: { value: 360 },
  number: NumberProperty,
  baseSize: DimensionProperty,
})

/**
 * A style starts collapsed and hidden. styleType names the list held in properties, and
 * makeCategory writes it before properties, which fixes its place in the saved document.
 */
export const StyleCategory = makeCategory(
  'style',
  [false, true, false],
  { images: StyleProperty },
  { styleType: 'images' },
)
/**
 * Both font lists are present from the start, with styleType set to 'ttfs'. The type is still
 * 'style', so a template holds either this category or StyleCategory, not both.
 */
export const FontStyleCategory = makeCategory(
  'style',
  [false, true, false],
  { ttfs: StyleProperty, bitmapFonts: StyleProperty },
  { styleType: 'ttfs' },
)
