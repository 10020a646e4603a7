/*
 * Runs the position and size edits against a test store and checks what the elements then hold. An
 * edit turns a value and the state into a list of actions, dispatchAll sends them, and getValues
 * reads one number per selected element back. The ids handed to openTestFace are the selection
 * that the edits work on.
 */
import { expect, test } from 'vitest'
import { updateElementMatrixPropertyValue } from '../../model/geometry/containerBounds'
import { turnBy } from '../../model/geometry/elementPlacement'
import { getAbsolutePoint } from '../../model/geometry/geometry'
import { make, makeGroup } from '../../model/testScene'
import { undo } from '../../store/history'
import { getFaceElement, openTestFace, type TestStore } from '../../store/testStore'
import { changeCurrentElementsDone } from '../../store/watchface/selection'
import { dispatchAll } from '../rows/useEdit'
import type { Edit } from './edit'
import { pivotXEdit, pivotYEdit, xEdit, yEdit } from './position'
import { heightEdit, linkEdit, scaleXEdit, widthEdit } from './size'

const apply = <Value>(store: TestStore, edit: Edit<Value>, value: Value) =>
  dispatchAll(store, state => edit.change(value, state))
const getSizes = (store: TestStore) => {
  const state = store.getState()
  return widthEdit.getValues(state).map((width, index) => [width, heightEdit.getValues(state)[index]])
}

test('a turned element in a turned group gets the coordinate that the canvas shows', () => {
  const element = make('x', undefined, [20, 30, 60, 40])
  // x is turned within the turned group while y fills it unturned, so selecting both later mixes
  // two different placements.
  const group = makeGroup('group', [100, 100, 200, 200], [element, make('y', undefined, [0, 0, 200, 200])])
  turnBy(element, 25)
  turnBy(group, 40)
  updateElementMatrixPropertyValue(group)
  const store = openTestFace([group], ['x'])
  // Read before x changes, because a move along the canvas x alters both local coordinates inside
  // a turned group. The drawn y may differ by less than 0.00005 afterwards.
  const [y = 0] = yEdit.getValues(store.getState())
  apply(store, xEdit, 123)
  expect(xEdit.getValues(store.getState())).toEqual([123])
  expect(getAbsolutePoint(getFaceElement(store, 'x'), { x: 0, y: 0 }).y).toBeCloseTo(y, 4)
  store.dispatch(changeCurrentElementsDone({ elements: ['x', 'y'] }))
  for (const edit of [xEdit, yEdit, pivotXEdit, pivotYEdit]) {
    apply(store, edit, 7)
    expect(edit.getValues(store.getState())).toEqual([7, 7])
  }
})

// The first element is 150 by 100, so a width of 300 gives a height of 300 * 100 / 150 = 200. A
// width of 1 gives 0.67, raised to 1. A height of 32768 gives a width of 49152, cut to 32768. The
// square element takes the same sides, not its own ratio.
test.each([
  ['a width of 300', widthEdit, 300, [300, 200]],
  ['a width of 1', widthEdit, 1, [1, 1]],
  ['a height of 32768', heightEdit, 32768, [32768, 32768]],
] as const)('%s takes the linked side along, by the ratio of the first element', (_name, edit, length, size) => {
  const store = openTestFace([make('a', undefined, [0, 0, 150, 100]), make('b', undefined, [9, 9, 80, 80])], ['a', 'b'])
  apply(store, linkEdit, true)
  apply(store, edit, length)
  expect(getSizes(store)).toEqual([size, size])
  // One undo has to bring back both sides, since one dispatchAll set them.
  store.dispatch(undo())
  expect(getSizes(store)).toEqual([
    [150, 100],
    [80, 80],
  ])
})

test('nothing gets a scale of zero, from which no way leads back', () => {
  const store = openTestFace([make('a')], ['a'])
  const { past } = store.getState().watchface
  apply(store, scaleXEdit, 0)
  expect(scaleXEdit.getValues(store.getState())).toEqual([1])
  // Compares the reference: a zero must not even leave an undo step.
  expect(store.getState().watchface.past).toBe(past)
  apply(store, scaleXEdit, 2)
  expect(getFaceElement(store, 'a').categories.dimension?.properties.scale.value).toEqual({ x: 2, y: 1 })
})
