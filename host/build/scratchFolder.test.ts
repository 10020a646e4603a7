import path from 'node:path'
import { expect, test, vi } from 'vitest'

test('the next run has the same folder, so that it clears what a crash has left there', async () => {
  const start = async () => {
    vi.resetModules()
    const { getScratchFolder } = await import('./scratchFolder')
    return path.basename(getScratchFolder('.build'))
  }
  expect(await start()).toBe(await start())
})
