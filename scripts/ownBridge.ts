import { execFile } from 'node:child_process'
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { promisify } from 'node:util'
import { Commands } from '../host/build/commands'
import { findFreePort } from './freePort'
import { removeFolder } from './openBrowser'

/** Gives this process a debug bridge for itself, which never meets the developer's devices. */
export async function startOwnBridge() {
  const home = mkdtempSync(path.join(tmpdir(), 'bridge-'))
  const before = { ...process.env }
  // The bridge writes its log into the temporary folder, and would leave it there.
  Object.assign(process.env, { HOME: home, TMPDIR: home, ANDROID_ADB_SERVER_PORT: String(await findFreePort()) })
  const adb = (...args: string[]) => promisify(execFile)(Commands.adbPath, args)
  await adb('start-server')
  return {
    adb,
    /** Ends the bridge. The process has none afterwards. */
    async stop() {
      const stopping = adb('kill-server')
      Commands.adbPath = '' // whoever follows the devices would start it again
      await stopping
      process.env = before
      await removeFolder(home)
    },
  }
}
