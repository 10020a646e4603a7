import {
  IPC_MESSAGE_COPY_FILE,
  IPC_MESSAGE_GET_COLOR_ADJUSTMENT_DATA,
  IPC_MESSAGE_REMOVE_FILE,
  IPC_MESSAGE_SAVE_COMPONENT_PREVIEW,
  IPC_MESSAGE_TRIM_IMAGE,
} from '../../share/constant/ipcMessages'
import { toBase64 } from '../../share/util/codec'
import { getErrorMessage } from '../../share/util/errors'
import { getURLPath } from '../../share/util/text'
import { ipcInvoke, ipcSendSync } from '../desktop/hostMessages'
import { refineResourceID } from '../model/identifiers'
import { createDefaultThumbnail } from '../model/styles/thumbnails'
import { type ConversionServices, createDryServices, type MediaService } from './context'
import { getCompositedIndexBuffer } from './pictures/indexRings'

/** Has the host do the work. A failure is logged, and the conversion goes on with the picture as it was. */
export const hostMedia: MediaService = {
  trim: async (path, { w, h }) => {
    const source = getURLPath(path)
    const trimmed = await attempt(() => ipcInvoke(IPC_MESSAGE_TRIM_IMAGE, source, { width: w, height: h }))
    return trimmed ?? { srcPath: source }
  },
  recolor: (path, adjustment) =>
    attempt(async () => {
      const png = await ipcInvoke(IPC_MESSAGE_GET_COLOR_ADJUSTMENT_DATA, path, adjustment)
      return png && (await savePicture('AdjustmentColor', png))
    }),
  save: (kind, png) => attempt(() => savePicture(kind, toBase64(png))),
  // The page gets the answer of the host at once, a command its promise.
  createThumbnail: async (path, { w, h }) => (await createDefaultThumbnail(path, w, h))?.[0] || undefined,
  findMissing: async paths => (await ipcInvoke('util:missing-files', paths)) ?? [],
}

const services: ConversionServices = {
  dry: false,
  media: hostMedia,
  surface: { drawRing: (image, size, angles) => getCompositedIndexBuffer({ image, size, angles }) },
  madePictures: new Map(),
}

/** The services of a conversion in the page. A dry one makes no pictures: it is for the text and its version alone. */
export const createPageServices = ({ dry = false } = {}): ConversionServices => (dry ? createDryServices() : services)

/** The copy gets a name of its own and the form that watch faces can use. */
async function savePicture(kind: string, png: string): Promise<string | undefined> {
  const [file, name] = (await ipcInvoke(IPC_MESSAGE_SAVE_COMPONENT_PREVIEW, kind, png)) ?? []
  if (!file || !name) {
    return undefined
  }
  const copy = await ipcInvoke(IPC_MESSAGE_COPY_FILE, file, refineResourceID(name))
  ipcSendSync(IPC_MESSAGE_REMOVE_FILE, file)
  return copy || undefined
}

async function attempt<Result>(work: () => Promise<Result>): Promise<Result | undefined> {
  try {
    return await work()
  } catch (error) {
    console.error(getErrorMessage(error))
    return undefined
  }
}
