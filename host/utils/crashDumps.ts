import { mkdirSync } from 'node:fs'
import { getDumpFolder } from './logging'

/** What is needed to find out why the process ended stays on this machine. */
export function startCrashDumps(): void {
  const { report } = process
  if (!report) return
  mkdirSync(getDumpFolder(), { recursive: true })
  report.directory = getDumpFolder()
  report.reportOnFatalError = true
  Object.assign(report, { excludeEnv: true }) // it may hold secrets; an older Node does not know the setting
  const onFailure = (error: unknown) => {
    // A failure that nobody expected must not take the designer's open project down with the process.
    console.error('Unexpected failure:', error)
    report.writeReport(error instanceof Error ? error : new Error(String(error)))
  }
  process.on('uncaughtException', onFailure)
}
