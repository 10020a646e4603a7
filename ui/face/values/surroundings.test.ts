/*
 * Checks which elements a surface shows, given their own visibility, that of the containers around
 * them and the surface's choice, and how deeply groups may be nested.
 */
import { expect, test } from 'vitest'
import { make } from '../../model/testScene'
import { getContainerValues, getInnerSurroundings, isElementShown, NOTHING_AROUND } from './surroundings'

const inNormal = { visible: true, visibleOnAOD: false }
const inAlwaysOn = { visible: false, visibleOnAOD: true }

// In the fifth row each mode is blocked once, by the element or by its container, so even a style
// picture, which accepts either mode, shows nothing.
test.each([
  ['in its own mode', inNormal, {}, { isAlwaysOn: false }, true],
  ['in the other mode', inNormal, {}, { isAlwaysOn: true }, false],
  ['in a container of the other mode', inNormal, inAlwaysOn, { isAlwaysOn: false }, false],
  ['in the picture of a style', inAlwaysOn, {}, { isAlwaysOn: false, styleIndex: 0 }, true],
  ['in the picture of a style, within a container of the other mode', inAlwaysOn, inNormal, { styleIndex: 0 }, false],
  ['among others that were chosen', inNormal, {}, { elementIds: ['b'] }, false],
])('whether an element is shown %s', (_name, element, around, surface, isShown) => {
  const shown = isElementShown(
    { ...make('a'), ...element },
    { ...NOTHING_AROUND, ...around },
    { isAlwaysOn: false, ...surface },
  )
  expect(shown).toBe(isShown)
})

test('of hundreds of groups in each other the innermost fail alone, before they can end the window', () => {
  const group = getContainerValues(make('group'))
  // Each round hands its result to the next as the surroundings, so the depth grows by one per
  // group: the 301st call finds a depth of 300 and throws.
  const enter = (count: number) =>
    Array.from({ length: count }).reduce(
      (around: typeof NOTHING_AROUND) => getInnerSurroundings(around, group, around.color),
      NOTHING_AROUND,
    )
  expect(enter(300).depth).toBe(300)
  expect(() => enter(301)).toThrow('300 groups')
})
