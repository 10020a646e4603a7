/*
 * Runs the logging set-up against a silenced console and checks both outputs: the formatted line
 * for the file and the untouched values for the console.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { printError } from './errors'
import { initLogging } from './initLogging'
import { log } from './log'

const original = { ...console }
const { stackTraceLimit } = Error
// `log` is the console object itself, so the set-up replaces its methods for everyone.
afterEach(() => {
  Object.assign(console, original)
  Error.stackTraceLimit = stackTraceLimit
})

test('errors reach the log file with the place that they come from', () => {
  // The spy must come before `initLogging`, which keeps the method it finds as its printer.
  const print = vi.spyOn(console, 'error').mockImplementation(() => {})
  const lines: string[] = []
  initLogging({ label: 'main', version: '1.8.10' }, line => lines.push(line))
  function saveEverything() {
    printError('no disk')
    log.error('%s of %d%%', 'half', 50, { a: 1 }, 'more')
  }
  saveEverything()
  console.info('not in a released build')
  expect(lines).toEqual([
    expect.stringMatching(/\[saveEverything\(initLogging\.test\.ts:\d+\)\] Error: no disk$/),
    expect.stringMatching(
      /^\[OLZ-1\.8\.10\]\[main\]\[.*\d\d:\d\d:\d\d.*\] \[saveEverything\(initLogging\.test\.ts:\d+\)\] half of 50% \{"a":1\} more$/,
    ),
  ])
  expect(print).toHaveBeenLastCalledWith('%s of %d%%', 'half', 50, { a: 1 }, 'more')
})
