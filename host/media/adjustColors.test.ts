import { mkdtemp, rm } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { expect, test, vi } from 'vitest'
import { createByteCache } from '../utils/byteCache'
import { adjustColors } from './adjustColors'
import * as pixelWorker from './pixelWorker'

const RED = [255, 0, 0, 255]
const GREY = [100, 100, 100, 200]
const NOTHING = [0, 0, 0, 0]
const image = sharp(Buffer.from([RED, GREY, [1, 2, 3, 0], RED].flat()), { raw: { width: 2, height: 2, channels: 4 } })

test.each([
  ['hue', { h: 180, s: 0, l: 0, a: 100 }, [0, 255, 255, 255], [99, 99, 99, 200]],
  ['a hue below zero', { h: -120, s: 0, l: 0, a: 100 }, [0, 0, 255, 255], [99, 99, 99, 200]],
  ['less saturation', { h: 0, s: -100, l: 0, a: 100 }, [255, 255, 255, 255], [99, 99, 99, 200]],
  ['light', { h: 0, s: 0, l: 100, a: 100 }, [255, 255, 255, 255], [255, 255, 255, 200]],
  ['half dark', { h: 0, s: 0, l: -50, a: 100 }, [128, 0, 0, 255], [50, 50, 50, 200]],
  ['half opacity', { h: 0, s: 0, l: 0, a: 50 }, [255, 0, 0, 128], [99, 99, 99, 100]],
])('%s changes each pixel', async (_, adjustment, red, grey) => {
  const text = (await adjustColors(await image.clone().png().toBuffer(), adjustment)) ?? ''
  const pixels = await sharp(Buffer.from(text, 'base64')).ensureAlpha().raw().toBuffer()
  expect([...pixels]).toEqual([red, grey, NOTHING, red].flat())
})

test('an adjustment that changes nothing gives nothing, and what is no image fails', async () => {
  expect(await adjustColors('/missing.png', { h: 0, s: 0, l: 0, a: 100 })).toBeUndefined()
  await expect(adjustColors('/missing.png', { h: 1, s: 0, l: 0, a: 100 })).rejects.toThrow()
  await expect(adjustColors(Buffer.from('BM no image'), { h: 1, s: 0, l: 0, a: 100 })).rejects.toThrow()
})

test('an image that nobody has imported is no larger than an imported one when its colours change', async () => {
  const wide = sharp({ create: { width: 9000, height: 8, channels: 3, background: '#f00' } })
  const text = (await adjustColors(await wide.png().toBuffer(), { h: 180, s: 0, l: 0, a: 100 })) ?? ''
  expect(await sharp(Buffer.from(text, 'base64')).metadata()).toMatchObject({ width: 2250, height: 2 })
})

test('several who ask at once for the same image in the same colours share the work', async () => {
  const folder = await mkdtemp(path.join(os.tmpdir(), 'colors-'))
  const file = path.join(folder, 'image.png')
  await image.clone().png().toFile(file)
  const runJob = vi.spyOn(pixelWorker, 'runPixelJob')
  const ask = (h: number) => adjustColors(file, { h, s: 0, l: 0, a: 100 })
  const [first, second, other] = await Promise.all([ask(180), ask(180), ask(90)])
  expect(second).toBe(first)
  expect(other).not.toBe(first)
  expect(runJob.mock.calls.filter(([name]) => name === 'adjustHsva')).toHaveLength(2)
  await rm(folder, { recursive: true })
})

test('a cache forgets what was used longest ago', () => {
  const cache = createByteCache<string>(10, text => text.length)
  for (const key of ['a', 'b']) {
    cache.set(key, 'four')
  }
  cache.get('a')
  cache.set('c', 'four')
  expect(['a', 'b', 'c'].map(cache.get)).toEqual(['four', undefined, 'four'])
})
