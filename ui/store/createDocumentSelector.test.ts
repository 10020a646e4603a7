import v8 from 'node:v8'
import vm from 'node:vm'
import { expect, test } from 'vitest'
import { createListSelector } from './createDocumentSelector'

test('the latest answer stays, but not the state that it was given for', async () => {
  const getNames = createListSelector([(state: { names: string[] }) => state.names], names => names.map(name => name))
  const ask = () => {
    const state = { names: ['dial'] }
    const answer = getNames(state)
    expect(getNames(state)).toBe(answer)
    expect(getNames({ names: ['dial'] })).toBe(answer)
    expect(getNames(state)).toBe(answer)
    return new WeakRef(state)
  }
  const state = ask()
  // The target of a new weak reference lives at least until the end of the turn.
  await new Promise(resolve => setTimeout(resolve))
  v8.setFlagsFromString('--expose-gc')
  vm.runInNewContext('gc')()
  expect(state.deref()).toBeUndefined()
})
