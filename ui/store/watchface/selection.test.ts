import type { UnknownAction } from '@reduxjs/toolkit'
import { expect, test } from 'vitest'
import { make, makeGroup } from '../../model/testScene'
import { getFace, openTestFace } from '../testStore'
import { makeGroup as makeGroupOfSelected, makeMask } from './grouping'
import { addShape, pasteElementsOfClipboard } from './newLayers'
import { setSelectedElement, setSelectionStart, toggleCurrentElements } from './selection'

const children = () => [make('a'), make('b'), makeGroup('group', [0, 0, 50, 50], [make('x'), make('y')]), make('c')]
const ctrl = (id: string) => [toggleCurrentElements({ elements: [id] }), setSelectionStart({ id })]
const shift = (id: string) => [setSelectedElement({ id })]

// The layer list shows: c, group, y, x, b, a.
test.each<[string, UnknownAction[], string]>([
  ['a range without an anchor', shift('b'), 'b'],
  ['a range to its anchor', [...shift('b'), ...shift('b')], 'b'],
  ['a range over a whole group', [...shift('c'), ...shift('b')], 'c group b'],
  ['a range out of a group', [...shift('y'), ...shift('b')], 'y x b'],
  ['a second range from the same anchor', [...shift('b'), ...shift('y'), ...shift('a')], 'b a'],
  ['a range from an element that is gone', [setSelectionStart({ id: 'gone' }), ...shift('a')], ''],
  ['toggled elements', [...ctrl('a'), ...ctrl('c'), ...ctrl('x'), ...ctrl('a')], 'c x'],
  ['a child of a selected group', [...ctrl('group'), ...ctrl('x')], 'group'],
  ['the group of a selected child', [...ctrl('x'), ...ctrl('group')], 'group'],
])('%s', (_clicks, actions, selected) => {
  const store = openTestFace(children())
  for (const action of actions) {
    store.dispatch(action)
  }
  expect(getFace(store).selectedElements.join(' ')).toBe(selected)
})

test.each<[string, UnknownAction]>([
  ['a new layer', addShape({ shape: 'Ellipse' })],
  ['a copy', pasteElementsOfClipboard({ content: JSON.stringify([make('copied')]) })],
  ['a group', makeGroupOfSelected()],
  ['a mask', makeMask()],
])('after %s was made, a range begins there and not at what was picked before', (_made, action) => {
  const store = openTestFace([make('a'), make('b'), make('c')], ['c', 'b'])
  store.dispatch(action)
  const [made] = getFace(store).selectedElements
  store.dispatch(setSelectedElement({ id: 'a' }))
  const { selectedElements } = getFace(store)
  expect([selectedElements[0], selectedElements.at(-1)]).toEqual([made, 'a'])
})
