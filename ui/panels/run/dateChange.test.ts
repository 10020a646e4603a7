import { expect, test } from 'vitest'
import { getDateChange } from './dateChange'

test.each([
  ['2026-1-31', { MON: 2 }, { MON: 2, DAY_1_31: 28 }],
  ['2024-2-29', { YEAR: 2100 }, { YEAR: 2100, DAY_1_31: 28 }],
  ['2024-2-29', { YEAR: 2000 }, { YEAR: 2000 }],
  ['2026-3-30', { MON: 4 }, { MON: 4 }],
])('from %s, %j changes %j', (date, change, expected) => {
  const [YEAR = 0, MON = 0, DAY_1_31 = 0] = date.split('-').map(Number)
  expect(getDateChange({ YEAR, MON, DAY_1_31 }, change)).toEqual(expected)
})
