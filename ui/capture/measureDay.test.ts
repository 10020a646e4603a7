import { expect, test } from 'vitest'
import { measureDay } from './measureDay'

/** A face of one pixel, as bright as the function tells. */
async function measure(getLight: (second: number) => number, interval?: number) {
  const progress: number[] = []
  const day = await measureDay({
    interval,
    size: 1,
    measure: async second => ({ opr: getLight(second), burnInRuns: Uint16Array.of(765, 1) }),
    onProgress: percent => progress.push(percent),
    signal: new AbortController().signal,
  })
  return { ...day, burnInMap: day?.burnInMap[0], progress: progress.length }
}
const SIX = 6 * 3600

test.each([
  ['a dark day', () => 0, undefined, { value: 0, checkCount: 160, minValue: 0, maxValue: 0, secondAtMax: 0 }],
  ['just what may be', () => 15, undefined, { value: 15, checkCount: 160, minValue: 15, maxValue: 15, secondAtMax: 0 }],
  [
    'too much from six on',
    (second: number) => (second >= SIX ? 15.1 : 4),
    undefined,
    { value: 15.1, checkCount: 41, minValue: 4, maxValue: 15.1, secondAtMax: SIX },
  ],
  [
    'few steps',
    (second: number) => (second === 27 * 3060 ? 2 : 1),
    3060,
    { value: 1.0357, checkCount: 28, minValue: 1, maxValue: 2, secondAtMax: 27 * 3060 },
  ],
])('the light of %s', async (_name, getLight, interval, { value, checkCount, ...maxOPRInfo }) => {
  const expected = { value, checkCount, maxOPRInfo, burnInMap: checkCount, progress: checkCount - 1 }
  expect(await measure(getLight, interval)).toEqual(expected)
})

test('a measurement that fails ends the day, and what comes after a cancel counts no more', async () => {
  const abort = new AbortController()
  const options = { size: 1, onProgress: () => {}, signal: abort.signal }
  await expect(measureDay({ ...options, measure: async () => undefined })).rejects.toThrow('no picture at second 0')
  const measure = async () => {
    abort.abort()
    return undefined
  }
  expect(await measureDay({ ...options, measure })).toBeUndefined()
})
