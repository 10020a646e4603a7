import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { connect } from 'node:net'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { ENDING, lockInstance } from './instanceLock'

const launch = { argv: ['node', 'main.js', 'Tide.olz'], folder: '/faces' }

test('a launch is handed to the one that runs, and takes over from one that is just ending', async () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'lock-'))
  const onSecond = vi.fn((): string | undefined => undefined)
  const first = await lockInstance(folder, launch, onSecond)
  expect(await lockInstance(folder, launch, onSecond)).toBeUndefined()
  const killed = connect(path.join(folder, 'instance.sock')).resume().end() // before it could say anything
  await once(killed, 'close')
  expect(onSecond.mock.calls).toEqual([[launch]])

  onSecond.mockReturnValue(ENDING)
  const next = lockInstance(folder, launch, onSecond)
  await vi.waitFor(() => expect(onSecond.mock.calls.length).toBeGreaterThan(2))
  first?.close()
  const second = await next
  expect(second?.listening).toBe(true)
  second?.close()
  rmSync(folder, { recursive: true })
})
