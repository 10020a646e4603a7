/*
 * Writes the files that a build adds to its scratch folder: the face document, the strings, the
 * preview image and the watch face info. These writers take their paths from the build record,
 * while the XML step gets its paths and its change from the caller and can be aborted. The folders
 * raw and xml must exist before, since the writers of the document and of the info make none.
 */
import { existsSync } from 'node:fs'
import { chmod, copyFile, mkdir, readFile, writeFile } from 'node:fs/promises'
import path from 'node:path'
import type { Document } from '@xmldom/xmldom'
import { getErrorMessage } from '../../share/util/errors'
import { ProjectData } from '../data/projectData'
import { copyImageFile } from '../media/copyImage'
import { getMediaType } from '../media/mediaType'
import type { AbortablePromise } from '../utils/abortablePromise'
import { formatXml, getChildElements, parseXml } from '../utils/xmlFile'
import { runStep } from './abortableSteps'
import { getBaseWatchFaceInfo } from './baseFiles'
import type { AABBuildData } from './buildData'
import { convertJsonToStringResources } from './stringResources'

export async function writeDocument({ buildResPath, xmlData }: AABBuildData): Promise<void> {
  await writeFile(path.join(buildResPath, 'raw', 'watchface.xml'), xmlData)
}

export async function writeStrings({ buildResPath, userStringResources }: AABBuildData): Promise<void> {
  // The names are paths below the resource folder, so the folder of each one is made first.
  for (const [name, text] of convertJsonToStringResources(userStringResources, true)) {
    const file = path.join(buildResPath, name)
    await mkdir(path.dirname(file), { recursive: true })
    await writeExecutable(file, text)
  }
}

/** The value of `previewImagePath` as long as the designer has chosen no image. */
const NO_PREVIEW = 'Default Image.jpg'
const PREVIEW = 'preview'
const CIRCULAR_PREVIEW = 'preview_circular'

/** One image serves for round and for other watches. */
export async function writePreview(data: AABBuildData): Promise<void> {
  const folder = path.join(data.buildResPath, 'drawable-nodpi')
  await mkdir(folder, { recursive: true })
  // With the flag set, the image named in the record is taken, without it the current screenshot.
  const source = data.previewImageDefault ? data.previewImagePath : ProjectData.getCurrentScreenShotPath()
  if (source === NO_PREVIEW || !existsSync(source)) {
    return copyDefaultPreview(data, folder)
  }
  // The project names the image, and may come from somebody who would like to get another file with the package.
  const isImage = await getMediaType(source)
  for (const name of [CIRCULAR_PREVIEW, PREVIEW]) {
    // A file that is no image is not even copied, and ends the build like a failed copy. The
    // extension of the source is kept, so chosen.jpg becomes preview_circular.jpg and preview.jpg.
    const file = isImage && (await copyImageFile(source, path.join(folder, name + path.extname(source))))
    if (!file) {
      throw new Error(`The preview image ${source} can not be used.`)
    }
    await chmod(file, 0o755)
  }
}

async function copyDefaultPreview({ projectResPath }: AABBuildData, folder: string): Promise<void> {
  const templateFolder = path.join(projectResPath, 'drawable-nodpi')
  for (const name of [`${CIRCULAR_PREVIEW}.png`, `${PREVIEW}.png`]) {
    // A project without these pictures gets no preview file, and no error either.
    if (!existsSync(path.join(templateFolder, name))) {
      continue
    }
    await copyFile(path.join(templateFolder, `${PREVIEW}.png`), path.join(folder, name))
  }
}

export async function writeWatchFaceInfo({ buildResPath, editable }: AABBuildData): Promise<void> {
  const document = parseXml(await readFile(getBaseWatchFaceInfo(), 'utf8'))
  const root = document.documentElement
  // An editable face keeps the values of the base file. An element that is absent there is passed
  // over.
  if (root && !editable) {
    for (const name of ['MultipleInstancesAllowed', 'Editable']) {
      getChildElements(root, name)[0]?.setAttribute('value', 'false')
    }
  }
  await writeExecutable(path.join(buildResPath, 'xml', 'watch_face_info.xml'), formatXml(document))
}

/** Reads an XML file, changes it and writes it elsewhere. */
export const makeXml = (
  inputPath: string,
  outputPath: string,
  transform: (document: Document) => string,
  controller: AbortController,
): AbortablePromise<void> =>
  runStep(controller, 'Build Canceled', async () => {
    // The work takes no signal, so an abort lets the reading and writing end before the step fails
    // with the message above.
    const text = transform(parseXml(await readFile(inputPath, 'utf8')))
    await chmod(await writeFileTask(outputPath)(text), 0o744)
    console.log(`${outputPath} was written.`)
  })

/** A step that writes its text to the path and passes the path on. */
function writeFileTask(file: string): (text: string) => Promise<string> {
  return async text => {
    try {
      await writeFile(file, text)
      return file
    } catch (error) {
      throw new Error(`Failed to write ${file}. (${getErrorMessage(error)})`)
    }
  }
}

/**
 * The separate chmod sets the exact mode, because a mode passed to the write would be cut by the
 * umask and ignored for a file that exists.
 */
async function writeExecutable(file: string, text: string): Promise<void> {
  await writeFile(file, text)
  await chmod(file, 0o744)
}
