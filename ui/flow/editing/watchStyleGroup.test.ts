import type { UnknownAction } from '@reduxjs/toolkit'
import { expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import { createComplicationSlotElement } from '../../model/complications/complicationSlots'
import { isStyleGroupInfo } from '../../model/styles/styleGroups'
import { DefaultBitmapFont, DefaultFont } from '../../model/templates/properties'
import { make, makeTestScene } from '../../model/testScene'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { clearHistory, redo, undo } from '../../store/history'
import type { AppStore } from '../../store/rootReducer'
import { getElementById } from '../../store/select/face'
import {
  getRawStyleGroups,
  getSavedStyleIndex,
  getValidStyleGroups,
  getWrittenStyleGroups,
} from '../../store/select/styles'
import { loadScene, setStyleGroup } from '../../store/watchface/document'
import { makeGroup, makeMask } from '../../store/watchface/grouping'
import { importMultipleImageDone } from '../../store/watchface/imageImports'
import {
  hideElement,
  renameElement,
  setIsAodEnabled,
  toggleVisibilitySelected,
} from '../../store/watchface/layerStates'
import { deleteSelected, moveAfter, moveBefore } from '../../store/watchface/layerTree'
import { pasteElementsOfClipboard } from '../../store/watchface/newLayers'
import { changeCurrentElements } from '../../store/watchface/selection'
import { changeComplicationSlotLayout } from '../../store/watchface/slots'
import { removeImageReferenceInfo, setStyleGroupSelectedItemIndex } from '../../store/watchface/styleChoices'
import {
  setStyleGroupDialogListItemSelectionStart,
  setStyleGroupSelectedElement,
} from '../../store/watchface/styleGroupSelection'
import { makeStyleGroup, renameStyleGroupElement, setStyleGroups } from '../../store/watchface/styleGroups'
import { createAppStore } from '../appStore'

const addStyles = (id: string, count: number) => {
  const imageFiles = Array.from({ length: count }, (_, index) => {
    const name = `${id}${index + 1}`
    const value = { id, styleName: name, category: 'style', property: 'images' } as const
    return { name, path: name, param: { type: 'style', value } as const }
  })
  return importMultipleImageDone({ imageFiles, layerNaming: 'File' })
}

/** The images a, b and c, of which each has two more styles than the one before: 2, 4 and 6. */
function openStyledFace(...others: Element[]) {
  const store = createAppStore()
  const images = [...'abc'].map(id => {
    const image = make(id)
    Object.assign(image.categories.image?.properties ?? {}, { image: { value: id } })
    return image
  })
  store.dispatch(loadScene([makeTestScene([...images, ...others])]))
  for (const [index, id] of [...'abc'].entries()) {
    store.dispatch(addStyles(id, index * 2 + 1))
  }
  const edit = (action: UnknownAction, ...selected: string[]) => {
    store.dispatch(changeCurrentElements({ elements: selected }))
    dispatchUndoable(store.dispatch, action)
  }
  return { store, edit }
}
const getSets = (store: AppStore): string =>
  getRawStyleGroups(store.getState())
    .map(entry => (isStyleGroupInfo(entry) ? entry.elements.map(id => (id.length > 1 ? '+' : id)).join('') : '*'))
    .join(' ')
const getStyle = (store: AppStore, id: string): number => getSavedStyleIndex(getElementById(store.getState(), id))

test.each<[string, UnknownAction, string[], string]>([
  ['a deleted element leaves its set', deleteSelected(), ['b'], 'a c'],
  ['the shape of a mask has no styles', makeMask(), ['a', 'b'], 'b c'],
  ['a copy gets a set of its own', pasteElementsOfClipboard({ content: '' }), [], 'a b c +'],
  ['the last style takes the set along', removeImageReferenceInfo({ id: 'a', type: 'style', value: 1 }), [], 'b c'],
])('%s, in one step', (_name, action, selected, expected) => {
  const { store, edit } = openStyledFace()
  const content = JSON.stringify([getElementById(store.getState(), 'c')])
  edit(pasteElementsOfClipboard.match(action) ? pasteElementsOfClipboard({ content }) : action, ...selected)
  expect(getSets(store)).toBe(expected)
  store.dispatch(undo())
  expect(getSets(store)).toBe('a b c')
  store.dispatch(redo())
  expect(getSets(store)).toBe(expected)
})

test('an image that becomes the shape of a mask shows its first style again', () => {
  const { store, edit } = openStyledFace()
  const [, , set] = getRawStyleGroups(store.getState())
  edit(setStyleGroupSelectedItemIndex({ id: set?.id ?? '', index: 4 }))
  edit(makeMask(), 'a', 'b', 'c')
  expect([getSets(store), getStyle(store, 'c')]).toEqual(['b c', 4])
  edit(moveBefore({ target: 'a' }), 'c')
  expect([getSets(store), getStyle(store, 'c')]).toEqual(['b a', 0])
})

test('elements that come together show the style that most of them show', () => {
  const { store, edit } = openStyledFace()
  const ids = getRawStyleGroups(store.getState()).map(({ id }) => id)
  for (const [index, style] of [0, 3, 5].entries()) {
    store.dispatch(setStyleGroupSelectedItemIndex({ id: ids[index] ?? '', index: style }))
  }
  store.dispatch(setStyleGroupSelectedElement([ids[1], ids[0]] as string[]))
  edit(makeStyleGroup())
  expect([getSets(store), getStyle(store, 'a'), getStyle(store, 'b')]).toEqual(['ba c', 3, 3])
  store.dispatch(undo())
  expect([getSets(store), getStyle(store, 'a'), getStyle(store, 'b')]).toEqual(['a b c', 0, 3])
})

test('what was selected in the closed editor comes back neither with an undo nor with a redo', () => {
  const { store, edit } = openStyledFace()
  const getSelection = () => ({ ...store.getState().watchface.present.styleGroup, styleGroups: undefined })
  const none = getSelection()
  store.dispatch(setStyleGroupSelectedElement(getRawStyleGroups(store.getState()).map(({ id }) => id)))
  edit(makeStyleGroup())
  edit(renameElement({ id: 'b', name: 'B' }))
  for (const step of [undo(), undo(), redo()]) {
    store.dispatch(step)
    expect(getSelection()).toEqual(none)
  }
})

test('an element that is never shown keeps its set, and has one again where an earlier version took it away', () => {
  const { store, edit } = openStyledFace()
  for (const value of [true, false]) {
    store.dispatch(setIsAodEnabled({ value }))
    store.dispatch(hideElement({ ids: ['a'] }))
  }
  edit(renameElement({ id: 'b', name: 'B' }))
  store.dispatch(undo())
  edit(deleteSelected(), 'b')
  expect(getSets(store)).toBe('a c')
  store.dispatch(setStyleGroups(getRawStyleGroups(store.getState()).slice(1)))
  edit(toggleVisibilitySelected(), 'a')
  expect(getSets(store)).toBe('c a')
})

test('a set in a container that is never shown is not offered, and comes back with its names', () => {
  const { store, edit } = openStyledFace()
  const [set] = getRawStyleGroups(store.getState())
  edit(renameStyleGroupElement({ id: set?.id ?? '', name: 'ID_GOLD', styleGroupOptionIndex: 1 }))
  edit(makeGroup(), 'a')
  const getOffered = () => getValidStyleGroups(store.getState()).map(({ styleOptions }) => styleOptions[1]?.stringResId)
  const [ids, names] = [store.getState().watchface.present.selectedElements, getOffered()]
  const toggle = (isAod: boolean) => {
    store.dispatch(setIsAodEnabled({ value: isAod }))
    edit(toggleVisibilitySelected(), ...ids)
    return getOffered().length
  }
  expect([toggle(true), toggle(false)]).toEqual([3, 2])
  edit(renameElement({ id: 'b', name: 'B' }))
  store.dispatch(undo())
  toggle(false)
  expect(getOffered()).toEqual(names)
})

test('a picture in a layout of a slot keeps its set while the slot shows another layout', () => {
  const slot = createComplicationSlotElement('circle', { ttf: DefaultFont, bitmap: DefaultBitmapFont })
  const { store, edit } = openStyledFace(slot)
  const show = (propValue: string) =>
    edit(changeComplicationSlotLayout({ category: 'complicationSlotPreview', propName: 'layout', propValue }), slot.id)
  const [set] = getRawStyleGroups(store.getState())
  edit(setStyleGroupSelectedElement([set?.id ?? '', getRawStyleGroups(store.getState())[1]?.id ?? '']))
  edit(makeStyleGroup())
  edit(moveAfter({ target: slot.child.at(-1)?.id ?? '' }), 'a')
  show('shortText')
  edit(deleteSelected(), 'c')
  const merged = getRawStyleGroups(store.getState())[0]?.id ?? ''
  edit(setStyleGroupSelectedItemIndex({ id: merged, index: 1 }))
  // The set keeps its hidden element also when the project is opened again.
  store.dispatch(setStyleGroup(store.getState().watchface.present.styleGroup))
  store.dispatch(clearHistory())
  expect(getSets(store)).toBe('ab')
  // The watch has all layouts, and there the hidden element changes with the others.
  expect(getWrittenStyleGroups(store.getState())).toMatchObject([{ elements: ['b', 'a'] }])
  show('shortTextIconTitle')
  expect(getValidStyleGroups(store.getState()).map(entry => isStyleGroupInfo(entry) && entry.elements)).toEqual([
    ['a', 'b'],
  ])
  // An element that is deleted while it is shown leaves the set, too.
  edit(deleteSelected(), 'a')
  expect(getSets(store)).toBe('b')
})

test('what the wearer reads of a style stays while the picture that has it waits in another layout', () => {
  const slot = createComplicationSlotElement('circle', { ttf: DefaultFont, bitmap: DefaultBitmapFont })
  const { store, edit } = openStyledFace(slot)
  const getOwnSets = () => getRawStyleGroups(store.getState()).filter(isStyleGroupInfo)
  const ids = getOwnSets().flatMap(({ id, elements }) => (elements.includes('b') ? [] : [id]))
  edit(setStyleGroupSelectedElement(ids))
  edit(makeStyleGroup())
  const set = getOwnSets().find(({ elements }) => elements.includes('c'))?.id ?? ''
  const getNames = () =>
    getOwnSets()
      .find(({ id }) => id === set)
      ?.styleOptions.map(option => option.stringResId)
  edit(renameStyleGroupElement({ id: set, name: 'LAST', styleGroupOptionIndex: 5 }))
  edit(setStyleGroupDialogListItemSelectionStart(set))
  edit(moveAfter({ target: slot.child.at(-1)?.id ?? '' }), 'c')
  const names = getNames()
  expect(names?.[5]).toBe('LAST')
  for (const value of [true, false]) {
    store.dispatch(setIsAodEnabled({ value }))
    edit(toggleVisibilitySelected(), 'c')
  }
  expect(getNames()).toEqual(names)
  const change = { category: 'complicationSlotPreview', propName: 'layout', propValue: 'shortText' } as const
  edit(changeComplicationSlotLayout(change), slot.id)
  expect(getNames()).toEqual(names)
  edit(removeImageReferenceInfo({ id: 'a', type: 'style', value: 1 }), 'a')
  expect(getNames()).toEqual(names)
})
