import { format } from 'node:util'
import { expect, test } from 'vitest'
import { createLogFunctions, type LogSettings } from './logLines'

function collect(settings: Partial<LogSettings>) {
  const printed: string[] = []
  const stored: string[] = []
  const log = createLogFunctions({
    label: 'main',
    isDevDeployment: false,
    format,
    print: (_, line) => printed.push(line),
    store: line => stored.push(line),
    ...settings,
  })
  return { log, printed, stored }
}

test('a line names its writer and carries its values', () => {
  const { log, stored } = collect({ version: '1.8.10' })
  function saveFace() {
    log.error('%s has %d layers', 'Tide', 3, 'and', 'more')
  }
  saveFace()
  expect(stored[0]).toMatch(
    /^\[OLZ-1\.8\.10\]\[main\]\[[^\]]*\d\d:\d\d:\d\d[^\]]*\] \[saveFace\(logLines\.test\.ts:\d+\)\] Tide has 3 layers and more$/,
  )
})

test('outside a development run errors alone are written', () => {
  const released = collect({})
  released.log.info('quiet')
  released.log.error('loud')
  expect([released.printed.length, released.stored.length]).toEqual([1, 1])
  expect(released.printed[0]).toMatch(/ › loud$/)

  const development = collect({ isDevDeployment: true, store: undefined })
  development.log.info('seen')
  expect(development.printed[0]).toContain('] seen')
})
