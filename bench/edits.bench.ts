/*
 * Times edits of a scene and the paste of 500 elements, and hands the times of each run to the
 * report. The edits and the paste start from one frozen scene of 100 images in a group. It never
 * changes itself, because `createNextState` gives a new state for what a recipe does to the draft.
 * The bare loop over the widths has no limit and shows what the draft alone costs, beside the
 * resize of the group through the model.
 */
import { createNextState } from '@reduxjs/toolkit'
import type { Scene } from '../share/types/element'
import { deepClone } from '../share/util/objects'
import { updateElementPropertyValue } from '../ui/model/edits/propertyUpdates'
import { setPosition } from '../ui/model/geometry/elementPlacement'
import { pasteElements } from '../ui/model/scene/pasteElements'
import { addChildElement, newGroup, newScene } from '../ui/model/scene/sceneTree'
import { ImageElement } from '../ui/model/templates/elementTemplates'
import { createNewElement } from '../ui/model/templates/newElement'
import { measure, type Report } from './measure'

export default function benchEdits(report: Report): void {
  // The empty recipe changes nothing, but Immer freezes the scene that it hands back, so the first
  // timed edit does not pay for that.
  const scene = createNextState(makeScene(100), () => {})
  const group = getGroupId(scene)
  let state = scene
  const bare = measure(200, step => {
    const factor = 1 + step / 1000
    // Starts from `scene` and not from `state`, so the factors do not pile up: step 100 gives 1.1
    // times the first width.
    state = createNextState(scene, draft => {
      for (const child of draft.child[0]?.child ?? []) {
        if (child.categories.dimension) {
          child.categories.dimension.properties.width.value *= factor
        }
      }
    })
  })
  report('100 elements get a pixel wider', bare)
  // From here on each step builds on the one before. The width runs from 500 to 599 and starts
  // again, so two steps in a row ask for different widths.
  state = scene
  const scale = measure(200, step => {
    state = createNextState(state, draft =>
      updateElementPropertyValue(draft, group, 'dimension', 'width', 500 + (step % 100)),
    )
  })
  report('a group of 100 elements gets a pixel wider', scale, 2)

  const content = JSON.stringify(makeScene(500).child[0]?.child)
  report(
    'the text of 500 elements is read',
    measure(20, () => JSON.parse(content)),
  )
  const paste = measure(20, () =>
    createNextState(scene, draft => {
      pasteElements(draft, undefined, [], content)
    }),
  )
  report('500 elements are pasted', paste, 50)
}

function makeScene(count: number): Scene {
  const scene = newScene()
  const images = Array.from({ length: count }, (_, index) => {
    const image = createNewElement(ImageElement)
    // Twenty images to a row, 20 apart: index 45 lands at x 100, y 40.
    setPosition(image, { x: (index % 20) * 20, y: Math.floor(index / 20) * 20 })
    addChildElement(scene, image)
    return image
  })
  newGroup(images, scene)
  return deepClone(scene)
}

const getGroupId = (scene: Scene): string => scene.child[0]?.id ?? ''
