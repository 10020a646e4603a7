import type { Dispatch, UnknownAction } from '@reduxjs/toolkit'
import { expect, test } from 'vitest'
import type { Element } from '../../share/types/element'
import { isElementMask } from '../model/elements/elementTypes'
import { getPlacement } from '../model/geometry/elementMatrices'
import { turnBy } from '../model/geometry/elementPlacement'
import { getBound } from '../model/geometry/geometry'
import { ArcElement } from '../model/templates/elementTemplates'
import { make, makeRandom, pick } from '../model/testScene'
import { getChildrenElements } from '../model/tree/sceneLookup'
import { dispatchColorPickerUndoable, dispatchUndoable } from './dispatchUndoable'
import { canDoRedo, canDoUndo, redo, undo, undoableColorPickerStart, undoableEnd, undoableStart } from './history'
import { getFace, getFaceScene, openTestFace, type TestStore } from './testStore'
import { setMultipleTransformProperty } from './watchface/geometry'
import { makeGroup, makeMask, ungroupTarget } from './watchface/grouping'
import { canGroupSelection, canMaskSelection } from './watchface/groupingRules'
import { deleteSelectedDone, moveAfter, moveBefore } from './watchface/layerTree'
import { setProperty } from './watchface/properties'
import { changeCurrentElementsDone } from './watchface/selection'

type Random = () => number

function openRandomFace(random: Random): TestStore {
  const elements = Array.from({ length: 12 }, (_, at) => {
    const [x = 0, y = 0, width = 0, height = 0] = Array.from({ length: 4 }, () => 10 + random() * 200)
    const element = make(`${at}`, at % 4 ? undefined : ArcElement, [x, y, width, height])
    turnBy(element, at % 3 ? 0 : random() * 90)
    return element
  })
  return openTestFace(elements)
}

/** Some edit that the commands of the editor allow. */
function makeEdit(store: TestStore, random: Random): UnknownAction {
  const face = getFace(store)
  const all = getChildrenElements(getFaceScene(store))
  const { id } = pick(all, random)
  const { position, width, height } = getPlacement(pick(all, random))
  const containers = all.filter(({ child }) => child)
  const siblings = pick([getFaceScene(store), ...containers], random).child ?? []
  const edits = [
    changeCurrentElementsDone({ elements: siblings.filter(() => random() < 0.4).map(sibling => sibling.id) }),
    setMultipleTransformProperty([{ id, rect: { ...position, width: width + 5, height: height + 5 } }]),
    setProperty({ id, category: 'dimension', propName: 'width', propValue: 20 + random() * 200 }),
    setProperty({ id, category: 'rotate', propName: 'rotation', propValue: random() * 360 }),
    moveAfter({ target: id }),
    moveBefore({ target: id }),
    ...(canGroupSelection(face) ? [makeGroup()] : []),
    ...(canMaskSelection(face) ? [makeMask()] : []),
    ...containers.map(container => ungroupTarget({ target: [container.id] })),
    ...(face.selectedElements.length < getFaceScene(store).child.length ? [deleteSelectedDone()] : []),
  ]
  return pick(edits, random)
}

const getMisfits = (store: TestStore): string[] =>
  getChildrenElements(getFaceScene(store)).flatMap((container: Element) => {
    const { child = [], name } = container
    const { minX, minY, w, h } = getBound(isElementMask(container) ? child.slice(0, 1) : child)
    const { width, height } = getPlacement(container)
    const misfit = Math.max(...[minX, minY, width - w, height - h].map(Math.abs))
    return container.child && misfit > 0.001 ? [`${name} by ${misfit}`] : []
  })

test('whatever is done in whatever order, every box fits and every step goes back and forth', () => {
  const plainly = (dispatch: Dispatch, action: UnknownAction) => dispatch(action)
  for (let seed = 1; seed <= 20; seed++) {
    const random = makeRandom(seed)
    const store = openRandomFace(random)
    for (let count = 0; count < 60; count++) {
      const send = pick([dispatchUndoable, dispatchUndoable, dispatchColorPickerUndoable, plainly], random)
      send(store.dispatch, makeEdit(store, random))
      expect(getMisfits(store), `seed ${seed}, edit ${count}`).toEqual([])
      store.dispatch(pick([undo, redo, undoableStart, undoableColorPickerStart, undoableEnd, undoableEnd], random)())
    }
    store.dispatch(undo())
    store.dispatch(redo())
    const { past, present, future } = store.getState().watchface
    const documents = [...past, present, ...future].map(state => JSON.stringify(state))
    for (let count = 0; count < past.length && canDoUndo(store.getState()); count++) {
      store.dispatch(undo())
    }
    const found = [JSON.stringify(getFace(store))]
    while (found.length <= documents.length && canDoRedo(store.getState())) {
      store.dispatch(redo())
      found.push(JSON.stringify(getFace(store)))
    }
    expect(found).toEqual(documents)
  }
})
