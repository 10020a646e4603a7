/*
 * Times moves of one element among 300 that belong to 30 style sets, and the search for
 * corrections that follows each move. The store has no middleware, so nothing corrects the sets by
 * itself and the two finders are called by hand. Their time is part of the whole step and is also
 * kept apart in a list of its own. The corrections are added up, with a limit of 0.
 */
import { configureStore, Tuple } from '@reduxjs/toolkit'
import type { Element } from '../share/types/element'
import { findMemberCorrections, findStyleCorrections } from '../ui/flow/editing/styleGroupCorrections'
import { addChildElement, newScene } from '../ui/model/scene/sceneTree'
import { setStyleRes } from '../ui/model/styles/elementStyles'
import { createStyleGroup } from '../ui/model/styles/styleGroups'
import { ImageElement } from '../ui/model/templates/elementTemplates'
import { createNewElement } from '../ui/model/templates/newElement'
import { rootReducer } from '../ui/store/rootReducer'
import { loadScene } from '../ui/store/watchface/document'
import { moveAfter } from '../ui/store/watchface/layerTree'
import { changeCurrentElementsDone } from '../ui/store/watchface/selection'
import { setStyleGroups } from '../ui/store/watchface/styleGroups'
import { measure, type Report } from './measure'

const SETS = 30
const ELEMENTS = 300
const MOVES = 400

export default function benchStyles(report: Report): void {
  const store = configureStore({ reducer: rootReducer, middleware: () => new Tuple() })
  const images = Array.from({ length: ELEMENTS }, makeStyledImage)
  const scene = newScene()
  for (const image of images) {
    addChildElement(scene, image)
  }
  store.dispatch(loadScene([scene]))
  const ids = images.map(({ id }) => id)
  store.dispatch(
    setStyleGroups(
      Array.from({ length: SETS }, (_, set) => createStyleGroup(ids.slice(set * 10, set * 10 + 10), set + 1)),
    ),
  )
  store.dispatch(changeCurrentElementsDone({ elements: [ids[7] ?? ''] }))

  let corrections = 0
  const times: number[] = []
  const move = measure(MOVES, step => {
    // Step 250 aims at image 150. The targets are images 100 to 199, never the selected image 7 or
    // another of its set, and each step has a different one from the last.
    store.dispatch(moveAfter({ target: ids[100 + (step % 100)] ?? '' }))
    const start = performance.now()
    corrections += findMemberCorrections(store.getState()).length + findStyleCorrections(store.getState()).length
    times.push(performance.now() - start)
  })
  report(`one of ${ELEMENTS} elements in ${SETS} style sets is moved`, move)
  // However often measure calls the step, only the last 400 times count.
  report('the sets are kept in step', times.slice(-MOVES), 1)
  report('corrections that this makes', corrections, 0)
}

function makeStyledImage(): Element {
  const image = createNewElement(ImageElement)
  // An image without this property would leave the value on an object that is thrown away.
  Object.assign(image.categories.image?.properties.image ?? {}, { value: 'own' })
  for (const path of ['1', '2', '3']) {
    setStyleRes(image, { name: path, path })
  }
  return image
}
