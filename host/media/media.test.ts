import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import type { FileKind } from '../../share/util/fileTypes'
import { getAnimationFrames } from './animation'
import { clipImage } from './clipImage'
import { drawAnimation, drawImage, writeOddImages } from './imageFixture'
import { areFilesOfKind, getMediaType, getMultimediaType, isFontType } from './mediaType'
import { trimImage } from './trimImage'

let folder = ''
const at = (name: string) => path.join(folder, name)
beforeAll(async () => {
  folder = await mkdtemp(path.join(os.tmpdir(), 'media-'))
  await writeOddImages(folder)
})
afterAll(() => rm(folder, { recursive: true }))

test('the content tells what a file is, and the extension whether it is asked at all', async () => {
  const png = await drawImage(8, 8).png().toBuffer()
  // The chunk that announces two frames stands behind the header.
  const control = Buffer.from('\0\0\0\x08acTL\0\0\0\x02\0\0\0\0\xf3\x8d\x93\x70', 'latin1')
  await writeFile(at('animated.png'), Buffer.concat([png.subarray(0, 33), control, png.subarray(33)]))
  await writeFile(at('drawing.png'), '<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  await writeFile(at('spinner.txt'), await drawAnimation('gif', [10, 10]))
  const expected = {
    'spinner.gif': ['multimedia', 'frameAnimation'],
    'steam.webp': ['multimedia', 'frameAnimation'],
    'animated.png': ['multimedia', 'frameAnimation'],
    'still.gif': ['image', 'none'],
    'drawing.bmp': ['image', 'none'],
    'LOGO.PNG': ['image', 'none'],
    'drawing.png': [undefined, 'none'],
    'notes.png': [undefined, 'none'],
    'empty.png': [undefined, 'none'],
    'spinner.txt': [undefined, 'frameAnimation'],
    'missing.png': [undefined, false],
  }
  for (const [name, types] of Object.entries(expected)) {
    expect([name, await getMediaType(at(name)), await getMultimediaType(at(name))]).toEqual([name, ...types])
  }
})

test('of several files, each is asked whether it can be used as what it is to be', async () => {
  const files = ['LOGO.PNG', 'notes.png', 'spinner.gif', 'old.qvn', 'still.gif', 'missing.png'].map(at)
  const ask = async (kind: FileKind) => (await areFilesOfKind(kind, files)).map(Number).join('')
  expect([await ask('image'), await ask('multimedia'), await ask('qvn')]).toEqual(['100010', '001000', '000100'])
})

test('a font is one by its extension and its first four bytes', async () => {
  const files: [string, string, boolean][] = [
    ['a.ttf', '\x00\x01\x00\x00…', true],
    ['b.TTF', 'OTTO', true],
    ['c.otf', 'true', true],
    ['d.ttf', 'wOFF', false],
    ['e.ttf', '\x00\x01', false],
    ['f.woff', 'OTTO', false],
  ]
  for (const [name, content, isFont] of files) {
    await writeFile(at(name), content, 'latin1')
    expect([name, await isFontType(at(name))]).toEqual([name, isFont])
  }
  expect(await isFontType(at('missing.ttf'))).toBe(false)
})

describe('a trimmed image', () => {
  const trim = async (name: string, drawing: string, size = [40, 60], shown?: { width: number; height: number }) => {
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${size[0]}" height="${size[1]}">${drawing}</svg>`
    await sharp(Buffer.from(svg)).png().toFile(at(name))
    return trimImage(at(name), { dir: folder }, shown)
  }
  const hand = '<rect x="10" y="5" width="1" height="40"/><rect x="9" y="30" width="3" height="20" fill="white"/>'

  test('keeps a tip of one pixel, and says how it relates to the image', async () => {
    const kept = { width: 3, height: 45, trimOffsetLeft: -9, trimOffsetTop: -5 }
    const result = await trim('hand.png', hand, [40, 60], { width: 80, height: 20 })
    expect(result).toEqual({
      srcPath: at('hand.png'),
      destPath: expect.any(String),
      ...kept,
      scaleX: 2,
      scaleY: 0.3333,
    })
    expect(path.basename(result.destPath ?? '')).toMatch(/^hand\d+_trimmed\.png$/)
    expect(await sharp(result.destPath).metadata()).toMatchObject({ format: 'png', width: 3, height: 45 })
    const unscaled = await trim('hand.png', hand, [40, 60], { width: 40, height: 60 })
    expect(Object.keys(unscaled)).not.toEqual(expect.arrayContaining(['scaleX']))
  })

  test('stays whole when there is no border, and very small ones are left alone', async () => {
    const whole = { width: 40, height: 60, trimOffsetLeft: 0, trimOffsetTop: 0 }
    expect(await trim('empty hand.png', '')).toMatchObject(whole)
    await sharp({ create: { width: 20, height: 20, channels: 3, background: 'black' } })
      .extend({ right: 5, background: 'white' })
      .toFile(at('opaque.png'))
    expect(await trimImage(at('opaque.png'), { dir: folder })).toMatchObject({ width: 25, height: 20 })
    expect(await trim('dot.png', '', [5, 5])).toEqual({ srcPath: at('dot.png') })
    expect(await trim('line.png', '<rect width="5" height="50"/>', [5, 100])).toMatchObject({ height: 50 })
    expect(await trimImage(at('notes.png'), { dir: folder })).toEqual({ srcPath: at('notes.png') })
  })
})

test('frames come by their index, each with its own time and no larger than the limit', async () => {
  const getShades = async (name: string, ...range: number[]) => {
    const frames = await getAnimationFrames(at(name), ...range)
    const shades = await Promise.all(frames.map(({ raw }) => sharp(raw).raw().toBuffer()))
    return frames.map(({ frameIndex, frameCount, delay }, i) => [frameIndex, frameCount, delay, shades[i]?.[0]])
  }
  const [first, second, third] = [0, 50, 70].map((delay, index) => [index, 3, delay || 100, index * 60])
  expect(await getShades('spinner.gif', 2)).toEqual([third])
  expect(await getShades('spinner.gif', 0, 30 * 20 * 4 * 2)).toEqual([first, second])
  expect(await getShades('spinner.gif', 1, 1e9)).toEqual([second, third])
  expect(await getShades('steam.webp', 1)).toEqual([[1, 2, 40, expect.closeTo(60, -1)]])
  expect(await getAnimationFrames(at('spinner.gif'), 1, 1e9, 15)).toMatchObject([{ width: 15, height: 10 }, {}])
  expect(await getAnimationFrames(at('plain.png'))).toEqual([])
  await expect(getAnimationFrames(at('spinner.gif'), 3)).rejects.toThrow()
})

test('a capture is cut to the shape of the watch', async () => {
  const bound = { width: 40, height: 40 }
  const getAlphas = async (shape: string) => {
    const clipped = await clipImage(drawImage(40, 40), { shape, bound })
    const pixels = await clipped.ensureAlpha().raw().toBuffer()
    return [0, 2 * 40 + 10, 20 * 40 + 1, 20 * 40 + 20].map(pixel => pixels[pixel * 4 + 3])
  }
  expect(await getAlphas('circle')).toEqual([0, 0, expect.any(Number), 255])
  expect(await getAlphas('rectangle')).toEqual([0, 255, 255, 255])
  expect(await getAlphas('star')).toEqual([255, 255, 255, 255])
})
