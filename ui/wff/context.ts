import type { AdjustmentColor } from '../../share/types/color'
import type { Element } from '../../share/types/element'
import type { Size } from '../../share/types/geometry'
import type { StyleIcon, TrimResult } from '../../share/types/media'
import type { BitmapFonts, ProfileType } from '../../share/types/projectDocument'
import type { StyleGroupEntry } from '../../share/types/styleGroup'
import { createElement, type XmlElement } from './xml'

/** Work on picture files. Paths come as the document stores them; undefined stands for a failure. */
export type MediaService = {
  /** Cuts off the empty border. Only `srcPath` comes back where nothing was trimmed. */
  trim: (path: string, size: Size) => Promise<TrimResult>
  /** Makes a copy with the adjustment applied an image of the project. The answer is its path. */
  recolor: (path: string, adjustment: AdjustmentColor) => Promise<string | undefined>
  /** Makes a PNG an image of the project, under a new name that begins with `kind`. The answer is its path. */
  save: (kind: string, png: Uint8Array) => Promise<string | undefined>
  /** The first frame of an animated file as an image of that size. The answer is its path. */
  createThumbnail: (path: string, size: Size) => Promise<string | undefined>
  /** The files that aren't there. */
  findMissing: (paths: readonly string[]) => Promise<readonly string[]>
}

export type DrawingSurface = {
  /**
   * Draws an image once for each angle, upright at the top centre and then turned about the surface's
   * centre. A single one that fills the surface is drawn as it is. Gives a PNG, or undefined when the image can't be
   * loaded.
   */
  drawRing: (imagePath: string, size: Size, angles: readonly number[]) => Promise<Uint8Array | undefined>
}

/** A picture that was made for an order. The path is empty where that has failed. */
export type ReadyPicture = { path: string; trimmed?: TrimResult }

export type ResourceKind = 'image' | 'font' | 'raw' | 'thumbnail'

/** Everything that one conversion reads and collects. Conversions overlap, so each has its own. */
export type ConversionContext = {
  /** The root of the document under construction. It gets its scene when everything is converted. */
  readonly root: XmlElement
  readonly media: MediaService
  readonly surface: DrawingSurface
  /** Pictures that earlier conversions have made, by their orders. */
  readonly madePictures: Map<string, ReadyPicture>
  /** Only the text and its version are wanted: nothing is trimmed, written or asked of the host. */
  readonly dry: boolean

  readonly profileType: ProfileType
  readonly bitmapFonts: BitmapFonts
  /** The theme-colour sets, three "#rrggbbaa" texts each. Empty when no element applies one. */
  readonly themeColors: readonly (readonly string[])[]
  /** Captured previews of each style group, one for each style. */
  readonly stylePreviews: Readonly<Record<string, readonly string[]>>
  readonly styleGroups: readonly StyleGroupEntry[]

  /** Pictures that are made before the conversion starts, by their orders. */
  readonly pictures: Map<string, ReadyPicture>
  /** Files that the face names and the project doesn't have. The watch refuses a document that names them. */
  readonly missingFiles: Set<string>
  /** The next number for each key. */
  readonly counters: Map<string, number>
  /** Names of the application's own fonts in use, with their files. */
  readonly systemFonts: Map<string, string>
  /** File names in the order of their first use. A sequence has up to 3000 of them. */
  readonly resources: Readonly<Record<ResourceKind, Set<string>>>
  /** By the icon's file name. */
  readonly styleIcons: Map<string, StyleIcon>
  useWebp: boolean
  /** Parts of the face that the document lacks, in words for the log. */
  readonly leftOut: string[]
}

/** Converts an element of any type and appends the written part, which it also gives back. */
export type ConvertElements = (
  context: ConversionContext,
  parent: XmlElement,
  element: Element,
  isClipper?: boolean,
) => XmlElement | undefined

type ConverterOptions = {
  /** The element is the shape of a mask: one plain part, without styles. */
  isClipper: boolean
  /** Converts a child of the element. */
  convert: ConvertElements
}
/** Writes the part of an element, to which visibility, action, tilt and condition are added afterwards. */
export type Converter = (
  context: ConversionContext,
  element: Element,
  options: ConverterOptions,
) => XmlElement | undefined

export type ConversionServices = Pick<ConversionContext, 'media' | 'surface' | 'madePictures' | 'dry'>
export type ConversionInput = Pick<
  ConversionContext,
  'profileType' | 'bitmapFonts' | 'themeColors' | 'stylePreviews' | 'styleGroups'
>

export function createConversionContext(services: ConversionServices, input: ConversionInput): ConversionContext {
  return {
    ...services,
    ...input,
    root: createElement('WatchFace'),
    pictures: new Map(),
    missingFiles: new Set(),
    counters: new Map(),
    systemFonts: new Map(),
    resources: { image: new Set(), font: new Set(), raw: new Set(), thumbnail: new Set() },
    styleIcons: new Map(),
    useWebp: false,
    leftOut: [],
  }
}

/** The services of a dry conversion, which uses every file as it is. */
export function createDryServices(): ConversionServices {
  const nothing = async () => undefined
  return {
    dry: true,
    surface: { drawRing: nothing },
    madePictures: new Map(),
    media: {
      trim: async srcPath => ({ srcPath }),
      recolor: nothing,
      save: nothing,
      createThumbnail: nothing,
      findMissing: async () => [],
    },
  }
}
