/*
 * Checks how the activated types of a slot are grouped into sections of layouts, and how the slots
 * of a group are counted. The first test works on a slot built from a template, the second on a
 * store whose group is hidden in one mode after the other.
 */
import { expect, test } from 'vitest'
import type { ComplicationSlotType } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { createComplicationSlotGroupElement } from '../../model/complications/complicationSlots'
import { getSlotElement } from '../../model/complications/complicationSlotTemplates'
import { DefaultBitmapFont, DefaultFont } from '../../model/templates/properties'
import { openTestFace } from '../testStore'
import { hideElement, setIsAodEnabled } from '../watchface/layerStates'
import { getShownComplicationTypes, getSupportedTypeTitle } from './complicationSlots'
import { getComplicationCount } from './face'

// A type joins another's section only while that one is active: goalProgress goes under
// rangedValue in the first row, but leads its own in the second, where rangedValue is off. The
// second row also shows that the order of activation has no effect.
test.each<[ComplicationSlotType, ComplicationType[], string]>([
  [
    'circle',
    ['shortText', 'rangedValue', 'goalProgress', 'icon'],
    'shortText: shortText, rangedValue: rangedValue+goalProgress, icon: icon',
  ],
  ['circle', ['weightedElements', 'goalProgress'], 'goalProgress: goalProgress+weightedElements'],
  ['edge', ['shortText', 'longText'], 'shortText: shortText+longText'],
  ['edge', ['longText', 'weightedElements'], 'longText: longText, weightedElements: weightedElements'],
])('a %s slot with %o has these sections of layouts', (shape, activated, sections) => {
  const template = getSlotElement(shape)
  // Every type is set on or off, so the template's own choice doesn't matter.
  const infos = Object.entries(template.complicationTypes).map(([type, info]) => [
    type,
    { ...info, activated: activated.includes(type as ComplicationType) },
  ])
  const slot = { ...template, complicationTypes: Object.fromEntries(infos) as typeof template.complicationTypes }
  const shown = getShownComplicationTypes(slot)
  expect(shown.map(({ name }) => `${name}: ${getSupportedTypeTitle(slot, name).join('+')}`).join(', ')).toBe(sections)
  // A type that borrows its layouts comes with those of the lender.
  expect(shown.every(({ layouts, currentLayout }) => layouts[currentLayout]?.elements.length)).toBe(true)
})

test('the slots of a group count for as long as one of the two modes shows it', () => {
  const group = createComplicationSlotGroupElement('edgeQuadrant', { ttf: DefaultFont, bitmap: DefaultBitmapFont })
  const store = openTestFace([group])
  // The callbacks share the store. After the first the group is hidden in one mode and its four
  // slots still count; after the second it is hidden in both.
  const counts = [true, false].map(value => {
    store.dispatch(setIsAodEnabled({ value }))
    store.dispatch(hideElement({ ids: [group.id] }))
    return getComplicationCount(store.getState())
  })
  expect(counts).toEqual([4, 0])
})
