import { Environment } from '../constant/environment'
import { type LogLevel, log } from './log'
import { type LogSource, makeLogLine } from './logLine'

const LEVELS: readonly LogLevel[] = ['log', 'debug', 'info', 'warn', 'error']

/**
 * Leads everything that this process writes to its console also to `writeLine`, which adds a line to its
 * log file. Outside a development run only errors are written, to either.
 */
export function initLogging(source: LogSource, writeLine?: (line: string) => void): void {
  log.error(`The log of ${source.label} begins, version ${source.version ?? 'not given'}`)
  if (writeLine) {
    Object.assign(Error, { stackTraceLimit: Number.POSITIVE_INFINITY })
  }
  const { isDevDeployment } = Environment
  for (const level of LEVELS) {
    const print = log[level]
    log[level] = (...values) => {
      if (level !== 'error' && !isDevDeployment) {
        return
      }
      const line = makeLogLine(source, findWriter(new Error().stack), values)
      if (isDevDeployment) {
        print(line)
      } else {
        print(...values)
      }
      writeLine?.(line)
    }
  }
}

/** The line of the stack that wrote to the console. The first two are the message and the function above. */
function findWriter(stack = ''): string | undefined {
  const frames = stack.split('\n').slice(2)
  return frames.find(frame => !/ printError | \(?node:/.test(frame)) ?? frames[0]
}
