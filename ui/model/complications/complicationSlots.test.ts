/*
 * Tests slots from their template to their place in a scene: the outline, links, ids and fonts of
 * a new slot, the order of the saved keys, the fit of edge slots on the rim, and the reordering of
 * types. Boxes and links are turned into strings first, so that a failed comparison shows at once
 * which part or field is off.
 */
import { expect, onTestFinished, test } from 'vitest'
import type { ComplicationSlot, Element } from '../../../share/types/element'
import { getStoredParts } from '../geometry/complicationParts'
import { getPlacement } from '../geometry/elementMatrices'
import { getAbsolutePoints } from '../geometry/geometry'
import { addChildElement, newScene } from '../scene/sceneTree'
import { DefaultBitmapFont, DefaultFont } from '../templates/properties'
import { provideModelServices } from '../testScene'
import {
  changeComplicationSlotSupportedTypesListOrder,
  createComplicationSlotElement,
  createComplicationSlotGroupElement,
} from './complicationSlots'
import { getSlotElement } from './complicationSlotTemplates'
import { initGroupProperty } from './groupSetup'

const fonts = { ttf: { ...DefaultFont, name: 'Project font' }, bitmap: DefaultBitmapFont }

const describeBox = (element: Element) => {
  const { position, width, height } = getPlacement(element)
  return `${position.x},${position.y} ${width}x${height}`
}
const getLinks = ({ child, categories }: ComplicationSlot) =>
  Object.entries(categories).flatMap(([key, category]) => {
    // Categories without a link give false and drop out, as do links with an empty id. An id that
    // belongs to no child prints undefined as the name, so a broken link fails the test.
    const id = 'linkedElementId' in category.properties && category.properties.linkedElementId.value
    return id && category.enabled ? `${key}: ${child.find(part => part.id === id)?.name}` : []
  })

test.each([
  ['circle', 'drawEllipse 0,0 92x92', 'icon: Icon, shortText: Text, shortTitle: Title'],
  ['line', 'drawRectangle 0,0 186x40', 'icon: Icon, shortText: Text, shortTitle: Title'],
  ['smallBox', 'drawRectangle 0,0 92x92', 'icon: Icon, shortText: Text, shortTitle: Title'],
  ['largeBox', 'drawRectangle 0,0 200x80', 'longText: Long Text, longTitle: Long Title, smallImage: Image'],
  ['edge', 'drawArc 0,0 72x274', 'icon: Icon, shortText: Text, shortTitle: Title'],
] as const)('a new %s slot shows and links the parts of its first type', (shape, outline, links) => {
  const slot = createComplicationSlotElement(shape, fonts, true, shape === 'edge' ? 'right' : undefined)
  // The outline has to be the first child; the parts follow it.
  const [bound, ...parts] = slot.child
  expect(`${bound?.type} ${bound && describeBox(bound)}`).toBe(outline)
  expect([bound?.name, slot.clipper]).toEqual(['Slot bound', bound?.id])
  // Sorted, because the order of the link categories differs between shapes.
  expect(getLinks(slot).toSorted().join(', ')).toBe(links)
  // The slot alone is hidden. The five values of true are its visibleOnAOD and its four children,
  // the outline and three parts.
  expect([slot.visible, slot.visibleOnAOD, ...slot.child.map(({ visible }) => visible)]).toEqual([
    false,
    ...[true, true, true, true, true],
  ])

  const stored = getStoredParts(slot)
  // Parts from one template begin with the same id, so creating a slot must give each stored part
  // a new one.
  expect(new Set(stored.map(({ id }) => id)).size).toBe(stored.length)
  for (const { id, conditionalLine, categories } of stored) {
    // The new id has to reach the part's conditionalLine and the item in it as well, or they would
    // still name the template's.
    expect(conditionalLine).toMatchObject({ id, timeItems: [{ id, start: 0, end: 86400 }] })
    // Parts without text have no font and pass through the fallback.
    expect(categories.textAppearance?.properties.font.value.name ?? 'Project font').toBe('Project font')
  }
  // The shown parts must equal stored ones, ids included.
  expect(stored).toEqual(expect.arrayContaining(parts))
})

