import { expect, test } from 'vitest'
import type { ContainerElement, Element } from '../../../share/types/element'
import type { Bound } from '../../../share/types/geometry'
import { addChildElement, newScene } from '../scene/sceneTree'
import { GroupElement, ImageElement, RoundRectElement } from '../templates/elementTemplates'
import { createNewElement } from '../templates/newElement'
import { updateTransformInfo } from './canvasTransforms'
import { updateBound } from './containerBounds'
import { getPlacement } from './elementMatrices'
import { setPosition, setSize } from './elementPlacement'

function makeGroup(box: Bound, children: Element[]): ContainerElement {
  const group = place(createNewElement(GroupElement), box)
  for (const child of children) {
    addChildElement(group, child)
  }
  return group
}

function place<Placed extends Element>(element: Placed, box: Bound): Placed {
  setPosition(element, box)
  setSize(element, box.width, box.height)
  return element
}

const makeImage = (box: Bound) => place(createNewElement(ImageElement), box)

function getBox(element?: Element): number[] {
  const { position, width, height } = getPlacement(element ?? ImageElement)
  return [position.x, position.y, width, height]
}

test('a container that is resized scales everything in it, and corners stay within their box', () => {
  const round = place(createNewElement(RoundRectElement), { x: 0, y: 0, width: 100, height: 100 })
  const inner = makeGroup({ x: 0, y: 0, width: 100, height: 100 }, [round])
  const image = makeImage({ x: 40, y: 20, width: 60, height: 10 })
  const group = makeGroup({ x: 7, y: 7, width: 100, height: 100 }, [inner, image])
  updateTransformInfo(group, { rect: { x: 5, y: 6, width: 200, height: 50 } })
  expect([group, inner, round, image].map(getBox)).toEqual([
    [5, 6, 200, 50],
    [0, 0, 200, 50],
    [0, 0, 200, 50],
    [80, 10, 120, 5],
  ])
  expect(round.categories.corner?.properties.radius.value).toEqual({ x: 25, y: 25 })
})

test('a container without a size leaves its children as they are', () => {
  const image = makeImage({ x: 1, y: 2, width: 0, height: 0 })
  const group = makeGroup({ x: 0, y: 0, width: 0, height: 0 }, [image])
  updateTransformInfo(group, { rect: { x: 0, y: 0, width: 50, height: 50 } })
  expect([group, image].map(getBox)).toEqual([
    [0, 0, 50, 50],
    [1, 2, 0, 0],
  ])
})

test('boxes fit all children of a group that have a place, but only what clips a mask', () => {
  const boxes = [
    { x: 30, y: 40, width: 10, height: 10 },
    { x: 90, y: 40, width: 10, height: 20 },
  ]
  const fitBoxes = (further: Partial<Element>) => {
    const scene = newScene()
    const children = [...boxes.map(makeImage), { ...createNewElement(ImageElement), categories: {} }]
    const container = Object.assign(makeGroup({ x: 1, y: 1, width: 5, height: 5 }, children), further)
    addChildElement(scene, makeGroup({ x: 0, y: 0, width: 1, height: 1 }, [container]))
    updateBound(container, scene)
    return [scene.child[0], ...[container, ...container.child].slice(0, 3)].map(getBox)
  }
  expect(fitBoxes({})).toEqual([
    [31, 41, 70, 20],
    [0, 0, 70, 20],
    [0, 0, 10, 10],
    [60, 0, 10, 20],
  ])
  expect(fitBoxes({ type: 'mask', clipper: 'any' })).toEqual([
    [31, 41, 10, 10],
    [0, 0, 10, 10],
    [0, 0, 10, 10],
    [60, 0, 10, 20],
  ])
})
