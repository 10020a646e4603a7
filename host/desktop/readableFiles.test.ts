import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { loadable } from '../../ui/desktop/files'
import { readAddress } from './readableFiles'

test.each([
  ['win32', 'C:\\Faces\\50% #1.png'],
  ['win32', '\\\\server\\share\\a.png'],
  ['linux', '/home/zoë/a\\b.png'],
] as const)('on %s the host reads the file that the page asks for: %s', (system, file) => {
  const { normalize } = system === 'win32' ? path.win32 : path.posix
  for (const address of [`file://${file}`, `file://${file.replaceAll(system === 'win32' ? '\\' : '/', '/')}`]) {
    const name = decodeURIComponent(loadable(address).slice('/file/'.length))
    expect(normalize(readAddress(name, system))).toBe(file)
  }
})

test('on Windows a server that only a document names is not even asked', async () => {
  const realpath = vi.fn(async (file: string) => file)
  vi.resetModules()
  vi.doMock('node:fs/promises', () => ({ realpath }))
  vi.doMock('node:path', () => ({ default: path.win32 }))
  const { allowFolder, findReadableFile } = await import('./readableFiles')
  allowFolder(() => 'c:/Faces')
  allowFolder(() => '\\\\nas\\faces')
  expect(await findReadableFile('//stranger/share/a.png')).toBeUndefined()
  expect(realpath).not.toHaveBeenCalled()
  expect(await findReadableFile('C:\\Faces\\a.png')).toBeDefined()
  expect(await findReadableFile('//nas/faces/a.png')).toBeDefined()
})
