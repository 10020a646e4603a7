import { expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import { getProperty } from '../../model/elements/elementProperties'
import { DigitalClockElementTime, DigitalClockElementWithFormatHM } from '../../model/templates/digitalClockTemplates'
import {
  AnalogClockElement,
  AnalogHandElementCustom,
  AnalogHandElementHour,
  ColonElement,
  DateElement,
  DigitalClockGroupElementVariable,
  IcuDateElement,
  TextElement,
} from '../../model/templates/elementTemplates'
import { make } from '../../model/testScene'
import { dispatchUndoable } from '../dispatchUndoable'
import { undo } from '../history'
import { getFaceElement, openTestFace, type TestStore } from '../testStore'
import {
  setCurrentAnalogClockTimezone,
  setCurrentElementsBlinkEffectProperty,
  setCurrentElementsDigitalClockProperty,
  setCurrentElementsIcuFormatProperty,
  setCurrentElementsTimeSourceProperty,
} from './clocks'
import { setCurrentElementsTextProperty, setTextEffectAlphaProperty, setTextEffectProperty } from './texts'

const getText = (store: TestStore, id: string) => getFaceElement(store, id).categories.text?.properties.text.value
const withChildren = (id: string, template: Element, child: Element[]) => make(id, template, undefined, { child })

test('a text and its expression are written and undone together', () => {
  const store = openTestFace([make('text', TextElement)], ['text'])
  const before = getFaceElement(store, 'text')
  const text = { category: 'text', propName: 'text', propValue: '[HOUR_1_12_Z]:[MIN_Z]' } as const
  dispatchUndoable(store.dispatch, setCurrentElementsTextProperty(text))
  const expression = [{ value: '[HOUR_1_12_Z]' }, { value: ':' }, { value: '[MIN_Z]' }]
  expect(getProperty(getFaceElement(store, 'text'), 'text', 'text')).toMatchObject({
    value: text.propValue,
    expression,
  })
  store.dispatch(undo())
  expect(getFaceElement(store, 'text')).toBe(before)
})

test('dates with a pattern say what it and their moment ask for, others keep their text', () => {
  const store = openTestFace([make('icu', IcuDateElement), make('date', DateElement)], ['icu', 'date'])
  const text = getText(store, 'date')
  store.dispatch(setCurrentElementsIcuFormatProperty({ category: 'date', propName: 'icuFormat', propValue: 'EEE' }))
  expect([getText(store, 'icu'), getText(store, 'date')]).toEqual(['(icuText("EEE"))', text])
  const propValue = { type: 'hours', hoursOffset: 3 } as const
  store.dispatch(setCurrentElementsTimeSourceProperty({ category: 'date', propName: 'timeSource', propValue }))
  expect([getText(store, 'icu'), getText(store, 'date')]).toEqual(['(icuText("EEE", [UTC_TS]+3*3600000))', text])
})

test('a group of clocks hands its format on to all clocks in it', () => {
  const clocks = [make('hm', DigitalClockElementWithFormatHM), make('custom', DigitalClockElementTime)]
  const store = openTestFace([withChildren('group', DigitalClockGroupElementVariable, clocks)], ['group'])
  const custom = getText(store, 'custom')
  const hourFormat = { category: 'digitalClockType', propName: 'hourFormat', propValue: '24' } as const
  store.dispatch(setCurrentElementsDigitalClockProperty(hourFormat))
  expect([getText(store, 'hm'), getText(store, 'custom')]).toEqual(['[HOUR_0_23_Z]:[MIN_Z]', custom])
  for (const id of ['group', 'hm', 'custom']) {
    expect(getProperty(getFaceElement(store, id), 'digitalClockType', 'hourFormat')?.value).toBe('24')
  }
})

test('a colon blinks by the expression of its colour', () => {
  const store = openTestFace([make('colon', ColonElement), make('image')], ['colon', 'image'])
  const getColor = (id: string) => getFaceElement(store, id).categories.color?.properties.color
  const blink = (propValue: boolean) =>
    store.dispatch(setCurrentElementsBlinkEffectProperty({ category: 'colon', propName: 'blinkEffect', propValue }))
  blink(true)
  expect(getProperty(getFaceElement(store, 'colon'), 'colon', 'blinkEffect')?.value).toBe(true)
  expect(getColor('colon')?.expression).toBe('[MSEC] < 500? 0 : -100')
  expect(getColor('image')).not.toHaveProperty('expression')
  blink(false)
  expect(getColor('colon')).not.toHaveProperty('expression')
})

test('a time zone is that of a whole clock or of a hand on its own', () => {
  const clock = withChildren('clock', AnalogClockElement, [make('hour', AnalogHandElementHour)])
  const hands = [make('custom', AnalogHandElementCustom), make('other', AnalogHandElementCustom)]
  const store = openTestFace([clock, ...hands], ['clock', 'custom'])
  store.dispatch(setCurrentAnalogClockTimezone({ timeZone: 'Asia/Seoul' }))
  const zones = ['clock', 'hour', 'custom', 'other'].map(
    id => getFaceElement(store, id).categories.rotation?.properties.timezone.value,
  )
  expect(zones).toEqual(['Asia/Seoul', 'Asia/Seoul', 'Asia/Seoul', 'device'])
})

test('one field of a text effect changes at a time', () => {
  const store = openTestFace([make('text', TextElement)])
  const effect = { id: 'text', category: 'textAppearance', propName: 'effect' } as const
  const color = { r: 1, g: 2, b: 3, a: 4 }
  store.dispatch(setTextEffectProperty({ ...effect, type: 'color', propValue: color }))
  store.dispatch(setTextEffectAlphaProperty({ ...effect, type: 'color', propValue: 99 }))
  expect(getProperty(getFaceElement(store, 'text'), 'textAppearance', 'effect')?.value).toEqual({
    type: 'none',
    color: { ...color, a: 99 },
  })
})