test('the saved keys of a slot', () => {
  const left = getSlotElement('edge', 'left')
  // Comparing the joined names checks the order of the keys, which an object comparison would
  // ignore.
  expect(Object.keys(left).join(' ')).toBe(
    'id child clipper collapse name type visible visibleOnAOD lock pivotVisibility applyThemeColor' +
      ' applyThemeColorType conditionalLine complicationSlotType complicationSlotPosition complicationTypeOrder' +
      ' complicationTypes fixedComplicationType categories layerItemColor',
  )
  expect(Object.keys(left.categories).join(' ')).toBe(
    'placement dimension rotate matrix color action complicationSlotPreview shortText shortTitle rangedValue' +
      ' goalProgress weightedElements icon smallImage',
  )
  // The key must be absent, not merely undefined, in a slot without a position.
  expect(getSlotElement('circle')).not.toHaveProperty('complicationSlotPosition')
})

test('an edge slot that is added fits its texts and bars to the rim, where the tables already have them', () => {
  // The tables of the layouts were made with texts of this height.
  const restore = provideModelServices({
    measureText: () => ({ width: 50, fontBoundingBoxAscent: 20, fontBoundingBoxDescent: 5 }),
  })
  // Registered before the first expectation, so the services are restored even when one fails.
  onTestFinished(restore)
  const scene = newScene()
  const groups = (['edgeDuo', 'edgeQuadrant'] as const).map(type => createComplicationSlotGroupElement(type, fonts))
  for (const group of groups) {
    addChildElement(scene, group)
    initGroupProperty(scene, group)
  }
  const slots = groups.flatMap(group => group.child as ComplicationSlot[])
  expect(slots.map(slot => slot.complicationSlotPosition).join(' ')).toBe(
    'left right leftTop leftBottom rightBottom rightTop',
  )
  // Collects only the parts that differ from their template, so the expected list names each
  // exception.
  const off = slots.flatMap(slot => {
    const template = getSlotElement('edge', slot.complicationSlotPosition)
    expect(getAbsolutePoints(slot)).toEqual(getAbsolutePoints(template))
    const planned = getStoredParts(template)
    // Parts are paired by index, so the slot must keep them in the order of its template.
    return getStoredParts(slot).flatMap((part, index) => {
      const [before, after] = [getPlacement(planned[index] as Element), getPlacement(part)]
      expect(after.position).toEqual(before.position)
      // The larger of the two differences counts, and up to 0.1 is accepted.
      const difference = Math.max(Math.abs(after.width - before.width), Math.abs(after.height - before.height))
      // The texts of these layouts have no size of their own until now.
      const isPlanned = before.width !== 150
      return isPlanned && difference > 0.1
        ? `${slot.complicationSlotPosition} ${part.name} ${difference.toFixed(1)}`
        : []
    })
  })
  // The bar at the right top has not quite the sweep of the other corners.
  expect(off).toEqual(['rightTop Progress Bar 0.7'])
  for (const { child, complicationTypes } of slots) {
    const stored = complicationTypes.shortText?.layouts.shortTextIconTitle?.elements
    // Without the outline, the shown parts must have the same boxes as the stored ones of their
    // layout, so fitting has to reach both.
    expect(child.slice(1).map(describeBox)).toEqual(stored?.map(describeBox))
  }
})

// With three entries a target of 3 means the end and gives the same as 2. A source of 3, or a
// target of 4 or -1, is out of range and leaves the order as it was.
test.each([
  [0, 2, 'bca'],
  [2, 0, 'cab'],
  [0, 3, 'bca'],
  [1, 1, 'abc'],
  [3, 0, 'abc'],
  [0, 4, 'abc'],
  [0, -1, 'abc'],
])('type %d moved to %d', (from, to, expected) => {
  expect(changeComplicationSlotSupportedTypesListOrder([...'abc'], from, to).join('')).toBe(expected)
})
