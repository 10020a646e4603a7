/*
 * Checks how expressions are stored on an element and when they count as active, which are
 * separate questions. The elements are cloned from shared templates because an update changes its
 * element in place. Within a test the steps build on one another, so their order matters.
 */
import { expect, test } from 'vitest'
import { deepClone } from '../../../share/util/objects'
import { AnalogHandElementCustom, ColonElement, TextElement } from '../templates/elementTemplates'
import {
  getDigitalClockTextExpression,
  getStoredExpression,
  handleUpdateExpression,
  hasColorExpression,
  hasExpression,
  hasTextExpression,
  updateTextExpression,
} from './expressions'

test('an expression comes and goes with its text', () => {
  const element = { ...deepClone(ColonElement), id: 'colon' }
  const update = { id: element.id, category: 'color', propName: 'color' } as const
  handleUpdateExpression(element, { ...update, value: '[SEC] - 30' })
  expect(hasColorExpression(element)).toBe(true)
  // An unfinished expression changes nothing, so the colour keeps its own opacity.
  handleUpdateExpression(element, { ...update, value: '[SEC] - ' })
  expect(hasColorExpression(element)).toBe(false)
  // Empty text becomes undefined, and the key is then deleted rather than kept without a value.
  handleUpdateExpression(element, { ...update, value: '' })
  expect(element.categories.color?.properties.color).not.toHaveProperty('expression')

  const x = { id: element.id, category: 'placement', propName: 'position', detailPropName: 'x' } as const
  handleUpdateExpression(element, { ...x, value: '' })
  expect(getStoredExpression(element, 'placement', 'position')).toBeUndefined()
  handleUpdateExpression(element, { ...x, value: '[SEC]' })
  expect(getStoredExpression(element, 'placement', 'position')).toEqual({ x: '[SEC]' })
  // Removing the last coordinate leaves an empty record behind, unlike the first removal above,
  // which found no record and stored none.
  handleUpdateExpression(element, { ...x, value: '' })
  expect(getStoredExpression(element, 'placement', 'position')).toEqual({})

  const before = deepClone(element)
  // Neither an inherited name nor a category without such a property may lead to a change, so both
  // updates return early.
  handleUpdateExpression(element, { ...update, propName: 'constructor' as 'color', value: '1' })
  handleUpdateExpression(element, { ...update, category: 'stroke', value: '1' })
  expect(element).toEqual(before)
})

test('a hand whose angle follows an expression no longer turns by itself', () => {
  const hand = { ...deepClone(AnalogHandElementCustom), id: 'hand' }
  const update = { id: hand.id, category: 'rotate', propName: 'rotation' } as const
  const isTurning = (value: string) => {
    handleUpdateExpression(hand, { ...update, value })
    return hand.categories.rotation?.properties.enabled.value
  }
  // The calls run from left to right on the same hand. Empty text leaves the turning on, then
  // [SEC] switches it off.
  expect([isTurning(''), isTurning('[SEC]')]).toEqual([true, false])
})

test('only a text with an evaluated run follows the watch', () => {
  const element = { ...deepClone(TextElement), id: 'text' }
  // Plain text is stored as runs, too, but none has the format 'expression', so the text counts as
  // static.
  updateTextExpression(element, 'Hello (world)')
  expect([hasTextExpression(element), hasExpression(element)]).toEqual([false, false])
  updateTextExpression(element, 'Battery [BATT_PER]')
  expect([hasTextExpression(element), hasExpression(element)]).toEqual([true, true])
})

test('an always-on clock shows no seconds', () => {
  const text = { ...deepClone(TextElement), id: 'clock' }
  const clockType = { properties: { hourFormat: { value: '24' }, leadingZero: { value: true } } }
  const clock = { ...text, timeFormat: 'hms', categories: { ...text.categories, digitalClockType: clockType } } as never
  // For 'hms' in always-on mode the runs are built from the hour format and leading zero, not read
  // from the element's text. The colon before the seconds goes with them.
  const shown = getDigitalClockTextExpression(clock, true)?.map(({ value }) => value)
  expect(shown).toEqual(['[HOUR_0_23_Z]', ':', '[MIN_Z]'])
})
