import { expect, test, vi } from 'vitest'
import type { Plugin } from '../../../share/types/plugin'
import { left, right } from '../../../share/util/either'
import { provideHost } from '../../desktop/hostMessages'
import { make } from '../../model/testScene'
import { getPluginList } from '../../store/select/plugins'
import { makeStore, openTestFace } from '../../store/testStore'
import * as activations from './activations'
import { getElementAccess } from './elementAccess'
import { execute, executeSerial, register } from './extensions'
import { updatePluginList } from './pluginObjects'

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

test('a plug-in reads and changes an element as it is at the moment of the call', () => {
  const store = openTestFace([make('x', undefined, [10, 20, 100, 50])])
  const access = getElementAccess(store, 'x')
  const read = () => [access.getPosition(), access.getDimension(), access.getRotation(), access.getPivotPosition()]
  expect(read()).toEqual([{ x: 10, y: 20 }, { w: 100, h: 50 }, 0, { x: 50, y: 50 }])
  access.setDimension({ w: 80, h: 60 })
  access.setPivotPosition({ x: 0, y: 100 })
  access.setRotation(90)
  access.setPosition({ x: 1, y: 2 })
  expect(read()).toEqual([{ x: 1, y: 2 }, { w: 80, h: 60 }, 90, { x: 0, y: 100 }])
})

test('the list of plug-ins stays when the host can not tell it', async () => {
  const store = makeStore()
  const list = [{ name: 'face' } as Plugin]
  for (const answer of [right(list), left('damaged')]) {
    const end = provideHost({ 'pluggable:getAllPlugins': () => answer })
    await updatePluginList(store)
    end()
  }
  expect(getPluginList(store.getState())).toEqual(list)
})
