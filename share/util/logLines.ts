import type { LogLevel } from './log'

export type LogSettings = {
  label: 'main' | 'renderer'
  version?: string
  /** All levels are written, and everywhere in the same form; otherwise errors only. */
  isDevDeployment: boolean
  /** Fills the placeholders of the first value with the others. */
  format(...values: unknown[]): string
  print(level: LogLevel, line: string): void
  /** Adds a line to the log file, where there is one. */
  store?(line: string): void
}

/** Functions that take the place of the console's own. */
export function createLogFunctions(settings: LogSettings): Record<LogLevel, (...values: unknown[]) => void> {
  const create = (level: LogLevel) =>
    function write(...values: unknown[]) {
      if (!settings.isDevDeployment && level !== 'error') return
      const text = settings.format(...values)
      const line = `${getPrefix(settings)} ${getPlace(write)} ${text}`
      settings.print(level, settings.isDevDeployment ? line : `${new Date().toISOString().slice(11, 23)} › ${text}`)
      settings.store?.(line)
    }
  return {
    log: create('log'),
    debug: create('debug'),
    info: create('info'),
    warn: create('warn'),
    error: create('error'),
  }
}

const dateFormat = new Intl.DateTimeFormat(undefined, {
  year: '2-digit',
  month: '2-digit',
  day: '2-digit',
  hour: '2-digit',
  minute: '2-digit',
  second: '2-digit',
  hourCycle: 'h23',
})

function getPrefix({ label, version }: LogSettings): string {
  return `[OLZ${version ? `-${version}` : ''}][${label}][${dateFormat.format(new Date())}]`
}

/** Function, file and line that wrote the message. */
function getPlace(below: (...values: unknown[]) => void): string {
  const holder: { stack?: string } = {}
  const { captureStackTrace } = Error as unknown as { captureStackTrace(holder: object, below: unknown): void }
  captureStackTrace(holder, below)
  const frame = holder.stack?.split('\n').find(line => line.startsWith('    at ')) ?? ''
  const [, name, file, line] = /^ {4}at (?:(.*) \()?(?:.*[\\/])?([^\\/]+?):(\d+):\d+\)?$/.exec(frame) ?? []
  return `[${name ?? ''}(${file ? `${file}:${line}` : ''})]`
}
