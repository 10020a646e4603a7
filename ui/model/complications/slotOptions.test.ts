import { expect, test } from 'vitest'
import type { ComplicationSlotType } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { edgePositions } from '../testScene'
import { getSlotElement } from './complicationSlotTemplates'
import { getLayoutsOfType } from './complicationSlotTypes'
import { getComplicationLayoutPreview } from './layoutPreviews'
import {
  getDeactivation,
  getDefaultProviders,
  getFixedProviders,
  getFixedTypes,
  getTypeOfProvider,
} from './slotOptions'

/** A new slot, of which only some types are activated. */
function makeSlot(shape: ComplicationSlotType, types?: readonly ComplicationType[]) {
  const slot = getSlotElement(shape)
  const infos = Object.entries(slot.complicationTypes).map(([type, info]) => [
    type,
    { ...info, activated: types?.includes(type as ComplicationType) ?? info.activated },
  ])
  return { ...slot, complicationTypes: Object.fromEntries(infos) as typeof slot.complicationTypes }
}

test('an editable slot begins with what its activated types can show, a fixed one with what any of its types can', () => {
  const slot = makeSlot('largeBox', ['smallImage', 'rangedValue'])
  expect(getDefaultProviders(slot)).toEqual(['EMPTY', 'WATCH_BATTERY', 'APP_SHORTCUT', 'FAVORITE_CONTACT'])
  expect(getFixedProviders(slot)).toEqual([
    'WATCH_BATTERY',
    'NEXT_EVENT',
    'APP_SHORTCUT',
    'FAVORITE_CONTACT',
    'HEART_RATE',
  ])
  expect(getTypeOfProvider(slot, 'APP_SHORTCUT')).toBe('smallImage')
  expect(getTypeOfProvider(makeSlot('largeBox'), 'APP_SHORTCUT')).toBe('longText')
  expect(getTypeOfProvider(slot, 'EMPTY')).toBeUndefined()
})

test.each([
  ['circle', 'WATCH_BATTERY', 'shortText icon rangedValue'],
  ['circle', 'STEP_COUNT', 'shortText goalProgress'],
  ['largeBox', 'WATCH_BATTERY', 'longText rangedValue'],
  ['edge', 'WATCH_BATTERY', 'shortText longText rangedValue'],
  ['line', 'FAVORITE_CONTACT', ''],
] as const)('a fixed %s slot for %s can be: %s', (shape, provider, types) =>
  expect(getFixedTypes(makeSlot(shape), provider).join(' ')).toBe(types),
)

test.each<[ComplicationType, ComplicationType, ComplicationType[] | undefined, ReturnType<typeof getDeactivation>]>([
  ['shortText', 'shortText', undefined, { next: 'rangedValue' }],
  ['icon', 'shortText', undefined, {}],
  ['goalProgress', 'rangedValue', undefined, { next: 'shortText' }],
  ['icon', 'icon', ['icon'], undefined],
])('%s is switched off while %s is shown', (type, shownType, types, deactivation) =>
  expect(getDeactivation(makeSlot('circle', types), type, shownType)).toEqual(deactivation),
)

test('every layout has a label, and a picture unlike the others of its shape', () => {
  const shapes: ComplicationSlotType[] = ['circle', 'line', 'smallBox', 'largeBox', 'edge']
  const places = [...shapes.map(shape => [shape] as const), ...edgePositions.map(at => ['edge', at] as const)]
  const counts = places.map(([shape, position]) => {
    const previews = (Object.keys(getSlotElement(shape).complicationTypes) as ComplicationType[]).flatMap(type =>
      getLayoutsOfType(shape, type).map(layout => getComplicationLayoutPreview(shape, type, layout, position)),
    )
    const pictures = previews.flatMap(({ label, preview }) => (label && preview ? [JSON.stringify(preview)] : []))
    expect(new Set(pictures).size).toBe(pictures.length)
    expect(pictures.join()).not.toContain('NaN')
    return pictures.length
  })
  expect(counts).toEqual([12, 4, 10, 12, 10, 10, 10, 10, 10, 10, 10])
})

test('a layout of an older file that is unknown has neither', () => {
  expect(getComplicationLayoutPreview('circle', 'shortText', 'constructor')).toEqual({ label: '' })
  expect(getComplicationLayoutPreview('edge', 'rangedValue', 'rangeTitle', 'left')).toEqual({
    label: 'Progress bar + Title',
  })
})
