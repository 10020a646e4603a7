import { expect, test } from 'vitest'
import { getSpinnerStep, limitNumber, readNumber, takeStep } from './numberRules'

const rules = (min: number, max: number, decimalPoint: number, step = 1) => ({ min, max, decimalPoint, step })

test.each([
  ['12.345', rules(0, 360, 1), 12.3],
  ['-12.25', rules(-90, 90, 1), -12.3],
  ['500', rules(0, 360, 0), 360],
  ['', rules(5, 10, 0), 5],
  ['7', rules(10, 5, 0), 5],
  ['12,5', rules(0, 360, 1), 12.5],
  ['−١٢٫٥', rules(-90, 90, 1), -12.5],
  ['１２．５', rules(0, 360, 1), 12.5],
  ['๙०', rules(0, 360, 1), 90],
  ['1,234,5', rules(0, 10, 0), undefined],
  ['10,000', rules(0, 50_000, 0), undefined],
  ['abc', rules(0, 10, 0), undefined],
  ['1e999', rules(0, 10, 0), undefined],
])('"%s" within %o is %s', (typed, limits, value) => expect(limitNumber(readNumber(typed), limits)).toBe(value))

test.each([
  [50, 1, rules(0, 100, 1), 51],
  [99.5, 1, rules(0, 100, 1), 99.6],
  [0.01, -1, rules(0, 0.05, 2), 0],
  // The last step, although 0.2 and 0.1 are more than 0.3.
  [0.2, 1, rules(0, 0.3, 1), 0.3],
  [100, 1, rules(0, 100, 0), undefined],
  [0, -1, rules(0, 100, 0), 0],
] as const)('the spinner takes %d by %d within %o to %s', (value, direction, limits, next) =>
  expect(takeStep(value, direction, getSpinnerStep(value, direction, limits), limits)).toBe(next),
)
