import { expect, test } from 'vitest'
import { getTimeExpression } from './timeExpressions'

test('the texts of a clock follow its hour format, its leading zero and the wish for seconds', () => {
  const synced = getTimeExpression('SYNC_TO_DEVICE', true)
  expect(synced.hms).toBe('([IS_24H]?[HOUR_0_23_Z]:[HOUR_1_12_Z]):[MIN_Z]:[SEC_Z]')
  expect(synced.hh_10).toBe('(floor(([IS_24H]?[HOUR_0_23]:[HOUR_1_12])/10))')

  const plain = getTimeExpression('12', false, true)
  expect(plain.hms).toBe('[HOUR_1_12]:[MIN_Z]')
  expect(plain.hh_10).toBe("(([HOUR_1_12]>=10)?(floor([HOUR_1_12]/10)):'')")
  expect(plain.hh_1).toBe('([HOUR_1_12] % 10)')
  expect([plain.m, plain.s]).toEqual(['[MIN]', '[SEC]'])
})
