// Draws the preview images that a new project starts with, until its first save takes real ones.
import { mkdirSync } from 'node:fs'
import path from 'node:path'
import { isOutdated } from '../setupStep.mjs'

export const name = 'the template of new projects'

const FOLDER = 'tools/new-project/res/drawable-nodpi'
const SIZE = 450
const GROUNDS = {
  'preview.png': `<rect width="${SIZE}" height="${SIZE}" fill="#101418"/>`,
  'preview_circular.png': `<circle cx="${SIZE / 2}" cy="${SIZE / 2}" r="${SIZE / 2}" fill="#101418"/>`,
}

export function isStale() {
  const drawn = Object.keys(GROUNDS).map(file => path.join(FOLDER, file))
  return isOutdated(drawn, [import.meta.filename])
}

export async function run() {
  const { default: sharp } = await import('sharp')
  mkdirSync(FOLDER, { recursive: true })
  for (const [file, ground] of Object.entries(GROUNDS)) {
    const picture = `<svg xmlns="http://www.w3.org/2000/svg" width="${SIZE}" height="${SIZE}">${ground}${drawFace()}</svg>`
    await sharp(Buffer.from(picture)).png({ compressionLevel: 9 }).toFile(path.join(FOLDER, file))
  }
}

/** Twelve marks and the hands at ten past ten. */
function drawFace() {
  const draw = (angle, from, to, width, color) =>
    `<line x1="0" y1="${-from}" x2="0" y2="${-to}" stroke="${color}" stroke-width="${width}" stroke-linecap="round" transform="rotate(${angle})"/>`
  const marks = Array.from({ length: 12 }, (_, hour) => draw(hour * 30, hour % 3 ? 186 : 172, 200, 6, '#8b949e'))
  const hands = [draw(305, 0, 105, 12, '#f0f3f6'), draw(60, 0, 155, 8, '#f0f3f6')]
  return `<g transform="translate(${SIZE / 2} ${SIZE / 2})">${marks.join('')}${hands.join('')}<circle r="9" fill="#f0f3f6"/></g>`
}
