import { appendFileSync, mkdirSync } from 'node:fs'
import path from 'node:path'
import { initLogging } from '../../share/util/initLogging'
import { getDumpFolder } from '../desktop/systemFolders'

export function startHostLog(version: string): void {
  // The terminal may close before the application does.
  for (const stream of [process.stdout, process.stderr]) {
    stream.on('error', () => {})
  }
  initLogging({ label: 'main', version }, line => writeLogLine('main', line))
  console.error('[MAIN] dump is', true)
}

/** Logging never stops the application, not even on a full disk. */
export function writeLogLine(label: 'main' | 'renderer', line: string): void {
  try {
    mkdirSync(getDumpFolder(), { recursive: true })
    appendFileSync(path.join(getDumpFolder(), `${label}.log`), `${line}\n`)
  } catch {}
}
