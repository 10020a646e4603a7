import { expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import { addChildElement, newScene } from '../scene/sceneTree'
import { ImageElement, RoundRectElement } from '../templates/elementTemplates'
import { make, makeGroup } from '../testScene'
import { updateTransformInfo } from './canvasTransforms'
import { updateBound } from './containerBounds'
import { getPlacement } from './elementMatrices'

function getBox(element: Element): number[] {
  const { position, width, height } = getPlacement(element)
  return [position.x, position.y, width, height]
}

test('a container that is resized scales everything in it, and corners stay within their box', () => {
  const round = make('round', RoundRectElement, [0, 0, 100, 100])
  const inner = makeGroup('inner', [0, 0, 100, 100], [round])
  const image = make('image', ImageElement, [40, 20, 60, 10])
  const group = makeGroup('group', [7, 7, 100, 100], [inner, image])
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
  const image = make('image', ImageElement, [1, 2, 0, 0])
  const group = makeGroup('group', [0, 0, 0, 0], [image])
  updateTransformInfo(group, { rect: { x: 0, y: 0, width: 50, height: 50 } })
  expect([group, image].map(getBox)).toEqual([
    [0, 0, 50, 50],
    [1, 2, 0, 0],
  ])
})

test('boxes fit all children of a group that have a place, but only what clips a mask', () => {
  const fitBoxes = (further: Partial<Element>) => {
    const scene = newScene()
    const placed = [make('a', ImageElement, [30, 40, 10, 10]), make('b', ImageElement, [90, 40, 10, 20])]
    const children = [...placed, { ...make('placeless'), categories: {} }]
    const container = makeGroup('container', [1, 1, 5, 5], children, further)
    const outer = makeGroup('outer', [0, 0, 1, 1], [container])
    addChildElement(scene, outer)
    updateBound(container, scene)
    return [outer, container, ...placed].map(getBox)
  }
  expect(fitBoxes({})).toEqual([
    [31, 41, 70, 20],
    [0, 0, 70, 20],
    [0, 0, 10, 10],
    [60, 0, 10, 20],
  ])
  expect(fitBoxes({ type: 'mask', clipper: 'a' })).toEqual([
    [31, 41, 10, 10],
    [0, 0, 10, 10],
    [0, 0, 10, 10],
    [60, 0, 10, 20],
  ])
})
