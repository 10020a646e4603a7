import { type SpawnOptionsWithoutStdio, spawn } from 'node:child_process'
import type { Readable } from 'node:stream'
import { createOutputDecoder, type OutputEncoding } from './toolOutput'

type OutputHandlers = {
  /** Called with whatever piece of output came at once, which need not be a line. */
  stdOutDataHandler?: (text: string) => void
  stdErrorDataHandler?: (text: string) => void
}
/** An abort of `signal` ends the program. */
export type ProcessOptions = SpawnOptionsWithoutStdio & { signal?: AbortSignal }
type RunResult = { stdout: string; stderr: string }

/** After this many milliseconds a program that was asked to end is ended. */
const END_TIMEOUT = 2000

/**
 * Runs a program without a shell. Completes when it exits with 0; fails with a text when it exits otherwise, and with
 * the error when it can't be started. Either way the program has ended by then.
 */
export function spawnProcess(
  path: string,
  args: readonly string[],
  { stdOutDataHandler, stdErrorDataHandler }: OutputHandlers = {},
  { signal, ...options }: ProcessOptions = {},
  encoding: OutputEncoding = 'utf8',
): Promise<RunResult> {
  console.debug(path)
  const label = makeLabel(path, args)
  return new Promise((resolve, reject) => {
    const child = spawn(path, args, options)
    const result = { stdout: '', stderr: '' }
    let startError: Error | undefined
    readOutput(child.stdout, encoding, text => {
      console.log(text)
      result.stdout += text
      stdOutDataHandler?.(text)
    })
    readOutput(child.stderr, encoding, text => {
      console.error(text)
      result.stderr += text
      stdErrorDataHandler?.(text)
    })

    let endTimer: NodeJS.Timeout | undefined
    const end = () => {
      child.kill()
      endTimer = setTimeout(() => child.kill('SIGKILL'), END_TIMEOUT)
    }
    if (signal?.aborted) {
      end()
    } else {
      signal?.addEventListener('abort', end, { once: true })
    }

    child.on('error', error => {
      // Only the message is logged, because the error itself holds all arguments.
      console.error(`${label} error: ${error.message}`)
      startError = error
    })
    child.on('close', code => {
      signal?.removeEventListener('abort', end)
      clearTimeout(endTimer)
      if (startError) {
        return reject(startError)
      }
      if (code === 0) {
        console.log(`${label} success`)
        return resolve(result)
      }
      console.error(`${label} failed with stderr:${result.stderr}`)
      reject(`${label} failed with code:${code}`)
    })
  })
}

function readOutput(stream: Readable, encoding: OutputEncoding, onText: (text: string) => void): void {
  const decode = createOutputDecoder(encoding)
  const pass = (text: string) => text && onText(text)
  stream.on('data', (chunk: Buffer) => pass(decode(chunk)))
  stream.on('end', () => pass(decode()))
}

const SECRET_OPTIONS = new Set(['-storepass', '-keypass', '--ks-pass', '--key-pass'])

/** The name of a run in the log. It never holds a password or a pairing code. */
export function makeLabel(path: string, args: readonly string[]): string {
  if (path.includes('sign')) {
    return `spawnProcess[${path}]`
  }
  const shown = args.filter((argument, at) => {
    const isPairingCode = args[0] === 'pair' && at === 2
    return !SECRET_OPTIONS.has(args[at - 1] ?? '') && !/^--(ks|key)-pass=pass:/.test(argument) && !isPairingCode
  })
  return `spawnProcess[${[path, ...shown].join(' ')}]`
}
