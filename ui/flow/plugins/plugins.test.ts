import { expect, test, vi } from 'vitest'
import type { Plugin } from '../../../share/types/plugin'
import * as activations from './activations'
import { execute, executeSerial, register } from './extensions'

test('extensions run by priority, each with the answer of the one before', async () => {
  for (const [name, priority] of [
    ['d', 5],
    ['b', 0],
    ['e', 5],
    ['a', -1],
  ] as const) {
    register('order', name, (text: string) => text + name, priority)
  }
  expect(await executeSerial('order', '')).toBe('abde')
  expect(execute('order', '-')).toEqual(['-a', '-b', '-d', '-e'])
  register('values', 'plain', 'A')
  register('values', 'function', (list: string[]) => [...list, 'B'])
  expect(await executeSerial('values', [])).toEqual(['A', 'B'])
  expect([executeSerial('nobody'), execute('nobody')]).toEqual([undefined, undefined])
})

test('a plug-in starts once, and again only where it has failed', async () => {
  const init = vi.fn()
  const importer = vi.fn().mockRejectedValueOnce(new Error('gone')).mockResolvedValue({ init })
  activations.setup({ importer })
  const plugin = { name: 'face', url: 'plugin://face/main.js', activationPoints: ['init'] } as Plugin
  activations.register(plugin)
  activations.register(plugin)
  await expect(activations.trigger('face', 'init')).rejects.toThrow('gone')
  await activations.trigger('face', 'init')
  await activations.trigger('face', 'init')
  expect([importer, init].map(called => called.mock.calls.length)).toEqual([2, 1])
})
