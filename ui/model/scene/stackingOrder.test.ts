import { expect, test } from 'vitest'
import type { ContainerElement } from '../../../share/types/element'
import { GroupElement, ImageElement } from '../templates/elementTemplates'
import {
  changeChildOrderBack,
  changeChildOrderBackward,
  changeChildOrderForward,
  changeChildOrderFront,
} from './stackingOrder'

const changes = {
  'to the back': changeChildOrderBack,
  'to the front': changeChildOrderFront,
  backward: changeChildOrderBackward,
  forward: changeChildOrderForward,
}

/** Children are letters, the back-most first. The selected ones move one by one, in their order. */
test.each([
  ['to the back', 'C', 'CAB', 'ABC'],
  ['to the front', 'A', 'BCA', 'ABC'],
  ['to the front', 'B', 'ACB', 'ACB'],
  ['backward', 'B', 'BAC', 'ABC'],
  ['backward', 'C', 'ACB', 'ACB'],
  ['backward', 'BC', 'BCA', 'ABC'],
  ['forward', 'A', 'BAC', 'ABC'],
  ['forward', 'B', 'ACB', 'ACB'],
  ['forward', 'BA', 'CAB', 'ACB'],
  ['forward', 'CB', 'ABC', 'ABC'],
] as const)('%s: %s makes %s of ABC, and %s in a mask that A clips', (name, selected, inGroup, inMask) => {
  const move = (further: Partial<ContainerElement>) => {
    const container = { ...GroupElement, child: [...'ABC'].map(id => ({ ...ImageElement, id })), ...further }
    for (const id of selected) {
      changes[name](container, id, [...selected])
    }
    return container.child.map(({ id }) => id).join('')
  }
  expect(move({})).toBe(inGroup)
  expect(move({ clipper: 'A' })).toBe(inMask)
})
