import { expect, test } from 'vitest'
import type { ActionType, BarType, ElementAction, NamedPath } from '../../../share/types/propertyValues'
import { setStyleRes } from '../../model/styles/elementStyles'
import { GroupElement, MultimediaElement } from '../../model/templates/elementTemplates'
import { CircularProgressBarElement } from '../../model/templates/progressBarTemplates'
import { make, makeGroup } from '../../model/testScene'
import { getFaceElement, openTestFace, type TestStore } from '../testStore'
import { setCurrentElementsColorType } from './colors'
import { setCircularProgressBarDimensionProperty } from './curves'
import { disableChildrenActions, disableParentActions, setActionTypeProperty, switchProgressBarType } from './kinds'
import {
  addTriggerDefaultThumbnailInfo,
  removeTriggerThumbnailInfo,
  setCurrentElementsReferenceInfo,
  setMultimediaDefaultThumbnailDone,
  setResourceReferenceInfo,
  setStyleInfo,
} from './media'
import { setProperty } from './properties'

const setKind = (propValue: ActionType) =>
  setActionTypeProperty({ category: 'action', propName: 'actionType', propValue })
const getAction = (store: TestStore, id: string) => getFaceElement(store, id).categories.action?.properties

function makeStyled(id: string, template = undefined as Parameters<typeof make>[1]) {
  const element = make(id, template)
  for (const name of ['1', '2']) {
    setStyleRes(element, { name, path: `/${name}.png` })
  }
  return element
}

test('a bar that becomes linear and circular again has its old size and no gradient that it cannot show', () => {
  const store = openTestFace([make('bar', CircularProgressBarElement)], ['bar'])
  store.dispatch(
    setCircularProgressBarDimensionProperty({ category: 'range', propName: 'circularWidth', propValue: 77 }),
  )
  const { dimension, range } = getFaceElement(store, 'bar').categories
  const turnInto = (propValue: BarType) =>
    store.dispatch(switchProgressBarType({ id: 'bar', category: 'progressBarType', propName: 'barType', propValue }))
  const getColorType = () => getFaceElement(store, 'bar').categories.color?.properties.colorType?.value
  turnInto('linear')
  expect(getFaceElement(store, 'bar').categories.dimension).not.toEqual(dimension)
  store.dispatch(setCurrentElementsColorType({ colorType: 'radial' }))
  // Earlier versions have left such a bar.
  store.dispatch(setProperty({ id: 'bar', category: 'range', propName: 'circularCenterX', propValue: 150 }))
  turnInto('circular')
  expect(getFaceElement(store, 'bar').categories).toMatchObject({ dimension, range })
  expect(getColorType()).toBe('solid')
  turnInto('linear')
  store.dispatch(setCurrentElementsColorType({ colorType: 'sweep' }))
  turnInto('circular')
  expect(getColorType()).toBe('sweep')
})

test('each kind of tap action keeps its settings, and media that a tap no longer changes come from the styles', () => {
  const store = openTestFace([makeStyled('image')], ['image'])
  const getReference = () => getFaceElement(store, 'image').categories.image?.properties.referenceInfo
  store.dispatch(setKind('changeImage'))
  const value = { type: 'changeImage', display: 'Change Media', value: [{ path: '/tap.png' }] } satisfies ElementAction
  store.dispatch(setProperty({ id: 'image', category: 'action', propName: 'action', propValue: value }))
  store.dispatch(setResourceReferenceInfo({ id: 'image', type: 'style', value: 2 }))
  store.dispatch(setResourceReferenceInfo({ id: 'image', type: 'action', value: 0 }))

  store.dispatch(setKind('openApp'))
  expect([getAction(store, 'image')?.action.value.type, getReference()]).toEqual([
    'openApp',
    { id: 'image', type: 'style', value: 2 },
  ])
  store.dispatch(setKind('none'))
  store.dispatch(setKind('changeImage'))
  expect(getAction(store, 'image')).toMatchObject({ action: { value }, actionType: { value: 'changeImage' } })
  const before = store.getState()
  store.dispatch(setKind('changeImage'))
  expect(store.getState()).toBe(before)
})

test('taps are switched off above the selection and inside selected groups', () => {
  const inner = makeGroup('inner', [0, 0, 50, 50], [make('x')])
  const outer = makeGroup('outer', [0, 0, 50, 50], [inner, make('y')])
  const enabled = { category: 'action', propName: 'enabled', propValue: true } as const
  const store = openTestFace([outer, make('group', GroupElement)], ['inner'])
  const getEnabled = () => ['outer', 'inner', 'x', 'y'].filter(id => getAction(store, id)?.enabled.value)
  for (const id of ['outer', 'inner', 'x', 'y']) {
    store.dispatch(setProperty({ ...enabled, id }))
  }
  store.dispatch(disableParentActions())
  expect(getEnabled()).toEqual(['inner', 'x', 'y'])
  store.dispatch(disableChildrenActions())
  expect(getEnabled()).toEqual(['inner', 'y'])
})

test('thumbnails and references go to the entry that is meant', () => {
  const store = openTestFace([makeStyled('gif', MultimediaElement), makeStyled('image')], ['gif', 'image'])
  const getStyles = (id: string) => getFaceElement(store, id).categories.style?.properties.images
  const getTrigger = () => getFaceElement(store, 'gif').categories.trigger?.properties
  const picture: NamedPath = { name: 'first frame', path: '/first.png' }
  store.dispatch(addTriggerDefaultThumbnailInfo({ id: 'gif', ...picture }))
  store.dispatch(setProperty({ id: 'gif', category: 'trigger', propName: 'thumbnail', propValue: picture }))
  store.dispatch(removeTriggerThumbnailInfo({ index: 0 }))
  expect([getTrigger()?.defaultThumbnail.value, getTrigger()?.thumbnail.value.path]).toEqual([picture, ''])

  for (const [id, path] of [
    ['gif', '/2.png'],
    ['gif', '/replaced.png'],
    ['gone', '/1.png'],
  ] as const) {
    store.dispatch(setMultimediaDefaultThumbnailDone({ id, category: 'style', path, value: '/first frame.png' }))
  }
  store.dispatch(setStyleInfo({ id: 'gif', index: 1, name: 'renamed' }))
  store.dispatch(setStyleInfo({ id: 'gif', index: 9, name: 'nothing' }))
  expect(getStyles('gif')?.value).toMatchObject([
    {},
    { name: 'renamed', defaultThumbnail: { path: '' } },
    { defaultThumbnail: { path: '/first frame.png' } },
  ])

  store.dispatch(setResourceReferenceInfo({ id: 'image', type: 'style', value: 2 }))
  store.dispatch(setResourceReferenceInfo({ id: 'image', type: 'action', value: 0 }))
  store.dispatch(setCurrentElementsReferenceInfo())
  const { multimedia } = getFaceElement(store, 'gif').categories
  const { image } = getFaceElement(store, 'image').categories
  expect([multimedia, image].map(category => category?.properties.referenceInfo)).toEqual([
    { id: 'gif', type: 'action', value: -1 },
    { id: 'image', type: 'style', value: 2 },
  ])
})
