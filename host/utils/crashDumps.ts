import { mkdirSync } from 'node:fs'
import { getDumpFolder } from './systemFolders'

/** What is needed to find out why the process ended stays on this machine. */
export function startCrashDumps(): void {
  const { report } = process
  if (!report) {
    return
  }
  try {
    mkdirSync(getDumpFolder(), { recursive: true })
  } catch {
    // Nothing is noted then, and the application starts all the same.
  }
  report.directory = getDumpFolder()
  report.reportOnFatalError = true
  Object.assign(report, { excludeEnv: true }) // it may hold secrets; an older Node does not know the setting
  process.once('uncaughtException', error => {
    // One is enough: a failure that comes again and again would fill the disk.
    report.writeReport(error instanceof Error ? error : new Error(String(error)))
  })
  // A failure that nobody expected must not take the designer's open project down with the process.
  process.on('uncaughtException', error => console.error('Unexpected failure:', error))
}
