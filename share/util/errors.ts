import { log } from './log'

/** The text of a failure, for logs and messages. */
export function getError(error: unknown): string {
  if (!(error instanceof Error)) {
    return `Error: ${String(error)}`
  }
  return `Error: ${error.name}. ${error.message} ${error.stack ?? ''}`
}

/** The text of a failure for messages to the designer. */
export function getErrorMessage(error: unknown): string {
  return error instanceof Error ? error.message : String(error)
}

/** The code of a failed file operation, such as "EACCES". */
export function getErrorCode(error: unknown): string {
  return error instanceof Error ? (error.message.split(':')[0] ?? '') : String(error)
}

export function printError(error: unknown, printer: (text: string) => void = log.error): void {
  printer(getError(error))
}
