import { expect, test } from 'vitest'
import type { ContainerElement, EdgePosition, Element, Scene } from '../../../share/types/element'
import {
  AnalogClockElement,
  AnalogHandElementHour,
  ComplicationSlotGroupElement,
  GroupElement,
  ImageElement,
  MaskElement,
} from '../templates/elementTemplates'
import { make } from '../testScene'
import { getElement, getParent, getParents } from '../tree/sceneLookup'
import { moveElements } from './moveElements'
import { addChildElement, newScene } from './sceneTree'

function makeContainer(id: string, template: Element, children: Element[], further?: Partial<Element>): Element {
  const container = make(id, template, undefined, further) as ContainerElement
  for (const child of children) {
    addChildElement(container, child)
  }
  return container
}

function makeScene(): Scene {
  const scene = newScene()
  const slotParts = [make('bound', ImageElement, undefined, { complicationField: 'clipper' })]
  slotParts.push(
    make('text', ImageElement, undefined, { complicationField: 'shortText' }),
    make('icon', ImageElement, undefined, { complicationField: 'icon' }),
  )
  const slot = { type: 'complicationSlot', complicationSlotType: 'circle', clipper: 'bound' } as const
  const makeEdgeSlot = (position: EdgePosition) =>
    make(position, GroupElement, undefined, {
      ...slot,
      child: [make(`${position} bound`)],
      complicationSlotPosition: position,
    })
  const children = [
    make('image'),
    makeContainer('group', GroupElement, [make('inner'), makeContainer('nested', GroupElement, [make('innermost')])]),
    makeContainer('clock', AnalogClockElement, [make('hour', AnalogHandElementHour), make('dial')]),
    makeContainer('mask', MaskElement, [make('clipper'), make('clipped')]),
    makeContainer('other mask', MaskElement, [make('other clipper')]),
    makeContainer('slot', GroupElement, slotParts, slot),
    makeContainer('slot group', ComplicationSlotGroupElement, [makeEdgeSlot('left'), makeEdgeSlot('right')]),
  ]
  for (const child of children) {
    addChildElement(scene, child)
  }
  return scene
}

function drop(scene: Scene, id: string, side: 'before' | 'after', target: string): void {
  moveElements(
    getElement(scene, target),
    getParents(scene, target).reverse(),
    [getElement(scene, id)],
    side === 'after',
  )
}

const getChildIds = (scene: Scene, id: string) => getParent(scene, id).child.map(child => child.id)

test.each([
  ['image', 'after', 'image', 'stays'],
  ['group', 'after', 'innermost', 'stays'],
  ['image', 'after', 'innermost', 'moves'],
  ['innermost', 'before', 'image', 'moves'],
  ['slot', 'after', 'inner', 'stays'],
  ['slot', 'before', 'image', 'moves'],
  ['slot group', 'after', 'inner', 'stays'],
  ['slot group', 'before', 'image', 'moves'],
  ['left', 'after', 'right', 'moves'],
  ['left', 'after', 'image', 'stays'],
  ['image', 'after', 'left', 'stays'],
  ['hour', 'after', 'dial', 'moves'],
  ['hour', 'after', 'image', 'stays'],
  ['image', 'after', 'hour', 'stays'],
  ['text', 'after', 'icon', 'moves'],
  ['text', 'after', 'image', 'stays'],
  ['text', 'before', 'bound', 'stays'],
  ['bound', 'after', 'text', 'stays'],
  ['image', 'before', 'clipper', 'moves'],
  ['group', 'before', 'clipper', 'stays'],
  ['group', 'after', 'clipper', 'moves'],
  ['other mask', 'after', 'clipper', 'stays'],
] as const)('%s, dropped %s %s, %s', (id, side, target, outcome) => {
  const scene = makeScene()
  const known = getChildIds(scene, id)
  drop(scene, id, side, target)
  const ids = getChildIds(scene, id)
  if (outcome === 'stays') {
    expect(ids).toEqual(known)
  } else {
    expect(ids.indexOf(id) - ids.indexOf(target)).toBe(side === 'after' ? 1 : -1)
  }
})

test('what is dropped before the clipper of a mask takes its place, and a clipper that leaves is missed', () => {
  const scene = makeScene()
  const mask = getElement(scene, 'mask')
  drop(scene, 'image', 'before', 'clipper')
  expect(mask.clipper).toBe('image')
  drop(scene, 'image', 'after', 'inner')
  expect([mask.clipper, mask.child?.[0]?.id]).toEqual(['image', 'clipper'])
})

test('a clipper that is dropped above the others is followed by the lowest of them, unless that cannot clip', () => {
  const scene = makeScene()
  drop(scene, 'clipper', 'after', 'clipped')
  expect(getElement(scene, 'mask').clipper).toBe('clipped')
  drop(scene, 'group', 'after', 'clipped')
  drop(scene, 'clipped', 'after', 'clipper')
  expect([getElement(scene, 'mask').clipper, getChildIds(scene, 'clipped')[0]]).toEqual(['clipped', 'group'])
})

test('a container that loses its last child disappears, and so do those around it', () => {
  const scene = makeScene()
  drop(scene, 'inner', 'after', 'image')
  drop(scene, 'innermost', 'after', 'image')
  expect(getChildIds(scene, 'image').slice(0, 4)).toEqual(['image', 'innermost', 'inner', 'clock'])
})

test('a container that is dragged together with its only child leaves the child alone', () => {
  const scene = makeScene()
  const [child, nested] = ['innermost', 'nested'].map(id => getElement(scene, id)) as [Element, Element]
  moveElements(getElement(scene, 'image'), [scene], [child, nested], true)
  expect(getChildIds(scene, 'image').slice(0, 3)).toEqual(['image', 'innermost', 'group'])
})

test.each([
  [true, ['inner', 'innermost', 'dial', 'image']],
  [false, ['image', 'dial', 'innermost', 'inner']],
])('of several elements the last one ends nearest to the target (after it: %s)', (after, order) => {
  const scene = makeScene()
  const elements = ['image', 'dial', 'innermost'].map(id => getElement(scene, id))
  moveElements(getElement(scene, 'inner'), getParents(scene, 'inner').reverse(), elements, after)
  expect(getChildIds(scene, 'inner')).toEqual(order)
})
