import { mkdtemp, readdir, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { readTextFile, writeTextFile } from './textFile'

test('of several texts that come at once the last one stays, and nothing else', async () => {
  const folder = await mkdtemp(path.join(tmpdir(), 'text-file-'))
  const file = path.join(folder, 'list.json')
  expect(await readTextFile(file)).toBe('')
  await Promise.all(['first and longest', 'second', 'last'].map(text => writeTextFile(file, text)))
  expect([await readTextFile(file), await readdir(folder)]).toEqual(['last', ['list.json']])
  await expect(readTextFile(folder)).rejects.toThrow('EISDIR')
  await rm(folder, { recursive: true })
})
