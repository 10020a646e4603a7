import { expect, test } from 'vitest'
import { getFilteredOptions, getSearchText, insertOption, isBracketOpened } from './tagSearch'

test.each([
  ['[SEC] + [MI', '[MI', '[MIN]', '[SEC] + [MIN]'],
  ['[SEC] + ro', 'ro', 'round()', '[SEC] + round()'],
  ['[SEC]', '', ' + 1', '[SEC] + 1'],
  ['', '', '[SEC]', '[SEC]'],
])('at the end of "%s" it searches for "%s"', (text, search, option, next) => {
  expect(getSearchText(text, text.length)).toBe(search)
  expect(insertOption(text, text.length, option, search !== '')).toEqual({ text: next, caret: next.length })
})

test('an option goes to the caret, and nowhere once the text would be too long', () => {
  expect(insertOption('1 + 2', 2, '[SEC]', false)).toEqual({ text: '1 [SEC]+ 2', caret: 7 })
  expect(insertOption('a'.repeat(9996), 0, '[SEC]', false)).toBeUndefined()
  expect(isBracketOpened('][')).toBe(false)
})

test('tags are found without their underlines; functions always follow', () => {
  const [first, ...others] = getFilteredOptions('watch', 'number', '[battp')
  expect(first).toBe('[BATT_PER]')
  expect(others.slice(-1)).toEqual(['pow()'])
  expect(getFilteredOptions('mobile', 'text', '')).not.toContain('forecastDays()')
})
