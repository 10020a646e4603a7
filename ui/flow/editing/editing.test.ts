/*
 * Runs editing commands on a store with its flows and checks the layer tree, the selection and the
 * clipboard they leave. Expectations follow a dispatch without waiting, so the flows behind these
 * commands have to finish within it. Where a command must count as one step, it goes through
 * dispatchUndoable and a single undo has to bring back the state before it.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import { expect, test } from 'vitest'
import { getColorValue } from '../../model/elements/elementAccessors'
import { updateElementProperty } from '../../model/elements/elementProperties'
import { make, makeGroup } from '../../model/testScene'
import {
  copySelected,
  duplicateSelected,
  pasteSelected,
  styleCopySelected,
  stylePasteSelected,
} from '../../store/clipboard'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { setLayerSearchText } from '../../store/editor/editor'
import { undo } from '../../store/history'
import { getClipboardContent } from '../../store/select/clipboard'
import { describeTree, getFace, getFaceElement, getFaceScene, openTestFace } from '../../store/testStore'
import { setIsAodEnabled } from '../../store/watchface/layerStates'
import { deleteSelected } from '../../store/watchface/layerTree'
import {
  addColon,
  addComplicationSlot,
  addComplicationSlotGroup,
  addDate,
  addDigitalClock,
  addText,
} from '../../store/watchface/newLayers'
import { changeCurrentElementsDone, setSelectedElementAll } from '../../store/watchface/selection'
import { createAppStore } from '../appStore'

/**
 * One layer stands outside the group and two inside, so the described tree tells at which level a
 * change has landed.
 */
const openFace = (selected: string[] = []) =>
  openTestFace([make('a'), makeGroup('group', [0, 0, 50, 50], [make('b'), make('c')])], selected, createAppStore())

// The selected b lies in the group, yet new layers go to the end of the top level. Only its
// duplicate stays in the group, behind the last child.
test.each<[UnknownAction, string]>([
  [addText(), 'a group(b c) Text 1'],
  [addColon(), 'a group(b c) Colon 1'],
  [addDate({ type: 'icuDate' }), 'a group(b c) Date 1'],
  [addDigitalClock({ digitalClockTypes: ['hh_10', 'hh_1'] }), 'a group(b c) Variable(H10 H)'],
  [addComplicationSlot({ type: 'circle' }), 'a group(b c) Circle Complication(Slot bound Icon Text Title)'],
  [duplicateSelected(), 'a group(b c b copy)'],
  [deleteSelected(), 'a group(c)'],
])('$type is one step', (action, after) => {
  const store = openFace(['b'])
  const before = getFace(store)
  dispatchUndoable(store.dispatch, action)
  expect(describeTree(getFaceScene(store))).toBe(after)
  store.dispatch(undo())
  // The very same object has to return, not an equal one. A command that took two steps would be
  // undone only halfway and fail here.
  expect(getFace(store)).toBe(before)
})

test('a copied style goes to all selected layers in one step', () => {
  const red = make('red')
  updateElementProperty(red, 'color', 'color', { r: 255, g: 0, b: 0, a: 90 })
  const store = openTestFace([red, make('a'), make('b')], ['red'], createAppStore())
  store.dispatch(styleCopySelected())
  store.dispatch(changeCurrentElementsDone({ elements: ['a', 'b'] }))
  const before = getFace(store)
  dispatchUndoable(store.dispatch, stylePasteSelected())
  // The source is still one of the three layers, so it is compared along with the two that
  // received its style.
  expect(getFaceScene(store).child.map(getColorValue)).toEqual(Array(3).fill(getColorValue(red)))
  store.dispatch(undo())
  expect(getFace(store)).toBe(before)
})

test('what is added in the always-on view is hidden in the normal one', () => {
  const store = openFace()
  store.dispatch(setIsAodEnabled({ value: true }))
  store.dispatch(addColon())
  // Adding a layer also selects it, which is how its id is found.
  const [id = ''] = getFace(store).selectedElements
  const { visible, visibleOnAOD, categories } = getFaceElement(store, id)
  // The visibility within the text category has to agree with that of the element in the normal
  // view.
  expect([visible, visibleOnAOD, categories.text?.visibility]).toEqual([false, true, false])
})

test('a missing slot comes back into its group in one step', () => {
  const store = openFace()
  store.dispatch(addComplicationSlotGroup({ type: 'edgeDuo' }))
  const [parent = ''] = getFace(store).selectedElements
  const getPlaces = () => getFaceElement(store, parent).child?.map(slot => slot.complicationSlotPosition)
  expect(getPlaces()).toEqual(['left', 'right'])
  // The first child is the left slot, which is then deleted so that it can come back.
  store.dispatch(changeCurrentElementsDone({ elements: [getFaceElement(store, parent).child?.[0]?.id ?? ''] }))
  store.dispatch(deleteSelected())
  dispatchUndoable(
    store.dispatch,
    addComplicationSlot({ type: 'edge', position: 'left', parent, autoPlacement: false }),
  )
  // The position is a value of the slot and not its index: the left slot returns at the end of the
  // list.
  expect(getPlaces()).toEqual(['right', 'left'])
  store.dispatch(undo())
  // The undo takes back only the return of the slot, so the deletion before it still holds.
  expect(getPlaces()).toEqual(['right'])
})

test('"select all" takes what the layer list shows, a group for its content', () => {
  const store = openFace()
  store.dispatch(setSelectedElementAll())
  // The group stands for b and c, and the order is the reverse of the scene's.
  expect(getFace(store).selectedElements).toEqual(['group', 'a'])
  // The search ignores case. It leaves c as the match, which is now selected itself in place of
  // its group.
  store.dispatch(setLayerSearchText({ info: 'C' }))
  store.dispatch(setSelectedElementAll())
  expect(getFace(store).selectedElements).toEqual(['c'])
})

// Each row picks the same three layers in another order, and the result must not depend on it.
test.each([
  ['a', 'b', 'c'],
  ['c', 'b', 'a'],
  ['b', 'c', 'a'],
])('copies keep the order of their layers, picked as %s %s %s', (...picked) => {
  const store = openTestFace([make('a'), make('b'), make('c')], picked, createAppStore())
  store.dispatch(copySelected())
  store.dispatch(duplicateSelected())
  store.dispatch(pasteSelected())
  // Duplicating and pasting add three copies each, and both sets repeat the order a, b, c.
  expect(describeTree(getFaceScene(store))).toBe('a b c a copy b copy c copy a copy b copy c copy')
})

test('the clipboard keeps what was copied, also while something else is duplicated', () => {
  const store = openFace(['a'])
  store.dispatch(copySelected())
  const content = getClipboardContent(store.getState())
  store.dispatch(changeCurrentElementsDone({ elements: ['c'] }))
  store.dispatch(duplicateSelected())
  // Duplicating c must leave the copied a in place, as the same object.
  expect(getClipboardContent(store.getState())).toBe(content)
  // With nothing selected, the pasted layer goes to the top level.
  store.dispatch(changeCurrentElementsDone({ elements: [] }))
  store.dispatch(pasteSelected())
  store.dispatch(undo())
  // The undo removes the pasted layer but not the clipboard's content, so it can be pasted again
  // and the tree ends with a single copy of a.
  store.dispatch(pasteSelected())
  expect(describeTree(getFaceScene(store))).toBe('a group(b c c copy) a copy')
  store.dispatch(styleCopySelected())
  expect(store.getState().clipboard.clipboardType).toBe('Style')
})
