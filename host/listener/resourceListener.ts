import path from 'node:path'
import { Environment } from '../../share/constant/environment'
import * as channel from '../../share/constant/ipcMessages'
import { getError } from '../../share/util/errors'
import { getURLPath } from '../../share/util/text'
import { loadStringResources, zipResourceFile } from '../build/stringArchive'
import { ProjectData } from '../data/projectData'
import { type Answers, answerRequests } from '../desktop/listenerUtil'
import { allowFolder, findInside, findReadableFile, readAddress } from '../desktop/readableFiles'
import { adjustColors } from '../media/adjustColors'
import { drawSmall, limitSize, resizeImageFile } from '../media/copyImage'
import { cutFont } from '../media/cutFont'
import { getFrame } from '../media/frames'
import {
  attempt,
  getResourceFile,
  importAll,
  importAnimation,
  importFile,
  importImage,
  importSystemFonts,
  tryToImport,
  writeResource,
} from '../media/projectResources'
import { shrinkPicture } from '../media/shrinkPicture'
import { resizeStyleIcons, saveStylePreviews } from '../media/styleImages'
import { trimImage } from '../media/trimImage'
import { findIgnoringCase } from '../project/letterCaseTwins'
import { getSamplePath, getTempProjectPath, toForwardSlashes } from '../project/projectPaths'
import { cleanUpUnusedFiles } from '../project/unusedFiles'
import { exists } from '../utils/fileSystem'
import { getUniqueMilliseconds } from '../utils/uniqueTime'
import type { HostListener } from './hostListener'

export const ResourceEventListener: HostListener = {
  name: 'ResourceEventListener',
  addIpcEventListener(server) {
    // The page shows images and fonts of the open project and of the samples.
    allowFolder(ProjectData.getProjectTempPath)
    allowFolder(getSamplePath)
    answerRequests<'resource'>(server, answers)
  },
}

const FOLDERS = { raw: 'raw', font: 'font', image: 'drawable-nodpi' } as const

const answers: Answers<'resource'> = {
  sync: {
    [channel.IPC_MESSAGE_CLEAN_UP_UNUSED_FILES]: cleanUpUnusedFiles,
    [channel.IPC_MESSAGE_GET_SAMPLE_RESOURCE_PATH]: () => toForwardSlashes(getSamplePath()),
  },
  waits: {
    [channel.IPC_MESSAGE_RENAME_FILE]: (oldName, newName) =>
      attempt(channel.IPC_MESSAGE_RENAME_FILE, () => renameImage(oldName, newName)),
    [channel.IPC_MESSAGE_SAVE_FILE]: (kind, name, content) =>
      tryToWrite(name, () => writeResource(FOLDERS[kind] ?? FOLDERS.image, name, content)),
    [channel.IPC_MESSAGE_SAVE_MULTIMEDIA_DEFAULT_THUMBNAIL]: (name, url, width, height) =>
      tryToWrite(name, async () => {
        const frame = await getFrame(await findNamedFile(url), 0)
        if (!frame) {
          return ''
        }
        const target = await getResourceFile('drawable-nodpi', name)
        // An element can be far larger than the face.
        const size = limitSize({ width, height }, Environment.MAX_IMAGE_SIZE)
        await resizeImageFile(frame.raw, target, size.width, size.height)
        return target
      }),
  },
  async: {
    'resource:small-picture': async file => drawSmall(await findNamedFile(file)),
    'resource:cut-font': async (file, letters) => cutFont(await findNamedFile(file), letters),
    'resource:shrink-picture': async (name, width, height) =>
      shrinkPicture(await findNamedFile(readAddress(name)), width, height),
    [channel.IPC_MESSAGE_RESIZE_STYLE_ICONS]: icons => resizeStyleIcons(channel.IPC_MESSAGE_RESIZE_STYLE_ICONS, icons),
    [channel.IPC_MESSAGE_COPY_FILE]: (source, name) =>
      tryToImport(channel.IPC_MESSAGE_COPY_FILE, () => importImage({ path: source, name })),
    // Faces of the earlier designer were made on systems that find a file in any letter case.
    [channel.IPC_MESSAGE_COPY_FILES]: files =>
      importAll(channel.IPC_MESSAGE_COPY_FILES, files, async ({ path: source, name }) =>
        importImage({ path: await findIgnoringCase(source), name }),
      ),
    [channel.IPC_MESSAGE_COPY_MULTIMEDIA_FILES]: files =>
      importAll(channel.IPC_MESSAGE_COPY_MULTIMEDIA_FILES, files, importAnimation),
    [channel.IPC_MESSAGE_COPY_FONT]: async (source, name) =>
      (await tryToImport(channel.IPC_MESSAGE_COPY_FONT, () => importFile('font', { path: source, name }))) ?? null,
    [channel.IPC_MESSAGE_COPY_SYSTEM_FONTS]: names =>
      importSystemFonts(channel.IPC_MESSAGE_COPY_SYSTEM_FONTS, Object.values(names)),
    [channel.IPC_MESSAGE_SAVE_COMPONENT_PREVIEW]: async (name, image) => {
      const file = await writeResource('drawable-nodpi', `${name}_${getUniqueMilliseconds()}.png`, image)
      return [file, path.basename(file)]
    },
    [channel.IPC_MESSAGE_SAVE_COMPONENT_PREVIEW_WITH_NAME]: images =>
      saveStylePreviews(channel.IPC_MESSAGE_SAVE_COMPONENT_PREVIEW_WITH_NAME, images),
    [channel.IPC_MESSAGE_LOAD_MULTIMEDIA_FILE]: async url => {
      const frame = await getFrame(await findNamedFile(url), 0)
      return { width: frame?.width, height: frame?.height }
    },
    [channel.IPC_MESSAGE_GET_MULTIMEDIA_DATA]: async (url, frameIndex) =>
      getFrame(await findNamedFile(url), frameIndex),
    [channel.IPC_MESSAGE_GET_COLOR_ADJUSTMENT_DATA]: async (image, adjustment) =>
      adjustColors(typeof image === 'string' ? await findNamedFile(image) : image, adjustment),
    [channel.IPC_MESSAGE_LOAD_STRINGRESOURCES_DATA]: loadStringResources,
    [channel.IPC_MESSAGE_SAVE_STRINGRESOURCES_DATA]: zipResourceFile,
    [channel.IPC_MESSAGE_TRIM_IMAGE]: async (file, size) => {
      if (!(await findInside(getTempProjectPath(), file))) {
        return { srcPath: file } // what is left of it would be written beside it
      }
      const result = await trimImage(file, { dir: path.dirname(file) }, size)
      return result.destPath ? { ...result, destPath: toForwardSlashes(result.destPath) } : result
    },
  },
}

/** The path of a file that a document names. Documents come from anybody, and may name any file of who opens them. */
async function findNamedFile(address: string): Promise<string> {
  const file = getURLPath(address)
  if (!(await findReadableFile(file))) {
    throw new Error(`${file} is no file of the project, and nobody has chosen it`)
  }
  return file
}

/** Copies an image to its new name. The clean-up takes the old file away. */
async function renameImage(oldName: string, newName: string): Promise<string | null | undefined> {
  const source = await getResourceFile('drawable-nodpi', oldName)
  if (await exists(source)) {
    return importImage({ path: source, name: newName })
  }
  console.error('file is not found:', oldName)
  return null
}

async function tryToWrite(name: string, write: () => Promise<string>): Promise<[path: string, name: string]> {
  try {
    return [toForwardSlashes(await write()), name]
  } catch (error) {
    console.error(`File write error : ${getError(error)}`)
    return ['', name]
  }
}
