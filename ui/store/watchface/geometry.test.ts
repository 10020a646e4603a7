/*
 * Checks that typed coordinates, pivots and resizes end up where the user sees them, even if the
 * element or its containers are turned or scaled. The scenes are built with the model's own
 * functions and then edited through the store. Results are mostly compared as drawn canvas points
 * and not as stored positions, since the two differ as soon as a container is moved or turned.
 * Such points come out of matrix arithmetic, hence the comparisons to six decimals.
 */
import { expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import { updateElementMatrixPropertyValue } from '../../model/geometry/containerBounds'
import { getPivotRelativePosition, getPlacement } from '../../model/geometry/elementMatrices'
import { turnBy } from '../../model/geometry/elementPlacement'
import { getAbsolutePoint, getAbsolutePoints, updatePivot } from '../../model/geometry/geometry'
import { ArcElement } from '../../model/templates/elementTemplates'
import { make, makeGroup } from '../../model/testScene'
import { getFaceElement, openTestFace, type TestStore } from '../testStore'
import { endConsecutivePropChanges, setAbsCoordinatesProperty, setMultipleTransformProperty } from './geometry'
import { setProperty } from './properties'

/** A turned element in two turned groups. */
function openTurnedFace(): TestStore {
  const element = make('x', undefined, [20, 30, 60, 40])
  // The pivot is given in per cent of the box and lies off the centre, so a mistake that cancels
  // out around the middle would show.
  updatePivot(element, { x: 10, y: 80 })
  const inner = makeGroup('inner', [40, 10, 150, 120], [element, make('y', undefined, [0, 0, 150, 120])])
  const outer = makeGroup('outer', [100, 100, 200, 200], [inner, make('z', undefined, [0, 0, 200, 200])])
  for (const [turned, degrees] of [
    [element, 25],
    [inner, 40],
    [outer, -70],
  ] as const) {
    turnBy(turned, degrees)
  }
  // Turning comes first and the matrices are brought up to date afterwards, starting from the
  // outermost group, because the drawn points are worked out from them.
  updateElementMatrixPropertyValue(outer)
  return openTestFace([outer], ['x'])
}
function openScaledFace(): TestStore {
  return openTestFace([scaleAndTurn(make('x', undefined, [20, 30, 60, 40]))])
}
function scaleAndTurn(element: Element): Element {
  // Unequal factors, twice the width and half the height, make a mix-up of the axes visible.
  Object.assign(element.categories.dimension?.properties.scale ?? {}, { value: { x: 2, y: 0.5 } })
  turnBy(element, 25)
  updateElementMatrixPropertyValue(element)
  return element
}
/**
 * The point 0, 0 in the element's own coordinates, carried over to the canvas.
 */
const getDrawnCorner = (store: TestStore, id = 'x') => getAbsolutePoint(getFaceElement(store, id), { x: 0, y: 0 })
const position = { category: 'placement', propName: 'position' } as const
const pivot = { category: 'rotate', propName: 'pivot' } as const
const setDrawn = (type: 'x' | 'y', propValue: number, place: typeof position | typeof pivot = position) => ({
  ...place,
  id: 'x',
  propValue,
  type,
})

test.each([
  ['turned groups', openTurnedFace],
  ['a scale', openScaledFace],
])('a typed canvas coordinate is where the corner is drawn, in spite of %s', (_name, open) => {
  const store = open()
  // Typing x must not shift y. In a turned group that takes a change of both stored coordinates,
  // so y is remembered here.
  const { y } = getDrawnCorner(store)
  store.dispatch(setAbsCoordinatesProperty(setDrawn('x', 123)))
  expect(getDrawnCorner(store).x).toBeCloseTo(123, 6)
  expect(getDrawnCorner(store).y).toBeCloseTo(y, 6)
  store.dispatch(setAbsCoordinatesProperty([setDrawn('x', -7), setDrawn('y', 45)]))
  expect(getDrawnCorner(store).x).toBeCloseTo(-7, 6)
  expect(getDrawnCorner(store).y).toBeCloseTo(45, 6)
})

test('a typed canvas coordinate of the pivot moves the pivot alone', () => {
  const store = openTestFace([make('x', undefined, [20, 30, 60, 40])])
  store.dispatch(setAbsCoordinatesProperty([setDrawn('x', 35, pivot), setDrawn('y', 70, pivot)]))
  // The element starts at 20, 30 and measures 60 by 40. The canvas point 35, 70 is thus 15 and 40
  // inside it, which makes 25 and 100 per cent, while the position stays.
  expect(getPlacement(getFaceElement(store, 'x'))).toMatchObject({
    position: { x: 20, y: 30 },
    pivot: { x: 25, y: 100 },
  })

  const turned = openTurnedFace()
  turned.dispatch(setAbsCoordinatesProperty([setDrawn('x', 200, pivot), setDrawn('y', 150, pivot)]))
  const element = getFaceElement(turned, 'x')
  const drawn = getAbsolutePoint(element, getPivotRelativePosition(element))
  expect([drawn.x.toFixed(6), drawn.y.toFixed(6)]).toEqual(['200.000000', '150.000000'])
})

test('a scaled group is fitted and gets another pivot without moving what it holds', () => {
  const children = [make('x', undefined, [0, 0, 60, 40]), make('y', undefined, [50, 50, 50, 50])]
  const store = openTestFace([scaleAndTurn(makeGroup('group', [80, 90, 100, 100], children))])
  const before = getDrawnCorner(store)
  store.dispatch(setProperty({ ...position, id: 'y', propValue: { x: -70, y: 140 } }))
  // The children now reach from -70 to 60 across and from 0 to 190 down, so the fitted group is
  // 130 wide and 190 high.
  expect(getPlacement(getFaceElement(store, 'group'))).toMatchObject({ width: 130, height: 190 })
  store.dispatch(setProperty({ ...pivot, id: 'group', propValue: { x: 10, y: 90 } }))
  // Both the new origin of the group and its new pivot have to be made up for, or x would jump on
  // the canvas.
  expect(getDrawnCorner(store).x).toBeCloseTo(before.x, 6)
  expect(getDrawnCorner(store).y).toBeCloseTo(before.y, 6)
})

test('an arc that is moved by a coordinate keeps its shape', () => {
  const store = openTestFace([make('x', ArcElement, [20, 30, 100, 100])])
  const before = getFaceElement(store, 'x').categories
  store.dispatch(setAbsCoordinatesProperty(setDrawn('x', 50)))
  const { arc, placement } = getFaceElement(store, 'x').categories
  expect([arc, placement?.properties.position.value]).toEqual([before.arc, { x: 50, y: 30 }])
})

test('a resize by the handles scales the content and fits the containers; a lost id changes nothing', () => {
  const inner = makeGroup('inner', [0, 0, 50, 50], [make('x', undefined, [0, 0, 50, 50])])
  const store = openTestFace([makeGroup('outer', [10, 10, 100, 100], [inner, make('y', undefined, [50, 50, 50, 50])])])
  const before = store.getState()
  const rect = { x: -10, y: 0, width: 100, height: 50 }
  const lost = [
    { id: 'inner', rect },
    { id: 'gone', rect },
  ]
  // The first entry is valid and the second is not. The error must also discard the resize of the
  // first, which the comparison by identity below confirms.
  expect(() => store.dispatch(setMultipleTransformProperty(lost))).toThrow('failed to get element for gone')
  expect(() => store.dispatch(endConsecutivePropChanges({ ids: ['gone'] }))).toThrow('failed to get element for gone')
  expect(store.getState()).toBe(before)

  const [corner] = getAbsolutePoints(getFaceElement(store, 'y'))
  store.dispatch(setMultipleTransformProperty([{ id: 'inner', rect }]))
  expect(getPlacement(getFaceElement(store, 'x')).width).toBe(100)
  // The inner group now spans -10 to 90 and y ends at 100, so the outer group becomes 110 wide and
  // its left edge moves from 10 to 0.
  expect(getPlacement(getFaceElement(store, 'outer'))).toMatchObject({ position: { x: 0, y: 10 }, width: 110 })
  // The outer group got a new origin, yet y, which was not resized, must be drawn at the same
  // place.
  expect(getAbsolutePoints(getFaceElement(store, 'y'))[0]).toEqual(corner)
})
