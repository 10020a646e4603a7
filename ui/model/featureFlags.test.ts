/*
 * Checks which switches are on for a stored text and a page address, and whether the defaults
 * replace that text. The stubbed window must be in place before the import, since the module reads
 * both while it loads.
 */
import { afterEach, expect, test, vi } from 'vitest'

afterEach(() => vi.unstubAllGlobals())

/** Loads the module anew, because the switches are decided once for each start. */
async function startPage(storedText: string | null, search = '') {
  let text = storedText
  const localStorage = {
    getItem: () => text,
    setItem: (_key: string, value: string) => {
      text = value
    },
  }
  vi.stubGlobal('window', { localStorage, location: { search } })
  vi.resetModules()
  const { featureFlags, featureListWithDefaultValue } = await import('./featureFlags')
  // Comparing with true leaves out RUNE_VERSION, which is a number. The names keep the order of
  // the defaults table.
  const switchedOn = Object.entries(featureFlags).flatMap(([name, value]) => (value === true ? [name] : []))
  return { switchedOn, featureFlags, isReplaced: text === JSON.stringify(featureListWithDefaultValue) }
}

const defaults = ['COLOR_ADJUSTMENT', 'RUN_ON_DEVICE_OPR_CHECK', 'LIMIT_COMPLICATION_NUMBER']
const current = '{"RUNE_VERSION":1.1,"DRAW_ARC":true,"SECOND_PARTY":true}'

// An outdated record is dropped whole, so its SNAP_TO_GRID is lost. In the last case
// LETTER_SPACING stays off although the address asks for it, because the build fixes it.
test.each([
  ['nothing stored', null, '', defaults, true],
  ['an older table', '{"RUNE_VERSION":1,"SNAP_TO_GRID":true}', '', defaults, true],
  ['no table version', '{"SNAP_TO_GRID":true}', '', defaults, true],
  ['a text that is no JSON', '{oops', '', defaults, true],
  ['JSON that is no record', '[1]', '', defaults, true],
  ['a current record, though a fixed switch stays off', current, '', ['DRAW_ARC'], false],
  ['the address on top of it', current, '?ff=TEXT_EFFECT,LETTER_SPACING', ['TEXT_EFFECT', 'DRAW_ARC'], false],
])('switches with %s', async (_case, stored, search, switchedOn, isReplaced) => {
  expect(await startPage(stored, search)).toMatchObject({ switchedOn, isReplaced, featureFlags: { RUNE_VERSION: 1.1 } })
})
