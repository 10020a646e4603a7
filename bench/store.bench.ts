/*
 * Times drags, undo and redo in a store with 270 images in 30 groups, and weighs the memory that
 * undo steps hold. The drags are compared with movePlain, which changes the same image in a plain
 * copy. Then 1000 undoable moves fill the history between two readings of the heap. The undos and
 * redos at the end live on that history, so their order matters.
 */
import v8 from 'node:v8'
import vm from 'node:vm'
import { configureStore, Tuple } from '@reduxjs/toolkit'
import type { Element, Scene } from '../share/types/element'
import { setPosition, setSize } from '../ui/model/geometry/elementPlacement'
import { addChildElement, newGroup, newScene } from '../ui/model/scene/sceneTree'
import { ImageElement } from '../ui/model/templates/elementTemplates'
import { createNewElement } from '../ui/model/templates/newElement'
import { dispatchUndoable } from '../ui/store/dispatchUndoable'
import { redo, undo } from '../ui/store/history'
import { rootReducer } from '../ui/store/rootReducer'
import { loadScene } from '../ui/store/watchface/document'
import { setMultipleTransformProperty } from '../ui/store/watchface/geometry'
import { getElementById } from '../ui/store/watchface/sceneSelectors'
import { changeCurrentElementsDone } from '../ui/store/watchface/selection'
import { measure, type Report } from './measure'
import { movePlain } from './movePlain'

const GROUPS = 30
const STEPS = 1000

export default function benchStore(report: Report): void {
  // An empty Tuple leaves out the default middleware, whose checks of the state in development
  // would be timed as well.
  const store = configureStore({ reducer: rootReducer, middleware: () => new Tuple() })
  store.dispatch(loadScene([makeScene()]))
  const getHistory = () => store.getState().watchface
  const scene = getHistory().present.scenes[0] as Scene
  const id = scene.child[20]?.child?.[5]?.id ?? ''
  store.dispatch(changeCurrentElementsDone({ elements: [id] }))
  // Step 150 goes to 50, 10. The same place comes back only after 700 steps, so each step really
  // moves the image, while its size stays the 20 by 20 of makeScene.
  const move = (at: number) =>
    setMultipleTransformProperty([{ id, rect: { x: at % 100, y: at % 70, width: 20, height: 20 } }])

  let copy = scene
  const plain = measure(STEPS, at => {
    copy = movePlain(copy, [20, 5], at)
  })
  report(`two numbers change in a plain copy of ${GROUPS * 9} images`, plain)
  const dragged = measure(STEPS, at => store.dispatch(move(at)))
  report('an image is dragged a step', dragged, { more: 1, than: plain })
  const read = (at: number) => {
    // The lookup comes after a change, so it cannot just repeat an answer for the same state. The
    // figure includes the dispatch.
    store.dispatch(move(at))
    getElementById(getHistory().present, id)
  }
  report('an image is dragged a step and found by its id', measure(STEPS, read), { high: 2 })

  // Garbage of the drags above is collected first, or its release would hide what the history
  // takes.
  const before = measureMemory()
  for (let at = 0; at < STEPS; at++) {
    dispatchUndoable(store.dispatch, move(at))
    getElementById(getHistory().present, id)
  }
  const kilobytes = (measureMemory() - before) / 1024
  const wholeCopy = JSON.stringify(scene).length / 1024
  report(`memory of each of ${getHistory().past.length} undo steps, in KB`, kilobytes / STEPS)
  report('the whole document as text, in KB', wholeCopy)

  report(
    'one undo',
    measure(STEPS / 2, () => store.dispatch(undo())),
    1,
  )
  // There is something to redo only because the undos ran just before.
  report(
    'one redo',
    measure(STEPS / 2, () => store.dispatch(redo())),
  )
}

/** Bytes in use, without garbage. */
function measureMemory(): number {
  // V8 gives gc only to contexts made after the flag is set, so it is fetched from a new one.
  v8.setFlagsFromString('--expose-gc')
  vm.runInNewContext('gc')()
  return process.memoryUsage().heapUsed
}

function makeScene(): Scene {
  const scene = newScene()
  for (let group = 0; group < GROUPS; group++) {
    const images = Array.from({ length: 9 }, (_, index) => {
      const image: Element = createNewElement(ImageElement)
      setPosition(image, { x: group + index * 10, y: index * 10 })
      setSize(image, 20, 20)
      addChildElement(scene, image)
      return image
    })
    newGroup(images, scene)
  }
  return scene
}
