/*
 * Checks the type tests of elementTypes against the element templates, varied by spreading them
 * and overriding single fields. The cases cover how a kind is recognised and which elements can
 * take part in a mask, as its shape or as its content.
 */
import { expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import {
  AnalogClockElement,
  AnimationElement,
  ColonElement,
  ComplicationSlotGroupElement,
  DateElement,
  GroupElement,
  IcuDateElement,
  ImageElement,
  MaskElement,
  TextElement,
} from '../templates/elementTemplates'
import * as types from './elementTypes'

// A key with the value undefined counts as absent: a text with "child: undefined" is no group, and
// the mask template becomes a mask only once its clipper is set.
test('a kind counts only where the field has a value', () => {
  expect(types.isElementGroup(GroupElement)).toBe(true)
  expect(types.isElementGroup({ ...TextElement, child: undefined })).toBe(false)
  expect(types.isElementMask(MaskElement)).toBe(false)
  expect(types.isElementMask({ ...MaskElement, clipper: 'a' })).toBe(true)
  expect([ColonElement, DateElement, AnimationElement].map(types.isElementText)).toEqual([true, true, false])
  expect([DateElement, IcuDateElement].map(types.isElementIcuDate)).toEqual([false, true])
  expect(types.isElementComplicationSlot(undefined)).toBe(false)
})

// The two flags are the expected answers for clipping and for being clipped, in that order.
test.each<[string, Element, boolean, boolean]>([
  ['image', ImageElement, true, true],
  ['part of a complication', { ...TextElement, complicationField: 'shortText' }, false, true],
  ['mask', MaskElement, false, false],
  ['analog clock', AnalogClockElement, false, true],
  ['slot group', ComplicationSlotGroupElement, false, true],
])('whether a mask can clip with, or clip, an element: %s', (_kind, element, clips, isClipped) => {
  expect(types.isAvailableAsClipperElement(element)).toBe(clips)
  expect(types.isAvailableAsClippeeElement(element)).toBe(isClipped)
})
