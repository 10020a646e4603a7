export type LogLevel = 'log' | 'debug' | 'info' | 'warn' | 'error'
type Log = Record<LogLevel, (...values: unknown[]) => void>

/** Both processes have one, though neither the DOM nor Node stands here. */
declare const console: Log

/** Leads to the log file once `initLogging` has run; outside a development run only errors get there. */
export const log: Log = console
