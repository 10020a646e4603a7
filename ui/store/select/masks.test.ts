import { expect, test } from 'vitest'
import { make, makeGroup, makeSlot } from '../../model/testScene'
import { openTestFace } from '../testStore'
import { makeMask } from '../watchface/grouping'
import { changeCurrentElementsDone } from '../watchface/selection'
import {
  getClippeeIdList,
  getClipper,
  isChildrenSelected,
  isClippeeOfMask,
  isClipperOfMask,
  isClipperOfMaskSelected,
  isMaskValidState,
  isParentMask,
} from './masks'

test('the lowest element of a mask is its shape, the others are clipped', () => {
  const elements = [
    make('shape'),
    make('x'),
    make('y'),
    makeSlot('slot', [0, 0, 90, 90]),
    makeGroup('group', [0, 0, 9, 9], []),
  ]
  const store = openTestFace(elements, ['y', 'shape', 'x'])
  store.dispatch(makeMask())
  const state = store.getState()
  const [mask = ''] = state.watchface.present.selectedElements
  expect(getClipper(state, mask)?.id).toBe('shape')
  expect(getClippeeIdList(state, mask)).toEqual(['x', 'y'])
  expect(getClippeeIdList(state, mask)).toBe(getClippeeIdList(state, mask))
  const ask = (id: string) => [isParentMask, isClipperOfMask, isClippeeOfMask].map(is => is(state, id))
  expect(['shape', 'x', 'slot bound', 'slot text', 'group'].map(ask)).toEqual([
    [true, true, false],
    [true, false, true],
    [true, true, false],
    [true, false, true],
    [false, false, false],
  ])
  expect([mask, 'slot', 'group'].map(id => isMaskValidState(state, id))).toEqual([true, true, false])

  expect(isClipperOfMaskSelected(state)).toBe(false)
  store.dispatch(changeCurrentElementsDone({ elements: ['slot bound'] }))
  expect(isClipperOfMaskSelected(store.getState())).toBe(true)
  expect([mask, 'slot'].map(id => isChildrenSelected(store.getState(), id))).toEqual([false, true])
})
