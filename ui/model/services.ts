import { IPC_MESSAGE_SAVE_MULTIMEDIA_DEFAULT_THUMBNAIL } from '../../share/constant/ipcMessages'
import { ipcSendSync } from '../desktop/hostMessages'
import { measureText } from '../desktop/textSurface'

/** What text measurement tells of a text in a CSS font, as the page's drawing surface gives it. */
type TextMeasurement = Pick<TextMetrics, 'width' | 'fontBoundingBoxAscent' | 'fontBoundingBoxDescent'>

/** Everything that the document model takes from outside. */
type ModelServices = {
  /** 36 characters: a version 4 UUID with "_" in place of "-". */
  getUId: () => string
  /** The next number for the names of new elements, by counter key. 0 and absent are unset. */
  nameCounters: Record<string, number>
  /** Nothing where there is no drawing surface. */
  measureText: (text: string, cssFont: string) => TextMeasurement | undefined
  /**
   * Asks the host to store the first frame of an animated file as an image of that size. The answer is
   * the stored path, "" on a failure, and the resource id; nothing without a host.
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

/** Replaces some of the services. The function that comes back restores them. */
export function provideModelServices(provided: Partial<ModelServices>): () => void {
  const previous = { ...modelServices }
  Object.assign(modelServices, provided)
  return () => {
    Object.assign(modelServices, previous)
  }
}
