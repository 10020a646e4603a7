import { IPC_MESSAGE_SAVE_MULTIMEDIA_DEFAULT_THUMBNAIL } from '../../share/constant/ipcMessages'
import { ipcSendSync } from '../desktop/hostMessages'
import { measureText } from '../desktop/textSurface'

/** The measures of a text in a CSS font, as the page's drawing surface gives them. */
type TextMeasurement = Pick<TextMetrics, 'width' | 'fontBoundingBoxAscent' | 'fontBoundingBoxDescent'>

/** The functions and data that the document model takes from outside. */
type ModelServices = {
  /** 36 characters: a version 4 UUID with "_" in place of "-". */
  getUId: () => string
  /** The next number for the names of new elements, by counter key. 0 and absent are unset. */
  nameCounters: Record<string, number>
  /** Gives nothing where there is no drawing surface. */
  measureText: (text: string, cssFont: string) => TextMeasurement | undefined
  /**
   * Asks the host to store the first frame of an animated file as an image. Gives the stored path, "" on a failure, and
   * the resource id, or nothing without a host.
   */
  saveDefaultThumbnail: (
    resourceId: string,
    sourcePath: string,
    width: number,
    height: number,
  ) => readonly [path: string, resourceId: string] | undefined
}

export const modelServices: ModelServices = {
  getUId: () => crypto.randomUUID().replaceAll('-', '_'),
  nameCounters: {},
  measureText,
  saveDefaultThumbnail: (...request) => ipcSendSync(IPC_MESSAGE_SAVE_MULTIMEDIA_DEFAULT_THUMBNAIL, ...request),
}
