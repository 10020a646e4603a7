/*
 * Times edits of a scene with 2000 images in 200 groups, as Immer carries them out. An edit is
 * wrapped by inStore into a function from one scene to the next, and measureDrag passes each
 * result on to the following step. The same move in a plain copy, made by movePlain, is the base
 * that the first edit is held against. Further scenes cover a group of groups and a move of many
 * elements at once.
 */
import { createNextState } from '@reduxjs/toolkit'
import type { ContainerElement, Element, Scene } from '../share/types/element'
import { updateTransformInfo } from '../ui/model/geometry/canvasTransforms'
import { updateBound } from '../ui/model/geometry/containerBounds'
import { setPosition } from '../ui/model/geometry/elementPlacement'
import { shouldHide, shouldLock } from '../ui/model/scene/layerStates'
import { moveElements } from '../ui/model/scene/moveElements'
import { addChildElement, newGroup, newScene, updateBoundWithChild } from '../ui/model/scene/sceneTree'
import { ImageElement } from '../ui/model/templates/elementTemplates'
import { createNewElement } from '../ui/model/templates/newElement'
import { getChildrenElements, getElement, getParent } from '../ui/model/tree/sceneLookup'
import { measure, type Report } from './measure'
import { movePlain } from './movePlain'

const GROUPS = 200
const STEPS = 100

export default function benchScene(report: Report): void {
  // The empty recipe changes nothing, but Immer freezes what it returns, so the steps start from a
  // frozen tree like one in a store.
  const scene = createNextState(makeScene(), () => {})
  const id = scene.child[100]?.child?.[5]?.id ?? ''
  const size = { width: 20, height: 20 }

  // The path 100, 5 leads to the element whose id was taken above; both have to change together,
  // or the comparison is between different moves.
  const plain = measureDrag(scene, (state, at) => movePlain(state, [100, 5], at))
  report(`two numbers change in a plain copy of ${GROUPS * 10} elements`, plain)
  const drag = inStore((draft, at) => updateTransformInfo(getElement(draft, id), { rect: { x: at, y: at, ...size } }))
  report('an element moves a step', measureDrag(scene, drag), { more: 0.2, than: plain })
  const fit = inStore((draft, at) => {
    setPosition(getElement(draft, id), { x: at, y: at })
    updateBound(getParent(draft, id), draft)
  })
  report('an element moves a step and its group is fitted to it', measureDrag(scene, fit))

  // The void drops what newGroup returns, because Immer throws when a recipe changes its draft and
  // also returns another value.
  const nested = createNextState(scene, draft => void newGroup([...draft.child], draft))
  const moveAll = inStore((draft, at) => {
    const [group] = draft.child as [Element]
    setPosition(group, { x: at, y: at })
    updateBoundWithChild(draft, [group])
  })
  report(`a group of ${GROUPS} groups moves a step`, measureDrag(nested, moveAll), 100)

  const crowd = createNextState(makeCrowd(), () => {})
  // Every round starts from the same crowd and its result is dropped, so there are always 100
  // elements left to move.
  report(
    '100 elements move into a group of 1000',
    measure(10, () => createNextState(crowd, moveIntoGroup)),
  )

  const all = getChildrenElements(scene)
  // The lock is looked up only for elements that are not hidden, and one measured time covers the
  // whole list.
  const isUntouchable = (element: Element) => shouldHide(scene, element) || shouldLock(scene, element)
  report(
    'which elements are hidden or locked',
    measure(STEPS, () => all.filter(isUntouchable)),
    2,
  )
}

function makeScene(): Scene {
  const scene = newScene()
  for (let group = 0; group < GROUPS; group++) {
    const images = Array.from({ length: 10 }, (_, index) => {
      const image = createNewElement(ImageElement)
      // Image 2 of group 3 lies at 23, 20, so neighbouring groups are one pixel apart and overlap.
      setPosition(image, { x: group + index * 10, y: index * 10 })
      addChildElement(scene, image)
      return image
    })
    // The images are already children of the scene when they are grouped.
    newGroup(images, scene)
  }
  return scene
}

/** A group of 1000 elements with 100 others in front of it. */
function makeCrowd(): Scene {
  const scene = newScene()
  const images = Array.from({ length: 1100 }, (_, index) => {
    const image = createNewElement(ImageElement)
    setPosition(image, { x: index % 400, y: index % 300 })
    addChildElement(scene, image)
    return image
  })
  // The first 1000 images go into the group and the last 100 stay direct children of the scene.
  newGroup(images.slice(0, 1000), scene)
  return scene
}

function moveIntoGroup(scene: Scene): void {
  // This counts on the group being the first child; all that follows it is moved to the place of
  // the group's child 500.
  const [group, ...others] = scene.child as [ContainerElement, ...Element[]]
  moveElements(group.child[500] as Element, [group, scene], others)
}

/** Each step starts from what the last one left, like a drag in the store. */
function measureDrag(scene: Scene, move: (scene: Scene, at: number) => Scene): number[] {
  let state = scene
  return measure(STEPS, step => {
    state = move(state, step)
  })
}

const inStore = (edit: (draft: Scene, at: number) => void) => (scene: Scene, at: number) =>
  createNextState(scene, draft => edit(draft, at))
