import { createNextState } from '@reduxjs/toolkit'
import { expect } from 'vitest'
import type { CategoryKey } from '../../share/types/category'
import type { EdgePosition, Element, Scene } from '../../share/types/element'
import type { PropertyName, PropertyUpdateInfo, PropertyValue } from '../../share/types/propertyChange'
import { deepFreeze } from '../../share/util/deepFreeze'
import { deepClone } from '../../share/util/objects'
import { setPosition, setSize } from './geometry/elementPlacement'
import { addChildElement, newScene } from './scene/sceneTree'
import { modelServices } from './services'
import { GroupElement, ImageElement } from './templates/elementTemplates'
import { createNewElement } from './templates/newElement'

type Box = [x: number, y: number, width: number, height: number]

/** An element whose id and name are the given text. */
export function make(id: string, template: Element = ImageElement, box?: Box, further?: Partial<Element>): Element {
  // The order of the spreads matters: `further` may replace the name, but the id comes last and
  // can't be overridden.
  const element = { ...createNewElement(template), name: id, ...further, id }
  // Without a box the element keeps the place and size that it got from its template.
  if (box) {
    setPosition(element, { x: box[0], y: box[1] })
    setSize(element, box[2], box[3])
  }
  return element
}

export function makeGroup(id: string, box: Box, children: Element[], further?: Partial<Element>): Element {
  // The group starts with an empty child list of its own, and the children are then added one by
  // one, in order, through addChildElement.
  const group = make(id, GroupElement, box, { child: [], ...further })
  for (const child of children) {
    addChildElement(group as Scene, child)
  }
  return group
}

/** A circle slot that shows the first of two layouts. */
export function makeSlot(id: string, box: Box): Element {
  // Only the bound and the text become children of the slot. The icon exists solely in the stored
  // layout of the other type. The bound starts at 0, 0 with the slot's full width and height.
  const [, , width, height] = box
  const text = make(`${id} text`, ImageElement, [10, 20, 40, 8], { complicationField: 'shortText' })
  const icon = make(`${id} icon`, ImageElement, [30, 40, 10, 10], { complicationField: 'icon' })
  const bound = make(`${id} bound`, ImageElement, [0, 0, width, height], { complicationField: 'clipper' })
  const slot = makeGroup(id, box, [bound, text], {
    name: 'Slot',
    type: 'complicationSlot',
    clipper: bound.id,
    complicationSlotType: 'circle',
    fixedComplicationType: 'shortText',
    complicationTypeOrder: ['shortText', 'icon'],
    complicationTypes: {
      shortText: {
        activated: true,
        currentLayout: 'shortText',
        layouts: { shortText: { activated: true, elements: [deepClone(text)] } },
      },
      icon: { activated: false, currentLayout: 'icon', layouts: { icon: { activated: true, elements: [icon] } } },
    },
  })
  const properties = { linkedElementId: { value: text.id } }
  slot.categories.shortText = { type: 'shortText', isExpanded: false, enabled: true, visibility: true, properties }
  return slot
}

/** The record that edits of one property take. */
export const change = <Key extends CategoryKey, Name extends PropertyName<Key>>(
  id: string,
  category: Key,
  propName: Name,
  propValue: PropertyValue<Key, Name>,
) => ({ id, category, propName, propValue }) as unknown as PropertyUpdateInfo<Key, Name>

export function makeTestScene(children: readonly Element[]): Scene {
  const scene = newScene()
  for (const child of children) {
    addChildElement(scene, child)
  }
  // Frozen last, since adding children changes the scene. A test that then writes to it directly
  // gets an error.
  return deepFreeze(scene)
}

/** Makes random numbers between 0 and 1, the same in every run. */
export function makeRandom(seed: number): () => number {
  let state = seed
  return () => {
    // Math.imul keeps the low 32 bits as a signed number, and `>>> 0` turns the sum into 0 to 2 **
    // 32 - 1, so the quotient never reaches 1. Seed 0 gives 1013904223 first, which is about
    // 0.236.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0
    return state / 2 ** 32
  }
}

export function pick<Item>(items: readonly Item[], random: () => number): Item {
  // With `random` below 1 the index stays within the list: 0.236 of 6 items is 1.416, so index 1.
  // An empty list gives undefined in spite of the cast.
  return items[Math.floor(random() * items.length)] as Item
}

/** Edits plain records and a working copy, as the store has it. Both have to come out the same. */
export function editScene(scene: Scene, edit: (scene: Scene) => void): Scene {
  // The edit runs twice, so it must do the same each time: drawing from a shared random generator
  // inside it would make the two results differ.
  const plain = deepClone(scene)
  edit(plain)
  const copied = createNextState(scene, draft => edit(draft))
  expect(copied).toEqual(plain)
  return copied
}

export const edgePositions: readonly EdgePosition[] = [
  'left',
  'right',
  'leftTop',
  'leftBottom',
  'rightTop',
  'rightBottom',
]

/** Replaces some of the services. Gives the function that restores them. */
export function provideModelServices(provided: Partial<typeof modelServices>): () => void {
  // Restoring writes back all the services as they were at this moment, not just the replaced
  // ones, so nested replacements have to be undone in reverse order.
  const previous = { ...modelServices }
  Object.assign(modelServices, provided)
  return () => {
    Object.assign(modelServices, previous)
  }
}
