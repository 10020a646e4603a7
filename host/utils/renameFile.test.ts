import { expect, test, vi } from 'vitest'
import { renameFile } from './renameFile'

const fail = (code: string) => async () => {
  throw Object.assign(new Error(`${code}: held`), { code })
}

test('a file that another program holds for a moment gets its place, and one that it keeps is told of', async () => {
  const step = vi
    .fn(async () => {})
    .mockImplementationOnce(fail('EPERM'))
    .mockImplementationOnce(fail('EBUSY'))
  await renameFile('part', 'Face.olz', 60_000, step)
  expect(step).toHaveBeenCalledTimes(3)
  await expect(renameFile('part', 'Face.olz', 150, fail('EPERM'))).rejects.toThrow('EPERM')
  await expect(renameFile('part', 'Face.olz', 60_000, fail('ENOSPC'))).rejects.toThrow('ENOSPC')
})
