import { expect, test } from 'vitest'
import { updateElementMatrixPropertyValue } from '../../model/geometry/containerBounds'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { turnBy } from '../../model/geometry/elementPlacement'
import { getAbsolutePoints } from '../../model/geometry/geometry'
import { make, makeGroup } from '../../model/testScene'
import { getFaceElement, openTestFace } from '../testStore'
import {
  bottomAlign,
  centerAlign,
  getOutBoundOfElements,
  horizontalAlign,
  leftAlign,
  rightAlign,
  topAlign,
  verticalAlign,
} from './alignment'

const SIZE = { width: 450, height: 450 }

test.each([
  [centerAlign, [175, 200], [115, 50, 105, 40]],
  [leftAlign, [0, 90], [10, 60, 10, 40]],
  [verticalAlign, [175, 90], [115, 60, 105, 40]],
  [rightAlign, [350, 90], [220, 60, 200, 40]],
  [topAlign, [30, 0], [10, 40, 200, 40]],
  [horizontalAlign, [30, 200], [10, 50, 200, 40]],
  [bottomAlign, [30, 400], [10, 60, 200, 40]],
] as const)('%s aligns one element to the face, and several to what they cover', (action, single, several) => {
  const getPlaces = (...ids: string[]) =>
    ids.map(id => getPlacement(getFaceElement(store, id)).position).flatMap(({ x, y }) => [x, y])
  let store = openTestFace([make('a', undefined, [30, 90, 100, 50])], ['a'])
  store.dispatch(action(SIZE))
  expect(getPlaces('a')).toEqual(single)
  store = openTestFace([make('a', undefined, [10, 60, 20, 10]), make('b', undefined, [200, 40, 40, 30])], ['b', 'a'])
  store.dispatch(action(SIZE))
  expect(getPlaces('a', 'b')).toEqual(several)
})

test('an element in a group is aligned where it is drawn, and the group is fitted', () => {
  const children = [make('a', undefined, [0, 0, 20, 20]), make('b', undefined, [80, 80, 20, 20])]
  const store = openTestFace([makeGroup('group', [100, 100, 100, 100], children)], ['b'])
  store.dispatch(leftAlign(SIZE))
  expect(getAbsolutePoints(getFaceElement(store, 'b'))[0]).toEqual({ x: 0, y: 180 })
  expect(getPlacement(getFaceElement(store, 'group'))).toMatchObject({ position: { x: 0, y: 100 }, width: 120 })
})

test.each([30, 90, 200])(
  'in a group that is turned by %d degrees, an element moves in the asked direction alone',
  turn => {
    const children = [make('a', undefined, [0, 0, 20, 40]), make('b', undefined, [80, 60, 20, 40])]
    const group = makeGroup('group', [100, 150, 100, 100], children)
    turnBy(group, turn)
    updateElementMatrixPropertyValue(group)
    const store = openTestFace([group], ['b'])
    const getBound = () => getOutBoundOfElements([getFaceElement(store, 'b')])
    const before = getBound()
    store.dispatch(leftAlign(SIZE))
    expect(getBound().minX).toBeCloseTo(0, 3)
    expect(getBound().minY).toBeCloseTo(before.minY, 3)
    store.dispatch(bottomAlign(SIZE))
    expect(getBound().minX).toBeCloseTo(0, 3)
    expect(getBound().minY + getBound().h).toBeCloseTo(450, 3)
    const aligned = store.getState()
    store.dispatch(bottomAlign(SIZE))
    expect(store.getState()).toBe(aligned)
  },
)
