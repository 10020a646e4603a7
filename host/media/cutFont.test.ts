import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { cutFont } from './cutFont'

let folder: string
beforeAll(async () => {
  folder = await mkdtemp(path.join(tmpdir(), 'fonts-'))
})
afterAll(() => rm(folder, { recursive: true }))

/** A font with more bytes than it needs, and another name for one of its tables. */
async function writeFont(name: string, table = 'GPOS'): Promise<string> {
  const font = await readFile('ui/public/fonts/Montserrat-Regular.ttf')
  font.write(table, font.indexOf('GPOS'), 'latin1')
  const file = path.join(folder, name)
  await writeFile(file, Buffer.concat([font, Buffer.alloc(1 << 20)]))
  return file
}

test('a large font is cut to letters that the browser can join with their accents, or take apart', async () => {
  const file = await writeFont('large.ttf')
  const [joined, apart, other] = await Promise.all(['\u00e9', 'e\u0301', 'ж'].map(text => cutFont(file, text)))
  expect(joined?.length).toBeLessThan(100_000)
  expect(joined).toEqual(apart)
  expect(joined).not.toEqual(other)
})

test.each(['CBDT', 'COLR', 'kern', 'sbix'])('a font that would lose its table "%s" stays whole', async table => {
  expect(await cutFont(await writeFont(`${table}.ttf`, table), 'a')).toBeUndefined()
})
