/*
 * Checks the colour actions by dispatching them to a store with a small scene and reading the
 * resulting categories back. The cases cover the solid colour, the settings that are kept for each
 * kind of gradient, the outline beside the fill, and the opacity of elements and canvas. The
 * helpers read the store anew at each call, so a value taken before a dispatch can be compared
 * with one taken after it.
 */
import { expect, test } from 'vitest'
import type { GradientKind, RgbaColor } from '../../../share/types/color'
import { getGradientDatas } from '../../model/elements/derivedAccessors'
import { ArcElement, EllipseElement, RectElement } from '../../model/templates/elementTemplates'
import { make } from '../../model/testScene'
import { getFace, getFaceElement, openTestFace, type TestStore } from '../testStore'
import {
  setAlphaProperty,
  setBackgroundAlpha,
  setBackgroundRgbColor,
  setCurrentElementsAdjustmentColorProperty,
  setCurrentElementsAlphaProperty,
  setCurrentElementsColorInfo,
  setCurrentElementsColorPoint,
  setCurrentElementsColorType,
  setCurrentElementsGradientControl,
} from './colors'
import { setArcElementProperty } from './curves'

const red: RgbaColor = { r: 255, g: 0, b: 0, a: 255 }
const getFill = (store: TestStore, id = 'x') => getFaceElement(store, id).categories.color
const getGradient = (store: TestStore, kind: GradientKind) => getGradientDatas(getFill(store))?.[kind]

test('each kind of gradient keeps its settings while another colour is shown', () => {
  const store = openTestFace([make('x', RectElement)], ['x'])
  store.dispatch(setCurrentElementsColorType({ colorType: 'solid' }))
  store.dispatch(setCurrentElementsColorPoint({ index: 0, color: red }))
  // With a solid colour showing, setting a stop must not reach into the gradients that are stored
  // but not shown.
  expect(getGradient(store, 'linear')?.colors).not.toContainEqual(red)

  store.dispatch(setCurrentElementsColorType({ colorType: 'radial' }))
  store.dispatch(setCurrentElementsColorPoint({ index: 1, color: red, weight: 0 }))
  // There is no stop 7, so this must change nothing: the three weights below hold no 7 and the
  // list does not grow.
  store.dispatch(setCurrentElementsColorPoint({ index: 7, color: red, weight: 7 }))
  store.dispatch(setCurrentElementsGradientControl({ radius: { value: 30 }, startPos: { value: { x: 1, y: 1 } } }))
  const radial = getGradient(store, 'radial')
  expect(radial).toMatchObject({ weights: [0, 0, 50], radius: { value: 30 } })
  expect(radial?.colors[1]).toEqual(red)
  // A start position has no meaning for a radial gradient, so it is dropped although it came in
  // the same payload as the radius.
  expect(radial).not.toHaveProperty('startPos')

  store.dispatch(setCurrentElementsColorInfo({ ...red, type: 'color' }))
  expect(getFill(store)?.properties).toMatchObject({ colorType: { value: 'solid' }, color: { value: red } })
  store.dispatch(setCurrentElementsColorType({ colorType: 'radial' }))
  expect(getGradient(store, 'radial')).toEqual(radial)
})

test('the outline has colours of its own', () => {
  const store = openTestFace([make('x', EllipseElement)], ['x'])
  const fill = getFill(store)
  store.dispatch(setCurrentElementsColorType({ type: 'stroke', colorType: 'linear' }))
  store.dispatch(setCurrentElementsColorInfo({ type: 'stroke', colors: [red, red], weights: [0, 100] }))
  const stroke = getFaceElement(store, 'x').categories.stroke
  expect(stroke?.properties.colorType?.value).toBe('linear')
  expect(getGradientDatas(stroke)?.linear).toMatchObject({ colors: [red, red], weights: [0, 100] })
  // The fill of the same element must stay as it was before both edits of the outline.
  expect(getFill(store)?.properties.color).toEqual(fill?.properties.color)
})

test('a sweep runs around the ring of an arc', () => {
  const store = openTestFace([make('x', ArcElement, [0, 0, 100, 100])], ['x'])
  store.dispatch(setArcElementProperty({ category: 'arc', propName: 'sweepAngle', propValue: 90 }))
  store.dispatch(setCurrentElementsColorType({ colorType: 'sweep' }))
  // For a quarter ring the sweep turns around the centre of the ring, here x 0, y 100, and not
  // around 50, 50, the middle of the box that the arc was made with.
  expect(getGradient(store, 'sweep')).toMatchObject({ centerPos: { value: { x: 0, y: 100 } } })
})

test('an opacity leaves the colour, and each view has its own background', () => {
  const store = openTestFace([make('x', RectElement), make('image')], ['x', 'image'])
  store.dispatch(setAlphaProperty({ id: 'x', category: 'color', propName: 'color', propValue: 7 }))
  expect(getFill(store)?.properties.color.value).toEqual({ r: 136, g: 136, b: 136, a: 7 })
  store.dispatch(setCurrentElementsAlphaProperty({ category: 'color', propName: 'color', propValue: 8 }))
  const [shape, image] = ['x', 'image'].map(id => getFill(store, id)?.properties.color.value)
  expect([shape, image?.a]).toEqual([{ r: 136, g: 136, b: 136, a: 8 }, 8])
  // One channel is changed, so the other three must keep 0, 0 and 100.
  store.dispatch(setCurrentElementsAdjustmentColorProperty({ hslaType: 'h', value: -20 }))
  const adjusted = getFaceElement(store, 'image').categories.image?.properties.adjustmentColor.value
  expect(adjusted).toEqual({ h: -20, s: 0, l: 0, a: 100 })

  store.dispatch(setBackgroundRgbColor({ color: red, isAodMode: true }))
  store.dispatch(setBackgroundAlpha({ alpha: 9, isAodMode: false }))
  // Red went to the always-on view and the opacity 9 to the normal one. Each edit must leave the
  // colour of the other view alone, so the normal one is still black.
  const { color, aodColor } = getFace(store).background[0]?.categories ?? {}
  expect([color, aodColor].map(category => category?.properties.color.value)).toEqual([{ r: 0, g: 0, b: 0, a: 9 }, red])
})
