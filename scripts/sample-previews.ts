// Takes the pictures by which the launcher shows the sample faces: node scripts/run.mjs scripts/sample-previews.ts
import { mkdirSync } from 'node:fs'
import sharp from 'sharp'
import { clipImage } from '../host/media/clipImage'
import { openStory } from './openStory'
import { SAMPLE_FACES } from './sampleFaces/faces'

const bound = { width: 450, height: 450 }
mkdirSync('art/previews', { recursive: true })
for (const name of Object.keys(SAMPLE_FACES)) {
  const { page, stop } = await openStory('Face/Preview', { ...bound, search: `face=${name}` })
  const picture = await clipImage(sharp(await page.screenshot()), { shape: 'circle', bound })
  await picture.png({ palette: true, effort: 10 }).toFile(`art/previews/${name}.png`)
  await stop()
}
process.exit(0)
