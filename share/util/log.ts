export type LogLevel = 'log' | 'debug' | 'info' | 'warn' | 'error'
type Log = Record<LogLevel, (...values: unknown[]) => void>

/** The console of either process. This folder has the types of neither the DOM nor Node. */
declare const console: Log

/** The log, which `initLogging` leads to the log file; outside a development run only errors get there. */
export const log: Log = console
