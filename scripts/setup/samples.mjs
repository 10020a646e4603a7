// Renders the vector sources in art/: the sample resources that designers pick from, and the pictures of complications.
import { mkdirSync, readdirSync, renameSync } from 'node:fs'
import path from 'node:path'
import { isOutdated } from '../setupStep.mjs'

export const name = 'sample resources'

const SOURCES = 'art'
const FRAMES_PER_SECOND = 15

export function isStale() {
  return getPictures().some(isPictureStale)
}

export async function run() {
  const { default: sharp } = await import('sharp')
  for (const picture of getPictures().filter(isPictureStale)) {
    mkdirSync(path.dirname(picture.target), { recursive: true })
    // The picture gets its final name only when it is whole.
    await render(sharp, picture).toFile(`${picture.target}.part`)
    renameSync(`${picture.target}.part`, picture.target)
  }
}

/** A picture becomes a PNG of the size that its source states, a folder of frames one animated WebP. */
function render(sharp, { files, isAnimated }) {
  if (!isAnimated) {
    return sharp(files[0]).png({ compressionLevel: 9 })
  }
  const delay = files.map(() => Math.round(1000 / FRAMES_PER_SECOND))
  return sharp(files, { join: { animated: true } }).webp({ quality: 90, loop: 0, delay })
}

function getPictures() {
  const files = readdirSync(SOURCES, { recursive: true }).filter(file => file.endsWith('.svg'))
  const isFrame = file => file.startsWith('animated_resource')
  const animations = new Set(files.filter(isFrame).map(file => path.dirname(file)))
  return [
    ...files.filter(file => !isFrame(file)).map(file => describe([file], file.replace(/svg$/, 'png'), false)),
    ...[...animations].map(folder => {
      const frames = files.filter(file => path.dirname(file) === folder).sort()
      return describe(frames, `${folder}.webp`, true)
    }),
  ]
}

function describe(files, target, isAnimated) {
  // The page has the pictures of complications built in; no designer picks them.
  const place = target.startsWith('complication') ? 'resources' : path.join('resources', 'sample')
  return { files: files.map(file => path.join(SOURCES, file)), target: path.join(place, target), isAnimated }
}

const isPictureStale = ({ files, target }) => isOutdated([target], files)
