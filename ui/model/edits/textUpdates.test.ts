import { expect, test } from 'vitest'
import type { Scene } from '../../../share/types/element'
import { DigitalClockElementTime, DigitalClockElementWithFormatHM } from '../templates/digitalClockTemplates'
import { DateElement, IcuDateElement, TextElement } from '../templates/elementTemplates'
import { change, editScene, make, makeTestScene } from '../testScene'
import { getElement } from '../tree/sceneLookup'
import { updateDigitalClockPropertyInfo, updateTextPropertyInfo, updateTimeSourcePropertyInfo } from './textUpdates'

const scene = makeTestScene([
  make('text', TextElement),
  make('part', TextElement, undefined, { complicationField: 'shortText' }),
  make('clock', DigitalClockElementWithFormatHM),
  make('custom clock', DigitalClockElementTime),
  make('icu date', IcuDateElement),
  make('date', DateElement),
])
const getText = (root: Scene, id: string) => getElement(root, id).categories.text?.properties.text

test('a text keeps its expression in step, except in a complication', () => {
  const info = { category: 'text', propName: 'text', propValue: 'Now [MIN]' } as const
  const edited = editScene(scene, draft => {
    updateTextPropertyInfo(draft, { ...info, id: 'text' })
    updateTextPropertyInfo(draft, { ...info, id: 'part' })
  })
  expect(getText(edited, 'text')).toMatchObject({ value: 'Now [MIN]', expression: [{}, { value: '[MIN]' }] })
  expect(getText(edited, 'part')?.value).toBe('Now [MIN]')
  expect(getText(edited, 'part')?.expression).toEqual(getText(scene, 'part')?.expression)
})

test('the text of a clock follows its format, unless the designer wrote it', () => {
  const edited = editScene(scene, draft => {
    for (const id of ['clock', 'custom clock']) {
      updateDigitalClockPropertyInfo(draft, getElement(draft, id), change(id, 'digitalClockType', 'hourFormat', '24'))
    }
  })
  expect(getText(edited, 'clock')?.value).toBe('[HOUR_0_23_Z]:[MIN_Z]')
  expect(getText(edited, 'custom clock')).toEqual(getText(scene, 'custom clock'))
})

test('the text of a date with a pattern follows its moment', () => {
  const edited = editScene(scene, draft => {
    for (const id of ['icu date', 'date']) {
      const info = { id, category: 'date', propName: 'timeSource', propValue: { type: 'days', daysOffset: 2 } } as const
      updateTimeSourcePropertyInfo(draft, getElement(draft, id), info)
    }
  })
  expect(getText(edited, 'icu date')?.value).toBe('(icuText("MMMd", [UTC_TS]+2*86400000))')
  expect(getElement(edited, 'icu date').categories.date?.properties.timeSource?.value.hoursOffset).toBe(1)
  expect(getElement(edited, 'date')).toEqual(getElement(scene, 'date'))
})
