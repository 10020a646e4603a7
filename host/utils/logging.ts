import { appendFileSync, mkdirSync } from 'node:fs'
import path from 'node:path'
import { format } from 'node:util'
import { Environment } from '../../share/constant/environment'
import { createLogFunctions } from '../../share/util/logLines'
import { getUserDataFolder } from '../desktop/systemFolders'

/** Holds the log files of both processes and what is left of a crash. */
export const getDumpFolder = () => path.join(getUserDataFolder(), 'dump')

/** From then on everything that is written to the console goes to the log. */
export function initLogging(hasFile: boolean, label: 'main' | 'renderer', version?: string): void {
  console.error(`Logging of ${label}${version ? ` ${version}` : ''}`)
  if (hasFile) {
    Error.stackTraceLimit = Number.POSITIVE_INFINITY
    // The stack then names the source, not the built file.
    process.setSourceMapsEnabled(true)
  }
  const original = { ...console }
  const functions = createLogFunctions({
    label,
    version,
    isDevDeployment: Environment.isDevDeployment,
    format,
    print: (level, line) => original[level](line),
    store: hasFile ? line => writeLogLine(label, line) : undefined,
  })
  Object.assign(console, functions)
}

/** Logging never stops the application, not even on a full disk. */
export function writeLogLine(label: 'main' | 'renderer', line: string): void {
  try {
    mkdirSync(getDumpFolder(), { recursive: true })
    appendFileSync(path.join(getDumpFolder(), `${label}.log`), `${line}\n`)
  } catch {}
}
