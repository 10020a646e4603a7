import { expect, test } from 'vitest'
import { chooseStyleOption } from '../../command/styleSetCommands'
import { getResourceRef } from '../../model/styles/shownResource'
import { createStyleGroup, createThemeColorInfo } from '../../model/styles/styleGroups'
import { make } from '../../model/testScene'
import { updateLanguageLocale } from '../../store/dataSource'
import { canDoUndo } from '../../store/history'
import type { AppStore } from '../../store/rootReducer'
import { getPreviewHeight } from '../../store/select/settings'
import { getStyleGroupName, getStyleOptionName } from '../../store/select/styleGroupNames'
import { getStyleGroupSelectedElements, getStyleGroupSelectedGroup } from '../../store/select/styleGroups'
import { loadSettings } from '../../store/setting'
import { updateUserStringResource } from '../../store/stringResource'
import { getFaceElement, openTestFace } from '../../store/testStore'
import { setResourceReferenceInfo } from '../../store/watchface/media'
import { renameStyleGroupElement, setStyleGroups } from '../../store/watchface/styleGroups'
import { getTabBorder } from './dragStrip'
import { getFirstScroll } from './OptionGrid'
import { pressRow, releaseRow } from './pickRow'

/** The sets A, B and C, of which A is never shown, behind theme colours that nothing follows. */
function openSets(): AppStore {
  const hidden = { ...make('a'), visible: false, visibleOnAOD: false }
  const store = openTestFace([hidden, make('b'), make('c'), make('d')]) as AppStore
  const sets = Object.entries({ A: ['a'], B: ['b', 'c'], C: ['d'] }).map(([id, elements], index) => {
    return { ...createStyleGroup(elements, index + 1), id }
  })
  store.dispatch(setStyleGroups([createThemeColorInfo(2), ...sets]))
  return store
}

test('several selected rows can be dragged, and a click leaves one of them', () => {
  const store = openSets()
  const held = { ctrlKey: false, metaKey: false, shiftKey: false }
  const getPicked = () => [
    getStyleGroupSelectedElements(store.getState()).map(({ id }) => id),
    getStyleGroupSelectedGroup(store.getState())?.id,
  ]
  pressRow(store, 'B', held)
  expect(getPicked()).toEqual([['B'], 'B'])
  pressRow(store, 'C', { ...held, ctrlKey: true })
  releaseRow(store, 'C', { ...held, ctrlKey: true })
  pressRow(store, 'C', held)
  expect(getPicked()).toEqual([['B', 'C'], 'B'])
  releaseRow(store, 'C', held)
  expect(getPicked()).toEqual([['C'], 'C'])
  pressRow(store, 'b', { ...held, shiftKey: true })
  expect(getPicked()).toEqual([['b', 'C'], 'C'])
})

test.each([
  ['B', 0, false],
  ['B', 1, true],
  // Before the first choice nothing is tinted.
  ['theme_color', 0, true],
])('a press on an option of %s, its number %d, is an undo step only when another was in use', (id, index, isStep) => {
  const store = openSets()
  chooseStyleOption(store, id, index)
  expect(canDoUndo(store.getState())).toBe(isStep)
})

test('the option in use takes the place of what a tap has brought', () => {
  const image = make('a')
  const value = [{ name: 'tapped', path: '/tapped.png' }]
  Object.assign(image.categories.action?.properties.action ?? {}, { value: { type: 'changeImage', value } })
  const store = openTestFace([image]) as AppStore
  store.dispatch(setStyleGroups([{ ...createStyleGroup(['a'], 1), id: 'A' }]))
  store.dispatch(setResourceReferenceInfo({ id: 'a', type: 'action', value: 0 }))
  expect(getResourceRef(getFaceElement(store, 'a'))).toBe('/tapped.png')
  chooseStyleOption(store, 'A', 0)
  expect(getResourceRef(getFaceElement(store, 'a'))).toBe('')
})

test('names are those of the preview language, and count what is listed', () => {
  const store = openSets()
  const getNames = () =>
    ['B', 'C'].map(id => [getStyleGroupName(store.getState(), id), getStyleOptionName(store.getState(), id, 1)])
  expect(getNames()).toEqual([
    ['1st setting', '2nd option'],
    ['2nd setting', '2nd option'],
  ])
  store.dispatch(updateLanguageLocale('ko_KR'))
  const localizationArray = [{ langLoc: 'ko', value: '바늘' }]
  store.dispatch(updateUserStringResource({ ID_HANDS: { defaultValue: 'Hands', localizationArray } }))
  store.dispatch(renameStyleGroupElement({ id: 'B', name: 'ID_HANDS', isLocalizationText: true }))
  store.dispatch(renameStyleGroupElement({ id: 'C', name: '', isLocalizationText: true }))
  store.dispatch(renameStyleGroupElement({ id: 'C', name: 'ID_GONE', styleGroupOptionIndex: 1 }))
  expect(getNames()).toEqual([
    ['바늘', '2번째 옵션'],
    ['SET 3', 'ID_GONE'],
  ])
})

test.each([
  [130, true, 224],
  [130, false, 112],
  [112, false, 112],
])('a strip that is let go at %d, pulled to the left: %s, stops at %d', (scroll, isPulledLeft, border) =>
  expect(getTabBorder(scroll, isPulledLeft)).toBe(border),
)

test('the grid opens at the row of the option in use, from the third row on', () =>
  expect([7, 8, 10, 12].map(getFirstScroll)).toEqual([0, 278, 278, 417]))

test.each([
  [146, 122],
  [97, 81],
])('a face of 480 by 400 that is %d wide is %d high', (width, height) => {
  const store = openSets()
  store.dispatch(loadSettings({ width: 480, height: 400 }))
  expect(getPreviewHeight(store.getState(), width)).toBe(height)
})
