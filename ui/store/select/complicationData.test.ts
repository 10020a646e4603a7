/*
 * Checks what a part of a complication slot shows in previews and on the canvas. The helper opens
 * a face with one slot and one part, and returns the state, the part and a moment with fixed
 * readings. The tests pass these to the selectors, so that neither the clock nor a real battery
 * affects the results.
 */
import { expect, test } from 'vitest'
import type { ComplicationField } from '../../../share/types/category'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { getOwn } from '../../../share/util/objects'
import { complicationPictures } from '../../data/complicationPictures'
import { DEFAULT_TIMEOPTION } from '../../data/dataSources'
import { getTotalTimeInfo } from '../../data/time/totalTimeInfo'
import { make, makeSlot } from '../../model/testScene'
import { getFaceElement, openTestFace } from '../testStore'
import { getComplicationData, getComplicationRange, getFormattedPredefinedData } from './complicationData'
import { getDataSources } from './watchData'

/** Opens a slot whose one part shows the field, on a watch with 57 % left in its battery. */
function open(provider: string, type: ComplicationType, field: ComplicationField, time = '10:08:32') {
  const part = make('part', undefined, [0, 0, 10, 10], { complicationField: field })
  const preview = { selectedComplicationType: type, defaultProvider: provider, isFixed: false }
  const properties = Object.fromEntries(Object.entries(preview).map(([name, value]) => [name, { value }]))
  const slot = makeSlot('slot', [0, 0, 80, 80])
  slot.child?.push(part)
  // Only longText gets a layout. A substitute for a missing field is looked up by the layout's
  // name, so the battery row with smallImage depends on this entry.
  slot.complicationTypes = { longText: { activated: true, currentLayout: 'longTextImage', layouts: {} } }
  Object.assign(slot.categories, { complicationSlotPreview: { type: 'complicationSlotPreview', properties } })
  const store = openTestFace([slot])
  const state = store.getState()
  // Later spreads win: the fixed time replaces the store's, and the two readings replace whatever
  // came before. The date has no zone and is read as local time, so 10:08 is 10:08 on any machine.
  const moment = {
    ...getDataSources(state),
    ...getTotalTimeInfo(new Date(`2026-03-04T${time}`), DEFAULT_TIMEOPTION),
    BATT_PER: 57,
    SC_PER: 40,
  }
  return { state, part: getFaceElement(store, 'part'), moment }
}

test.each<[provider: string, type: ComplicationType, field: ComplicationField, time: string, shown: string]>([
  ['WATCH_BATTERY', 'shortText', 'shortText', '10:08:32', '57%'],
  ['WATCH_BATTERY', 'longText', 'longText', '10:08:32', 'Battery: 57%'],
  ['WATCH_BATTERY', 'longText', 'smallImage', '10:08:32', 'battery'], // for want of an image
  ['STEP_COUNT', 'shortText', 'shortTitle', '10:08:32', 'Steps'],
  ['SUNRISE_SUNSET', 'shortText', 'shortText', '07:53:00', '07:53'],
  ['SUNRISE_SUNSET', 'shortText', 'shortText', '12:00:00', '18:49'],
  ['SUNRISE_SUNSET', 'shortText', 'icon', '18:50:00', 'sunrise'],
  ['DATE', 'goalProgress', 'shortText', '10:08:32', ''], // no provider sends it
])('a preview of %s as %s shows in the field %s at %s: %s', (provider, type, field, time, shown) => {
  const { state, part, moment } = open(provider, type, field, time)
  // Where the expected word names a picture, the picture's data is compared; any other word is
  // compared as it stands.
  expect(getComplicationData(state, part, { moment })).toEqual({ data: getOwn(complicationPictures, shown) ?? shown })
})

test('a preview names the month in the language that was chosen a moment ago', () => {
  const { state, part, moment } = open('DATE', 'shortText', 'shortTitle')
  // Only the moment says Korean; the state keeps its language. The month, March by the helper's
  // date, must therefore be worked out from LANG_LOC and not taken from a name made earlier.
  expect(getComplicationData(state, part, { moment: { ...moment, LANG_LOC: 'ko_KR' } })).toEqual({ data: '3월' })
})

test('the canvas shows dummy data until the designer types something over it', () => {
  const { state, part } = open('WATCH_BATTERY', 'shortText', 'shortText')
  expect(getComplicationData(state, part, { isEditing: true, isDummy: true })).toEqual({ data: 'Text' })
  const text = {
    type: 'text',
    isExpanded: true,
    enabled: true,
    visibility: true,
    properties: { text: { value: 'Mine' } },
  }
  // The typed copy never enters the store. Its text is read from the element that is passed in,
  // and wins although dummy data is asked for.
  const typed = { ...part, categories: { ...part.categories, text } } as typeof part
  expect(getComplicationData(state, typed, { isEditing: true, isDummy: true })).toEqual({ data: 'Mine' })
})

test('a bar follows what the provider sends, but for the canvas', () => {
  const { state, part, moment } = open('STEP_COUNT', 'rangedValue', 'rangedValue')
  // 40 is the moment's SC_PER, out of a maximum of 100.
  expect(getComplicationRange(state, part, 'value', { moment })).toEqual({ data: 40 })
  expect(getComplicationRange(state, part, 'max', { moment })).toEqual({ data: 100 })
  // Undefined tells the caller to use the bar's own range. The empty object below differs: the
  // part does show a field, but its provider has no number for it.
  expect(getComplicationRange(state, part, 'value', { moment, isEditing: true })).toBeUndefined()
  const empty = open('EMPTY', 'rangedValue', 'rangedValue')
  expect(getComplicationRange(empty.state, empty.part, 'value')).toEqual({})
})

test('an argument stands in the text as it is', () => {
  // The first argument gives "$& of %1$s", the second "$& of 2". Were "$&" taken as a replacement
  // pattern, it would put "%1$s" back, and the 2 would land in the first place.
  expect([getFormattedPredefinedData(undefined, '1'), getFormattedPredefinedData('%1$s of %1$s', '$&', '2')]).toEqual([
    '',
    '$& of 2',
  ])
})
