/*
 * Turns a measured value and its limit into one aligned line of the table and decides whether the
 * limit is missed. `resolve` brings the forms of a limit down to one: a share of the times, and
 * the most that this share may take. A limit relative to other times is worked out from their
 * median. The header passes through the same layout as the rows, which keeps the columns in line.
 */
import { getPercentile, type Limit, type Value } from './measure'

/**
 * Made while the module loads, which works because `formatCells` is a function declaration and
 * exists by then. A constant further down, such as `format`, could not be used here.
 */
export const HEADER = formatCells('milliseconds', ['median', '95 %', 'longest', 'limit'])

/** One line of the table, and whether its limit is missed. */
export function describeFigure(name: string, value: Value, limit?: Limit): { row: string; isMissed: boolean } {
  if (typeof value === 'string') {
    return { row: `  ${name}: ${value}`, isMissed: false }
  }
  const times = typeof value === 'number' ? [value] : value
  // A single time gives one cell, since its median and its longest would be the same.
  const cells = (times.length > 1 ? [0.5, 0.95, 1] : [1]).map(share => format(getPercentile(times, share)))
  // Without a limit this resolves 0, but the result is not used: `isMissed` is false and the words
  // stay empty.
  const { share, most, reason } = resolve(limit)
  // A value that is not a number misses the limit, too.
  const isMissed = limit !== undefined && !(getPercentile(times, share) <= most)
  const words = limit === undefined ? '' : `${format(most)}${reason}${isMissed ? '  MISSED' : ''}`
  // Blank cells fill the row up to three, so the limit stays in the fourth column even when there
  // is just one time.
  return { row: formatCells(`${isMissed ? '✗' : ' '} ${name}`, [...cells, '', ''].slice(0, 3).concat(words)), isMissed }
}

function resolve(limit: Limit = 0): { share: number; most: number; reason: string } {
  if (typeof limit === 'number') {
    return { share: 0.5, most: limit, reason: '' }
  }
  if ('high' in limit) {
    return { share: 0.95, most: limit.high, reason: ' for 95 %' }
  }
  if ('longest' in limit) {
    return { share: 1, most: limit.longest, reason: ' for the longest' }
  }
  // With a median of 40, `times: 1.2` allows 48 and reads "(1.2 times 40)", while `more: 20`
  // allows 60 and reads "(20 above 40)".
  const [other, amount] = 'of' in limit ? [limit.of, limit.times] : [limit.than, limit.more]
  const median = getPercentile(other, 0.5)
  return 'of' in limit
    ? { share: 0.5, most: median * amount, reason: ` (${amount} times ${format(median)})` }
    : { share: 0.5, most: median + amount, reason: ` (${amount} above ${format(median)})` }
}

/**
 * From 100 on there are no decimals; below that, three significant digits: 12.345 becomes 12.3.
 * The way through `Number` drops zeros at the end, so 0.5 stays 0.5 and does not become 0.500.
 */
const format = (value: number) => (value >= 100 ? value.toFixed(0) : String(Number(value.toPrecision(3))))

function formatCells(name: string, [median = '', high = '', longest = '', limit = '']: readonly string[]): string {
  return `${name.padEnd(64)}${median.padStart(8)}${high.padStart(8)}${longest.padStart(9)}   ${limit}`.trimEnd()
}
