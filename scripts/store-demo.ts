// Builds a face in the store, drags one of its layers through 100 places, then undoes and redoes it:
// store-demo.ts
import { configureStore, Tuple } from '@reduxjs/toolkit'
import type { Element } from '../share/types/element'
import { getPlacement } from '../ui/model/geometry/elementMatrices'
import { dispatchUndoable, dispatchUndoableEnd, dispatchUndoableStart } from '../ui/store/dispatchUndoable'
import { redo, undo } from '../ui/store/history'
import { rootReducer } from '../ui/store/rootReducer'
import { setMultipleTransformProperty } from '../ui/store/watchface/geometry'
import { makeGroup } from '../ui/store/watchface/grouping'
import { addShape } from '../ui/store/watchface/newLayers'
import { getAllElementsWithLayerViewOrder, getCurrentElements } from '../ui/store/watchface/sceneSelectors'
import { setSelectedElementAllDone } from '../ui/store/watchface/selection'

const store = configureStore({ reducer: rootReducer, middleware: () => new Tuple() })
const getFace = () => store.getState().watchface.present

for (const shape of ['Ellipse', 'Rectangle', 'Arc'] as const) {
  dispatchUndoable(store.dispatch, addShape({ shape }))
}
const [arc, rectangle] = getAllElementsWithLayerViewOrder(getFace()) as [Element, Element]
store.dispatch(setSelectedElementAllDone({ elements: [arc.id, rectangle.id] }))
dispatchUndoable(store.dispatch, makeGroup())
print('a new face')

const [group] = getCurrentElements(getFace()) as [Element]
const { position, width, height } = getPlacement(group)
dispatchUndoableStart(store.dispatch)
for (let step = 1; step <= 100; step++) {
  const rect = { x: position.x + step, y: position.y + step / 2, width, height }
  store.dispatch(setMultipleTransformProperty([{ id: group.id, rect }]))
}
dispatchUndoableEnd(store.dispatch)
print('the group dragged through 100 places')

store.dispatch(undo())
print('one undo')
store.dispatch(redo())
print('one redo')

function print(title: string): void {
  const { past, future } = store.getState().watchface
  console.log(`\n${title} (${past.length} to undo, ${future.length} to redo)`)
  for (const element of getAllElementsWithLayerViewOrder(getFace())) {
    const { x, y } = getPlacement(element).position
    console.log(`  ${element.name.padEnd(14)}${x.toFixed(1)}, ${y.toFixed(1)}`)
  }
}
