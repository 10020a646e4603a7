/*
 * Tests the lookups that the selectors offer on the document, and the actions that open, replace
 * and trim it. The scenes are small and the expected orders are spelled out as ids. Two things
 * matter beyond plain results: lookups must follow edits and undo, and they must return the same
 * objects when nothing they depend on has changed.
 */
import { expect, test } from 'vitest'
import { createStyleGroup } from '../../model/styles/styleGroups'
import { getNextElementIndex } from '../../model/templates/newElement'
import { make, makeGroup, makeTestScene } from '../../model/testScene'
import { dispatchUndoable } from '../dispatchUndoable'
import { undo } from '../history'
import { getFace, makeStore, openTestFace } from '../testStore'
import { initWatchfaceSlice, loadScene, removeScene, setStyleGroup } from './document'
import { setTransformProperty } from './geometry'
import { changeOrderFrontAllSelected, moveToRoot } from './layerTree'
import {
  getAllAncestorsOfSelectedElements,
  getAllDescendantsOfSelectedElements,
  getAllElementIdWithLayerViewOrder,
  getAllElementItemsOfCurrentScene,
  getCurrentElements,
  getElementById,
  getParentByChildId,
  getParentPathById,
  sortWithLayerViewOrder,
} from './sceneSelectors'
import { changeCurrentElementsDone } from './selection'
import { getWatchfaceInitialState } from './state'

const openFace = (selected?: string[]) =>
  openTestFace([make('a'), make('b'), makeGroup('group', [0, 0, 50, 50], [make('c'), make('d')])], selected)

test('the index lists the layers from the top and finds the containers', () => {
  const face = getFace(openFace(['a', 'c', 'group']))
  const [scene, ...layers] = getAllElementItemsOfCurrentScene(face)
  // Later children lie on top, so the list runs backwards through the tree, and a group stands
  // before what it holds.
  expect(layers.map(({ id }) => id).join(' ')).toBe('group d c b a')
  expect(getParentPathById(face, 'd').map(({ id }) => id)).toEqual(['group', scene?.id])
  // The scene has no container, and an unknown id gives undefined as well, whereas
  // `getElementById` below throws for it.
  expect([getParentByChildId(face, scene?.id ?? ''), getParentByChildId(face, 'nobody')]).toEqual([
    undefined,
    undefined,
  ])
  expect(() => getElementById(face, 'nobody')).toThrow('failed to get element for nobody')
  expect(sortWithLayerViewOrder(face).map(({ id }) => id)).toEqual(['group', 'c', 'a'])
  expect(getAllAncestorsOfSelectedElements(face)).toEqual(['group'])
  // An element without children stands for itself. Here c comes twice, once as selected and once
  // as a child of the selected group.
  expect(getAllDescendantsOfSelectedElements(face).map(({ id }) => id)).toEqual(['a', 'c', 'c', 'd'])
})

test('the index follows layers that change their place, and an undo', () => {
  const store = openFace(['a', 'b'])
  const list = () => [...getAllElementIdWithLayerViewOrder(getFace(store))].join(' ')
  dispatchUndoable(store.dispatch, changeOrderFrontAllSelected())
  expect(list()).toBe('b a group d c')
  store.dispatch(changeCurrentElementsDone({ elements: ['c'] }))
  dispatchUndoable(store.dispatch, moveToRoot())
  // The element lands directly above the group it has left, not at the very top.
  expect(list()).toBe('b a c group d')
  store.dispatch(undo())
  // The selection was changed by a plain dispatch, so this single undo takes back the move to the
  // root.
  expect(getParentByChildId(getFace(store), 'c')?.id).toBe('group')
})

test('elements that an edit does not touch stay the same records, and so do lists that hold the same', () => {
  const store = openFace(['b', 'd'])
  const before = getFace(store)
  const getElements = () => ['a', 'b', 'd', 'group', 'c'].map(id => getElementById(getFace(store), id))
  const getLists = () =>
    [
      getAllElementIdWithLayerViewOrder,
      getCurrentElements,
      sortWithLayerViewOrder,
      getAllAncestorsOfSelectedElements,
      getAllDescendantsOfSelectedElements,
    ].map((select): readonly unknown[] => select(getFace(store)))
  const [elements, lists] = [getElements(), getLists()]
  store.dispatch(setTransformProperty({ id: 'c', rect: { x: 1, y: 2, width: 3, height: 4 } }))
  expect(getFace(store)).not.toBe(before)
  // Editing c makes new records for c and for the group around it. Its sibling d and the elements
  // outside the group are still the same objects.
  expect(getElements().map((element, at) => element === elements[at])).toEqual([true, true, true, false, false])
  getLists().forEach((list, at) => {
    // Compares by identity, not by content: a new list with equal entries would fail, although the
    // document itself is a new object.
    expect(list).toBe(lists[at])
  })
})

test('a document that is opened brings its size, its numbering and the style sets that still hold something', () => {
  const store = makeStore()
  store.dispatch(initWatchfaceSlice(getWatchfaceInitialState({ w: 200, h: 300 })))
  store.dispatch(
    loadScene([
      makeTestScene([
        make('a'),
        make('b'),
        make('hidden', undefined, undefined, { visible: false, visibleOnAOD: false }),
      ]),
    ]),
  )
  // Loading three elements moves the numbering on, so the next one is 4.
  expect(getNextElementIndex('image')).toBe(4)
  const styleGroups = [['a', 'gone'], ['gone'], ['hidden']].map(createStyleGroup)
  store.dispatch(setStyleGroup({ ...getFace(store).styleGroup, styleGroups }))
  // The missing member is taken out of the first set, and the second set, left empty, disappears.
  // An element that is invisible in both views still counts as present.
  expect(getFace(store).styleGroup.styleGroups).toMatchObject([{ elements: ['a'] }, { elements: ['hidden'] }])
  store.dispatch(removeScene({ currentScene: 0 }))
  expect(getFace(store).scenes).toHaveLength(1)
  store.dispatch(initWatchfaceSlice())
  // Without a payload the default size of 450 replaces the width of 200 given above, and the
  // numbering starts at 1 again.
  expect(getFace(store).scenes[0]?.categories.dimension?.properties.width.value).toBe(450)
  expect(getNextElementIndex('image')).toBe(1)
})
