import { expect, test } from 'vitest'
import type { Property } from '../../../share/types/property'
import type { PropertyUpdateInfo } from '../../../share/types/propertyChange'
import { deepClone } from '../../../share/util/objects'
import { updateElementMatrixPropertyValue } from '../../model/geometry/containerBounds'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { turnBy } from '../../model/geometry/elementPlacement'
import { ArcElement, GroupElement, IcuDateElement, TextElement } from '../../model/templates/elementTemplates'
import { make, makeGroup, makeSlot } from '../../model/testScene'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import { getFaceElement, getFaceScene, openTestFace } from '../testStore'
import { setCoordinatesProperty, setMultipleTransformProperty } from './geometry'
import {
  setAllAnimationPlayState,
  setCurrentElementsCategoryEnabled,
  setCurrentElementsExpressionProperty,
  setCurrentElementsProperty,
  setIsExpanded,
  setMultimediaFrameCount,
  setMultipleProperty,
  setProperty,
  updateGyroAxis,
  updateGyroAxisEnabled,
} from './properties'

test('each selected element gets the change, in one action that works as a whole or not at all', () => {
  const store = openTestFace([make('a'), makeGroup('group', [0, 0, 50, 50], [make('b')])], ['b', 'a'])
  const rotation = { category: 'rotate', propName: 'rotation' } as const
  const getTurns = () => ['a', 'b'].map(id => getFaceElement(store, id).categories.rotate?.properties.rotation)
  store.dispatch(setCurrentElementsProperty({ ...rotation, propValue: 30 }))
  store.dispatch(setCurrentElementsExpressionProperty({ ...rotation, value: '[SEC]' }))
  expect(getTurns()).toMatchObject([
    { value: 30, expression: '[SEC]' },
    { value: 30, expression: '[SEC]' },
  ])
  store.dispatch(setCurrentElementsExpressionProperty(rotation))
  expect(getTurns()[0]).not.toHaveProperty('expression')

  const before = store.getState()
  const changes = ['a', 'gone'].map(id => ({ ...rotation, id, propValue: 60 }))
  expect(() => store.dispatch(setMultipleProperty(changes))).toThrow('NOT_FOUND_ELEMENT')
  expect(store.getState()).toBe(before)
})

test('what an element lacks is left out', () => {
  const store = openTestFace([make('a'), make('text', TextElement)], ['a', 'text'])
  const before = store.getState()
  store.dispatch(setProperty({ id: 'a', category: 'text', propName: 'text', propValue: 'x' }))
  store.dispatch(setCoordinatesProperty({ id: 'a', category: 'corner', propName: 'radius', type: 'x', propValue: 5 }))
  store.dispatch(setIsExpanded({ id: 'a', category: 'text', propValue: false }))
  store.dispatch(setAllAnimationPlayState({ isPlay: true }))
  store.dispatch(setMultimediaFrameCount({ id: 'a', frameCount: 3 }))
  expect(store.getState()).toBe(before)

  store.dispatch(setCurrentElementsCategoryEnabled({ category: 'text', isEnabled: id => id !== 'text' }))
  expect(getFaceElement(store, 'text').categories.text?.enabled).toBe(false)
  expect(getFaceElement(store, 'a')).toBe(before.watchface.present.scenes[0]?.child[0])
})

test('a wrong name or value does not compile, and changes nothing where it was stored', () => {
  const store = openTestFace([make('a')], ['a'])
  const before = store.getState()
  const text = { category: 'text', propName: 'text' } as const
  // @ts-expect-error: "placement"
  store.dispatch(setProperty({ id: 'a', category: 'placment', propName: 'position', propValue: { x: 1, y: 2 } }))
  // @ts-expect-error: a property of another category
  store.dispatch(setCurrentElementsProperty({ category: 'placement', propName: 'width', propValue: 5 }))
  // @ts-expect-error: a text is no number
  store.dispatch(setCurrentElementsProperty({ ...text, propValue: 5 }))
  // @ts-expect-error: "rotation"
  store.dispatch(setCurrentElementsExpressionProperty({ category: 'rotate', propName: 'rotatoin', value: '[SEC]' }))
  // @ts-expect-error: a key that every record has
  store.dispatch(setProperty({ id: 'a', category: 'constructor', propName: 'name', propValue: 'x' }))
  expect(store.getState()).toBe(before)
})

test('whatever is set to what it is already is no change, so that nothing is there to undo', () => {
  const children = [make('image', undefined, [0, 0, 100, 100]), make('arc', ArcElement, [0, 0, 100, 100])]
  const group = makeGroup('group', [10, 20, 100, 100], children)
  turnBy(group, 33)
  updateElementMatrixPropertyValue(group)
  const texts = [make('text', TextElement), make('date', IcuDateElement)]
  const store = openTestFace([group, makeSlot('slot', [100, 100, 92, 92]), ...texts])
  const before = store.getState()
  for (const { id, categories } of getChildrenElements(getFaceScene(store))) {
    const { position, width, height } = getPlacement(getFaceElement(store, id))
    store.dispatch(setMultipleTransformProperty([{ id, rect: { ...position, width, height } }]))
    expect(store.getState() === before, `the box of ${id}`).toBe(true)
    for (const [category, { properties }] of Object.entries(categories)) {
      for (const [propName, { value }] of Object.entries(properties as Record<string, Property>)) {
        store.dispatch(setProperty({ id, category, propName, propValue: deepClone(value) } as PropertyUpdateInfo))
        expect(store.getState() === before, `${category}.${propName} of ${id}`).toBe(true)
      }
    }
  }
})

test('a tilt belongs to one side of one axis', () => {
  const store = openTestFace([make('a'), make('group', GroupElement)])
  store.dispatch(updateGyroAxisEnabled({ id: 'a', type: 'y', value: true }))
  store.dispatch(updateGyroAxis({ id: 'a', type: 'y', rangeType: 'negative', property: 'opacity', value: 40 }))
  store.dispatch(updateGyroAxis({ id: 'group', type: 'y', rangeType: 'negative', property: 'opacity', value: 40 }))
  const { xAxis, yAxis } = getFaceElement(store, 'a').categories.gyro?.properties ?? {}
  expect(yAxis?.value).toMatchObject({ enabled: true, negative: { opacity: 40 }, positive: { opacity: 100 } })
  expect(xAxis?.value).toMatchObject({ enabled: false, negative: { opacity: 100 } })
})
