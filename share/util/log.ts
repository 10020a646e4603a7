type Log = Record<'log' | 'info' | 'warn' | 'error', (...values: unknown[]) => void>

/** Both processes have a console, which their own set-up leads to the log file. */
declare const console: Log

// Looked up at each call, because that set-up replaces the console's functions.
export const log: Log = {
  log: (...values) => console.log(...values),
  info: (...values) => console.info(...values),
  warn: (...values) => console.warn(...values),
  error: (...values) => console.error(...values),
}
