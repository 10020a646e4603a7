import { execFile } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { type AddressInfo, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { promisify } from 'node:util'
import { Commands } from '../host/build/commands'

/** Gives this process a debug bridge for itself, which never meets the developer's devices. */
export async function startOwnBridge() {
  const home = mkdtempSync(path.join(tmpdir(), 'bridge-'))
  const before = { ...process.env }
  Object.assign(process.env, { HOME: home, ANDROID_ADB_SERVER_PORT: String(await findFreePort()) })
  const adb = (...args: string[]) => promisify(execFile)(Commands.adbPath, args)
  await adb('start-server')
  return {
    adb,
    /** The process has no bridge afterwards. */
    async stop() {
      const stopping = adb('kill-server')
      Commands.adbPath = '' // whoever follows the devices would start it again
      await stopping
      process.env = before
      rmSync(home, { recursive: true, force: true })
    },
  }
}

async function findFreePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  await once(server, 'close')
  return port
}
