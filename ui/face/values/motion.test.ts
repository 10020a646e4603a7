/*
 * Checks the movement of hands and of animations. The first half follows a hand from its source
 * value through the angle to the start and easing of its turn. The second half covers how a
 * playback reacts to a changed situation and how a picture sequence advances from one position to
 * the next.
 */
import { expect, test } from 'vitest'
import { newDataSources } from '../../data/dataSources'
import { createNewAnalogHandsElement } from '../../model/creation/elementMakers'
import { getHandAngle, getHandTiming, getTick, getTurnStart } from './hands'
import { followSituation, getNextPosition, type Playback, type Situation, START_POSITION } from './playback'

const file = { path: '', fileName: '', size: { w: 9, h: 9 }, isAod: false, layerNaming: 'File' } as const
/**
 * Changes replace whole properties in a new object, so a row must give each one as an object with
 * a `value`.
 */
const getRotation = (changes = {}) => {
  const rotation = createNewAnalogHandsElement({ ...file, type: 'analogHandSec' }).categories.rotation?.properties
  return Object.assign({}, rotation as NonNullable<typeof rotation>, changes)
}

// One tick is 6 degrees. From 59 to 0 the hand would turn back from 354, so it starts at -6 and
// goes 6 degrees forward. Counterclockwise, 10 lies at -60, and the same place 300 lets the hand
// fall to 0. A range of 0 gives no movement at all.
test.each([
  [{}, 59, 0, -6],
  [{ direction: { value: 'CCW' } }, 10, 0, 300],
  [{ endValue: { value: 0 } }, 10, 0, 0],
])('a hand with %j goes forward from %d to %d', (changes, from, to, start) => {
  const rotation = getRotation(changes)
  expect(getTurnStart(rotation, getHandAngle(rotation, from), getHandAngle(rotation, to))).toBeCloseTo(start)
})

test('a hand follows its source, and a sweeping one is a tick ahead', () => {
  const moment = newDataSources({ SEC: 70, MIN_SEC: 8.5 })
  // The 70 is clamped to the end value 60, which is a full turn.
  expect(getHandAngle(getRotation(), getTick(getRotation(), moment))).toBe(360)
  expect(getTick(getRotation({ syncWith: { value: 'MIN' } }), moment)).toBe(8.5)
  // A jump that was chosen for several hands at once counts for those that know it.
  expect(getTick(getRotation({ syncWith: { value: 'MIN' }, movement: { value: 'jumpHour' } }), moment)).toBe(8.5)
  const sweeping = getRotation({ movement: { value: 'sweep' } })
  // The tick ahead makes this (10 + 1) * 6 degrees.
  expect(getHandAngle(sweeping, 10, true)).toBe(66)
  // On the canvas the hand stands still, also while the time plays.
  expect(getHandAngle(sweeping, getTick(sweeping, undefined), true)).toBe(0)
})

// The first and third numbers must lie from 0 to 1, so 1.2 falls back to linear, while 1.6 in
// second place is accepted. Spaces and commas both separate, and 1.0 is written as 1.
test.each([
  ['0.67 1 1.0 1.0', 'cubic-bezier(0.67, 1, 1, 1)'],
  ['0.2,1.6 0.4,1', 'cubic-bezier(0.2, 1.6, 0.4, 1)'],
  ['1.2 1 1 1', 'linear'],
  ['fast', 'linear'],
])('a hand under the tension "%s" moves by %s', (value, easing) => {
  const rotation = getRotation({ movement: { value: 'tension' }, tensionFunction: { value } })
  expect(getHandTiming(rotation)?.easing).toBe(easing)
})

/**
 * The rows start from this situation and change only what they name. With it unchanged, a paused
 * animation goes back to ready; without `rewind`, or with `play` set to visible, it goes on
 * playing.
 */
const running: Situation = { play: 'perMinute', rewind: true, isRunning: true, isAlwaysOn: false }
test.each<[from: Playback, change: Partial<Situation>, to: Playback]>([
  ['playing', { isRunning: false }, 'ready'],
  ['stopped', {}, 'ready'],
  ['stopped', { play: 'visible' }, 'playing'],
  ['playing', { isAlwaysOn: true }, 'paused'],
  ['stopped', { isAlwaysOn: true, play: 'visible' }, 'stopped'],
  ['paused', {}, 'ready'],
  ['paused', { rewind: false }, 'playing'],
  ['paused', { play: 'visible' }, 'playing'],
])('an animation that is %s with %j is then %s', (from, change, to) =>
  expect(followSituation(from, { ...running, ...change })).toBe(to),
)

test('a sequence of two pictures runs twice, with a pause in between', () => {
  const steps = [START_POSITION]
  // Five advances after the start give six positions. The pause also follows the last round, and
  // only that final pause carries `hasEnded`.
  for (let count = 0; count < 5; count++) {
    steps.push(getNextPosition(steps.at(-1) ?? START_POSITION, { frameCount: 2, loopCount: 2, hasPause: true }))
  }
  expect(steps.map(({ frame, isWaiting }) => (isWaiting ? 'pause' : frame))).toEqual([0, 1, 'pause', 0, 1, 'pause'])
  expect(steps.map(step => 'hasEnded' in step && step.hasEnded)).toEqual([false, false, false, false, false, true])
})
