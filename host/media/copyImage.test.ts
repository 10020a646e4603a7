import { mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { copyImageFile, drawSmall, limitSize, resizeImageFile } from './copyImage'
import { drawImage, encodeBmp, writeOddImages } from './imageFixture'

let folder = ''
beforeAll(async () => {
  folder = await mkdtemp(path.join(os.tmpdir(), 'images-'))
  await writeOddImages(folder)
})
afterAll(() => rm(folder, { recursive: true }))

const copy = (name: string, limit?: number) =>
  copyImageFile(path.join(folder, name), path.join(folder, 'copy.x'), limit)
const getPixel = async (file: string, left: number, top: number) => [
  ...(await sharp(file).extract({ left, top, width: 1, height: 1 }).ensureAlpha().raw().toBuffer()),
]

test.each([
  [3000, 1000, 2250, 750],
  [2250, 2251, 2249, 2250],
  [2250, 2250, 2250, 2250],
  [3000, 3000, 2250, 2250],
  [9000, 1, 2250, 1],
])('%d by %d pixels become %d by %d', (width, height, newWidth, newHeight) => {
  expect(limitSize({ width, height }, 2250)).toEqual({ width: newWidth, height: newHeight })
})

test.each([
  ['plain.png', 2250, 'copy.png', 'png', 64, 64],
  ['plain.png', 32, 'copy.png', 'png', 32, 32],
  ['LOGO.PNG', 2250, 'copy.png', 'png', 64, 64],
  ['really a jpeg.png', 2250, 'copy.png', 'png', 50, 50],
  ['print.jpg', 2250, 'copy.jpg', 'jpeg', 60, 40],
  ['print.jpg', 30, 'copy.jpg', 'jpeg', 30, 20],
  ['drawing.bmp', 2250, 'copy.png', 'png', 40, 30],
  ['still.gif', 2250, 'copy.png', 'png', 20, 20],
  ['steam.webp', 2250, 'copy.png', 'png', 30, 20],
])('%s with the limit %d becomes %s: %s, %d by %d', async (name, limit, copyName, format, width, height) => {
  const file = (await copy(name, limit)) ?? ''
  expect(path.basename(file)).toBe(copyName)
  expect(await sharp(file).metadata()).toMatchObject({ format, width, height })
})

test('what needs no change is copied byte for byte, also with bytes behind its end', async () => {
  const image = await readFile(path.join(folder, 'plain.png'))
  await writeFile(path.join(folder, 'tail.png'), Buffer.concat([image, Buffer.from('more')]))
  for (const name of ['plain.png', 'tail.png']) {
    expect(await readFile((await copy(name)) ?? '')).toEqual(await readFile(path.join(folder, name)))
  }
})

test.each([
  ['turned by the camera', { orientation: 6 }, 'srgb'],
  ['made for a printer', {}, 'cmyk'],
])('a small photo that is %s is stored as every watch shows it', async (_, tag, colors) => {
  const photo = path.join(folder, 'small.jpg')
  await drawImage(40, 40).toColourspace(colors).withMetadata(tag).jpeg().toFile(photo)
  const file = (await copy('small.jpg')) ?? ''
  const { format, space, orientation = 1 } = await sharp(file).metadata()
  expect([format, space, orientation]).toEqual(['jpeg', 'srgb', 1])
  const [red = 0, , blue = 0] = await getPixel(file, 35, 5)
  expect(red).toBeGreaterThan(blue)
})

test('a photo is turned upright before it is measured', async () => {
  const file = (await copy('photo.jpg')) ?? '' // 3000 by 1500, to be turned clockwise
  const { width, height, orientation } = await sharp(file).metadata()
  expect([width, height, orientation]).toEqual([1125, 2250, undefined])
  const [red = 0, , blue = 0] = await getPixel(file, 1100, 1000)
  expect(red).toBeGreaterThan(blue)
  const small = Buffer.from((await drawSmall(path.join(folder, 'photo.jpg'))).replace(/.*,/, ''), 'base64')
  expect(await sharp(small).metadata()).toMatchObject({ width: 48, height: 96 })
})

test('a BMP without opacity is opaque', async () => {
  await writeFile(path.join(folder, 'colour.bmp'), encodeBmp(3, 2, [200, 100, 50]))
  expect(await getPixel((await copy('colour.bmp')) ?? '', 2, 1)).toEqual([200, 100, 50, 255])
})

test('an image can take the place of its own source', async () => {
  const file = path.join(folder, 'own.png')
  await writeFile(file, await drawImage(20, 10).jpeg().toBuffer())
  expect(await copyImageFile(file, file)).toBe(file)
  await resizeImageFile(file, file, 5, 5)
  expect(await sharp(file).metadata()).toMatchObject({ format: 'png', width: 5, height: 5 })
})

test('damaged images and image bombs fail and leave nothing behind', async () => {
  const image = await readFile(path.join(folder, 'plain.png'))
  const bomb = Buffer.from(image)
  bomb.writeUInt32BE(100_000, 16)
  bomb.writeUInt32BE(100_000, 20)
  const bitmapBomb = encodeBmp(2, 2, [])
  bitmapBomb.writeUInt32LE(60_000, 18)
  bitmapBomb.writeUInt32LE(60_000, 22)
  const broken = { 'bomb.png': bomb, 'bomb.bmp': bitmapBomb, 'cut off.png': image.subarray(0, image.length - 30) }
  for (const [name, content] of Object.entries(broken)) {
    await writeFile(path.join(folder, name), content)
  }
  const before = await readdir(folder)
  for (const name of [...Object.keys(broken), 'cut off.jpg', 'empty.png', 'notes.png', 'missing.png']) {
    expect([name, await copyImageFile(path.join(folder, name), path.join(folder, 'new.png'))]).toEqual([
      name,
      undefined,
    ])
  }
  expect(await readdir(folder)).toEqual(before)
})

test('a photo that needs no change is copied byte for byte, with all that it tells', async () => {
  const photo = sharp({ create: { width: 9, height: 8, channels: 3, background: '#abc' } }).jpeg()
  const source = path.join(folder, 'home.jpg')
  await photo.withExif({ IFD0: { Artist: 'Ada' }, IFD3: { GPSLatitude: '51/1 30/1 0/1' } }).toFile(source)
  expect(await readFile((await copy('home.jpg')) ?? '')).toEqual(await readFile(source))
})
