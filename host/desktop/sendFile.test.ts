import { readdirSync, readlinkSync } from 'node:fs'
import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { createServer, get } from 'node:http'
import type { AddressInfo } from 'node:net'
import os from 'node:os'
import path from 'node:path'
import { expect, test, vi } from 'vitest'
import { sendFile } from './sendFile'

const getOpenFiles = () =>
  readdirSync('/proc/self/fd').flatMap(name => {
    try {
      return [readlinkSync(`/proc/self/fd/${name}`)]
    } catch {
      return [] // the one of this very list
    }
  })

// The page reads an image's size from its first bytes and wants no more.
test.runIf(process.platform === 'linux')('a file is closed again when the page has seen enough of it', async () => {
  const folder = await mkdtemp(path.join(os.tmpdir(), 'send-'))
  const file = path.join(folder, 'large.png')
  await writeFile(file, Buffer.alloc(20_000_000))
  const server = createServer((_request, response) => void sendFile(response, file, false).catch(() => {}))
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve))
  const { port } = server.address() as AddressInfo
  await new Promise(resolve => {
    const request = get({ port, host: '127.0.0.1' }, response => response.once('data', () => request.destroy()))
    request.on('close', resolve).on('error', () => {})
  })
  await vi.waitFor(() => expect(getOpenFiles()).not.toContain(file))
  server.close()
  await rm(folder, { recursive: true })
})
