import { copyFile, mkdir } from 'node:fs/promises'
import path from 'node:path'
import { expect, test } from 'vitest'
import { describeFailure, expectReadable, isDiskFull } from './fileSystem'

const file = import.meta.filename

test('the designer reads of a failure why and where, without codes', async () => {
  const describe = (work: Promise<unknown>) => work.then(() => 'done', describeFailure)
  expect(await describe(mkdir(path.join(file, 'keys')))).toBe(`Not a directory: ${path.join(file, 'keys')}`)
  expect(await describe(copyFile(file, path.join(file, 'a, b')))).toBe(`Not a directory: ${path.join(file, 'a, b')}`)
  expect(describeFailure(new Error('ENOSPC: no space left on device, write'))).toBe('No space left on device')
  expect(describeFailure(new Error('Key password was incorrect'))).toBe('Key password was incorrect')
  // The library for images tells of a full disk like this.
  const full = new Error(
    '/a.png: write error\nsystem error: No space left on device\nVipsJpeg: unable to write to target',
  )
  expect([describeFailure(full), isDiskFull(full)]).toEqual(['No space left on device: /a.png', true])
})

test('a file that can not be read is told before a tool misunderstands it, a missing one is left to the tool', async () => {
  await expect(expectReadable(path.join(file, 'keys'))).rejects.toThrow('ENOTDIR')
  await expectReadable(`${file}.gone`)
})
