import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { expect, test } from 'vitest'
import { startOwnBridge } from '../../scripts/ownBridge'
import { Commands } from '../build/commands'
import { getAdbClient } from './adb'

test('a bridge that another program has started at the same moment is as good', async () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'adb-'))
  const bridge = await startOwnBridge()
  const { adbPath } = Commands
  await bridge.adb('kill-server')
  // The tool fails like the slower of two that start the bridge.
  Commands.adbPath = path.join(folder, 'adb')
  writeFileSync(Commands.adbPath, `#!/bin/sh\n'${adbPath}' "$@"\nexit 1\n`, { mode: 0o755 })
  expect(await getAdbClient().listDevices()).toEqual([])
  Commands.adbPath = adbPath
  await bridge.stop()
  rmSync(folder, { recursive: true })
})
