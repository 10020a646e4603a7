import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { shrinkPicture } from './shrinkPicture'

test.each([
  [
    [24, 20],
    [50, 30],
  ],
  [
    [25, 15],
    [25, 15],
  ],
  [[60, 10], undefined],
])('a picture of 100 by 60 that is shown with %j has %j pixels', async ([width = 0, height = 0], expected) => {
  const folder = await mkdtemp(path.join(tmpdir(), 'pictures-'))
  const file = path.join(folder, 'photo.png')
  await sharp({ create: { width: 100, height: 60, channels: 3, background: '#f00' } }).toFile(file)
  const small = await shrinkPicture(file, width, height)
  const { info } = small ? await sharp(small).toBuffer({ resolveWithObject: true }) : {}
  expect(info && [info.width, info.height]).toEqual(expected)
  await rm(folder, { recursive: true })
})
