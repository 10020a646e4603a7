// Takes the pictures by which the launcher shows the samples: node scripts/run.mjs scripts/sample-previews.ts [NAME …]
import { mkdirSync } from 'node:fs'
import sharp from 'sharp'
import { clipImage } from '../host/media/clipImage'
import { openStory } from './openStory'
import { SAMPLE_FACES } from './sampleFaces/faces'

/** Pixels, as in the pictures of watch faces. */
const WIDTH = 450

const names = process.argv.slice(2)
mkdirSync('art/previews', { recursive: true })
for (const [name, { kind }] of Object.entries(SAMPLE_FACES)) {
  if (names.length > 0 && !names.includes(name)) {
    continue
  }
  const { shape, width, height } = kind
  const { page, stop } = await openStory('Face/Preview', { width, height, search: `face=${name}` })
  const picture = await clipImage(sharp(await page.screenshot()), { shape, bound: { width, height } })
  await stop()
  const small = sharp(await picture.png().toBuffer()).resize(WIDTH)
  await small.png({ palette: true, effort: 10 }).toFile(`art/previews/${name}.png`)
}
process.exit(0)
