import { mkdirSync, writeFileSync } from 'node:fs'
import path from 'node:path'
import { printError } from '../../share/util/errors'
import { getDumpFolder } from './systemFolders'

/** Keeps on this machine what is needed to find out why the process ended. */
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
  // The environment may hold secrets, and an older Node can't leave it out of the report that it writes itself.
  report.reportOnFatalError = 'excludeEnv' in report
  Object.assign(report, { excludeEnv: true })
  // One report is enough: a failure that comes again and again would fill the disk.
  process.once('uncaughtException', writeReport)
  // A failure that nobody expected must not take the designer's open project down with the process.
  process.on('uncaughtException', error => console.error('Unexpected failure:', error))
}

function writeReport(error: unknown): void {
  const content = process.report.getReport(error instanceof Error ? error : new Error(String(error)))
  const withoutEnvironment = (key: string, value: unknown) => (key === 'environmentVariables' ? undefined : value)
  try {
    const file = path.join(getDumpFolder(), `report.${Date.now()}.json`)
    writeFileSync(file, JSON.stringify(content, withoutEnvironment, 2))
  } catch (failure) {
    printError(failure)
  }
}
