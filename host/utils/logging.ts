import { appendFileSync, mkdirSync, renameSync, statSync } from 'node:fs'
import path from 'node:path'
import { initLogging } from '../../share/util/initLogging'
import { getDumpFolder } from './systemFolders'

export function startHostLog(version: string): void {
  // The terminal may close before the application does.
  for (const stream of [process.stdout, process.stderr]) {
    stream.on('error', () => {})
  }
  initLogging({ label: 'main', version }, line => writeLogLine('main', line))
}

/** Bytes. A failure that comes with every frame would fill the disk, and then no project could be saved. */
const MOST = 10 << 20

/** Logging never stops the application, not even on a full disk. Of what is older, as much again is kept. */
export function writeLogLine(label: 'main' | 'renderer', line: string): void {
  const file = path.join(getDumpFolder(), `${label}.log`)
  try {
    mkdirSync(getDumpFolder(), { recursive: true })
    if ((statSync(file, { throwIfNoEntry: false })?.size ?? 0) > MOST) {
      renameSync(file, path.join(getDumpFolder(), `${label}.old.log`))
    }
    appendFileSync(file, `${line}\n`)
  } catch {}
}
