import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { connect, createServer } from 'node:net'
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

test('a launch waits for one that ends before its answer', async () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'lock-'))
  const ending = createServer(socket => {
    socket.resume().end()
    ending.close()
  }).listen(path.join(folder, 'instance.sock'))
  await once(ending, 'listening')
  const next = await lockInstance(folder, launch, () => undefined)
  expect(next?.listening).toBe(true)
  next?.close()
  rmSync(folder, { recursive: true })
})

test.runIf(process.platform === 'linux')(
  'one that was killed while it waited for a dead share keeps nobody out',
  async () => {
    const folder = mkdtempSync(path.join(tmpdir(), 'lock-'))
    const first = await lockInstance(folder, launch, () => undefined)
    // One whose parent is halted stays after its end, as a killed process does.
    const parent = spawn('sh', ['-c', 'sleep 600 & echo $!; exec sleep 600'])
    const [id] = await once(parent.stdout, 'data')
    parent.kill('SIGSTOP')
    process.kill(Number(id), 'SIGKILL')
    writeFileSync(path.join(folder, 'instance.pid'), String(id).trim())
    await vi.waitFor(async () =>
      expect((await lockInstance(folder, launch, () => undefined))?.close().listening).toBe(false),
    )
    parent.kill('SIGKILL')
    first?.close()
    rmSync(folder, { recursive: true })
  },
)

test('a folder that takes no lock is told at once', async () => {
  await expect(lockInstance('/proc/self', launch, () => undefined)).rejects.toThrow("application's own data")
})

test('of several launches right after a crash one runs, and gets the others', async () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'lock-'))
  const address = path.join(folder, 'instance.sock')
  const crashed = createServer().listen(address)
  await once(crashed, 'listening')
  renameSync(address, `${address}.left`) // or it would go with its server
  crashed.close()
  renameSync(`${address}.left`, address)

  const onSecond = vi.fn(() => undefined)
  const servers = await Promise.all(Array.from({ length: 5 }, () => lockInstance(folder, launch, onSecond)))
  expect(servers.filter(Boolean)).toHaveLength(1)
  expect(onSecond).toHaveBeenCalledTimes(4)
  servers.find(Boolean)?.close()
  rmSync(folder, { recursive: true })
})
