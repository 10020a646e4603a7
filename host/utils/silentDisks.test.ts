import { stat } from 'node:fs/promises'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { isAnswering, whileAnswering } from './silentDisks'

vi.mock('node:fs/promises', () => ({ stat: vi.fn() }))
const silence = new Promise<never>(() => {})

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

test('work on a share that goes away meanwhile is given up, and whoever asks later learns it at once', async () => {
  vi.mocked(stat).mockRejectedValue(new Error('ENOENT'))
  expect(await whileAnswering('/share/faces', async () => 'read')).toBe('read')

  const reading = expect(whileAnswering('/share/faces', () => silence)).rejects.toThrow('/share/faces does not answer')
  await vi.advanceTimersByTimeAsync(1500)
  vi.mocked(stat).mockImplementation(folder => (folder === '/' ? Promise.reject(new Error('ENOENT')) : silence))
  await vi.advanceTimersByTimeAsync(6000)
  await reading
  expect(await isAnswering('/share/other')).toBe(false)
  expect(vi.getTimerCount()).toBe(0)
})
