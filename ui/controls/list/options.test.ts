/*
 * Checks the list's pure functions without drawing anything: listRows flattens the entries, and
 * its rows go on to readChoice or findByStart.
 */
import { expect, test } from 'vitest'
import { continueSearch, type Entry, findByStart, listRows, NO_SEARCH, readChoice } from './options'

const option = (label: string, value: string | number = label.toLowerCase()) => ({ label, value })
const kinds = [option('Analog'), option('Digital'), option('One', 1)]
const sorts = [
  { label: 'Key', options: [option('Last opened'), option('Name')] },
  { label: 'Order', options: [option('Ascending'), option('Descending')] },
]
/**
 * The field's text comes first, then the labels of the checked rows, so ['One', 'One'] means one
 * checked row.
 */
const read = (entries: Entry<string | number>[], values: (string | number)[]) => {
  const rows = listRows(entries)
  const { text, isChecked } = readChoice(entries, rows, values)
  return [text, ...rows.filter(isChecked).map(row => row.option.label)]
}

// A lone value without an option reads '-', but two such values read 'Mixed', even when equal.
// With no entries at all, every entry counts as a group, hence the empty text.
test.each([
  ['nothing', kinds, [], ['-']],
  ['a value without an option', kinds, ['1'], ['-']],
  ['several of these', kinds, ['1', '1'], ['Mixed']],
  ['equal values', kinds, [1, 1], ['One', 'One']],
  ['different values', kinds, ['analog', 'digital'], ['Mixed']],
  ['different values in a group below other entries', [option('Add'), ...sorts], ['name', 'last opened'], ['Mixed']],
  ['a choice for each group', sorts, ['name', 'descending'], ['Name', 'Name', 'Descending']],
  ['a choice for groups that have none', [], ['a', 'b'], ['']],
])('%s', (_name, entries, values, shown) => expect(read(entries, values)).toEqual(shown))

test('a row knows its place in its own list, and groups are parted from what stands before them', () => {
  const rows = listRows([option('Add Font'), ...sorts])
  expect(rows.map(({ index, groupIndex, hasDivider }) => [index, groupIndex, hasDivider])).toEqual([
    [0, undefined, false],
    [0, 1, true],
    [1, 1, false],
    [0, 2, true],
    [1, 2, false],
  ])
  // The result is a place among all rows: 'Ascending' is 3 here, though its index in its group is
  // 0.
  expect([findByStart(rows, 'As'), findByStart(rows, 'x')]).toEqual([3, -1])
})

test('letters search together, and after a second without one the search begins anew', () => {
  // 999 ms after 'a' the 's' still joins it; 'd' comes exactly 1000 ms later, which is no longer
  // below the limit.
  const second = continueSearch(continueSearch(NO_SEARCH, 'a', 5000), 's', 5999)
  expect([second.text, continueSearch(second, 'd', 6999).text]).toEqual(['as', 'd'])
})
