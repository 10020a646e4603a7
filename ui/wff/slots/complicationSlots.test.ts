import { expect, test } from 'vitest'
import type { ComplicationSlot, ComplicationSlotType, Element } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { deepClone } from '../../../share/util/objects'
import { createComplicationSlotElement } from '../../model/complications/complicationSlots'
import { setPosition } from '../../model/geometry/elementPlacement'
import { AnimationElement, IndexElement } from '../../model/templates/elementTemplates'
import { DefaultBitmapFont, DefaultFont } from '../../model/templates/properties'
import { make, makeTestScene } from '../../model/testScene'
import { convertXml } from '../convertXml'
import { createTestServices, testFace } from '../testContext'

type Settings = {
  types?: ComplicationType[]
  /** The type that the canvas shows; the first when absent. */
  shown?: ComplicationType
  provider?: string
  isFixed?: boolean
  /** The layouts that are switched on in every type; all when absent. */
  layouts?: string[]
}

function makeSlot(shape: ComplicationSlotType, settings: Settings) {
  const { types, shown = types?.[0] ?? 'shortText', provider = 'EMPTY', isFixed = false, layouts } = settings
  const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
  const slot = deepClone(createComplicationSlotElement(shape, fonts, false, 'left')) as ComplicationSlot
  const { rangeText } = slot.complicationTypes.rangedValue?.layouts ?? {}
  if (rangeText) {
    Object.assign(slot.complicationTypes.rangedValue?.layouts ?? {}, { rangeTitle: deepClone(rangeText) })
  }
  for (const [type, info] of Object.entries(slot.complicationTypes)) {
    info.activated = !types || types.includes(type as ComplicationType)
    for (const [name, layout] of Object.entries(info.layouts)) {
      layout.activated = !layouts || layouts.includes(name)
    }
  }
  const preview = slot.categories.complicationSlotPreview?.properties
  if (preview) {
    preview.selectedComplicationType.value = shown
    preview.defaultProvider.value = provider
    preview.fixedProvider.value = provider
    preview.isFixed.value = isFixed
  }
  return slot
}

async function convert(...slots: ComplicationSlot[]) {
  const { xml } = await convertXml(createTestServices(), { ...testFace, scene: makeTestScene(slots) })
  return xml
}
const getAll = (xml: string, pattern: RegExp) => xml.match(pattern) ?? []

test.each<[string, Settings, string, string[]]>([
  [
    'a provider that the first type shows',
    { types: ['shortText', 'rangedValue'], provider: 'WATCH_BATTERY' },
    'isCustomizable="TRUE" supportedTypes="SHORT_TEXT RANGED_VALUE" | "WATCH_BATTERY" defaultSystemProviderType="SHORT_TEXT"',
    ['SHORT_TEXT', 'RANGED_VALUE', 'EMPTY'],
  ],
  [
    'no provider',
    { types: ['shortText', 'rangedValue'] },
    'isCustomizable="TRUE" supportedTypes="SHORT_TEXT RANGED_VALUE EMPTY" | "EMPTY" defaultSystemProviderType="EMPTY"',
    ['SHORT_TEXT', 'RANGED_VALUE', 'EMPTY'],
  ],
  [
    'a provider that no type shows',
    { types: ['rangedValue'], provider: 'SUNRISE_SUNSET' },
    'isCustomizable="TRUE" supportedTypes="RANGED_VALUE EMPTY" | "EMPTY" defaultSystemProviderType="EMPTY"',
    ['RANGED_VALUE', 'EMPTY'],
  ],
  [
    'a goal alone, which is shown in the layouts of ranged values',
    { types: ['goalProgress'], shown: 'rangedValue' },
    'isCustomizable="TRUE" supportedTypes="GOAL_PROGRESS EMPTY" | "EMPTY" defaultSystemProviderType="EMPTY"',
    ['GOAL_PROGRESS', 'EMPTY'],
  ],
  [
    'a fixed provider',
    { provider: 'EMPTY', isFixed: true },
    'isCustomizable="FALSE" supportedTypes="SHORT_TEXT EMPTY" | "EMPTY" defaultSystemProviderType="EMPTY"',
    ['SHORT_TEXT'],
  ],
])('a slot with %s', async (_case, settings, attributes, types) => {
  const xml = await convert(makeSlot('circle', settings))
  const [, slot, provider] =
    /<ComplicationSlot slotId="0" displayName="[^"]+" ([^>]*?) (?:x|tint|alpha).*?Provider=(.*?)\/>/.exec(xml) ?? []
  expect(`${slot} | ${provider}`).toBe(attributes)
  expect(getAll(xml, /(?<=<Complication type=")\w+/g)).toEqual(types)
})

const TITLE = '[COMPLICATION.TITLE]'
const either = `([COMPLICATION.TEXT] != null || ${TITLE} != null)`
test.each<[ComplicationSlotType, ComplicationType, string[], Record<string, string>]>([
  ['circle', 'shortText', ['shortText', 'shortTextTitle'], { shortText: `${TITLE} == null` }],
  ['circle', 'rangedValue', ['rangedValue', 'rangeText'], { rangeText: either }],
  ['circle', 'goalProgress', ['rangedValue', 'rangeText'], { rangeTextGoalProgress: either }],
  // No data tells these two layouts apart.
  ['edge', 'rangedValue', ['rangeText', 'rangeTitle'], { rangeText: either }],
  ['edge', 'longText', ['shortText', 'shortTextTitle'], { shortTextLongText: `${TITLE} == null` }],
  [
    'largeBox',
    'longText',
    ['longTextImage'],
    { longTextImage: '[COMPLICATION.MONOCHROMATIC_IMAGE] == null && [COMPLICATION.SMALL_IMAGE] != null' },
  ],
  ['circle', 'shortText', ['shortText'], {}],
])('a %s slot chooses for %s among %j', async (shape, type, layouts, conditions) => {
  const slot = makeSlot(shape, { types: [type], layouts })
  const xml = await convert(slot)
  const name = {
    shortText: 'SHORT_TEXT',
    longText: 'LONG_TEXT',
    rangedValue: 'RANGED_VALUE',
    goalProgress: 'GOAL_PROGRESS',
  }[type as 'longText']
  const written = new RegExp(`<Complication type="${name}">(.*?)</Complication>`).exec(xml)?.[1] ?? ''
  const expressions = written.matchAll(/<Expression name="([a-z]\w+)"><!\[CDATA\[(.*?)]]>/g)
  expect(Object.fromEntries(Array.from(expressions, ([, key, text]) => [key, text]))).toEqual(conditions)
  expect(written.startsWith('<Condition>')).toBe(Object.keys(conditions).length > 0)
})

test('a ring that the designer has put into a slot is drawn as anywhere else', async () => {
  const slot = makeSlot('circle', { types: ['shortText'] })
  const ring = make('ring', IndexElement, [0, 0, 60, 60])
  Object.assign(ring.categories.image?.properties.image ?? {}, { value: 'tick.png' })
  slot.child.push(ring)
  const services = createTestServices({ drawRing: async () => new Uint8Array(), save: async kind => `${kind}.png` })
  const { resources } = await convertXml(services, { ...testFace, scene: makeTestScene([slot]) })
  expect(resources.image).toEqual(['Index.png'])
})

test('frames whose file is missing are left out of every layout of a slot', async () => {
  const slot = makeSlot('circle', { types: ['shortText'] })
  const [shown, other] = ['shown', 'other'].map(id => {
    const animation = make(id, AnimationElement, [0, 0, 60, 60])
    const images = [{ path: `gone-${id}.png` }, { path: `${id}.png` }]
    Object.assign(animation.categories.animation?.properties.images ?? {}, { value: images })
    return animation
  })
  slot.child.push(shown as Element)
  slot.complicationTypes.shortText?.layouts.shortText?.elements.push(other as Element)
  const services = createTestServices({ findMissing: async files => files.filter(file => file.startsWith('gone')) })
  const { resources } = await convertXml(services, { ...testFace, scene: makeTestScene([slot]) })
  expect(resources.image.toSorted()).toEqual(['other.png', 'shown.png'])
})

test('the parts show what the provider brings, and a borrowed bar the goal', async () => {
  const slots = [makeSlot('circle', { types: ['shortText', 'rangedValue', 'goalProgress'] }), makeSlot('edge', {})]
  setPosition(slots[0] as ComplicationSlot, { x: 30, y: 40 })
  const xml = await convert(...slots)
  expect(xml).toMatch(/<ComplicationSlot slotId="0"[^>]* x="30" y="40"/)
  expect(getAll(xml, /(?<=slotId=")\d/g)).toEqual(['0', '1'])
  expect(xml).toContain('<BoundingOval x="0" y="0" width="')
  expect(xml).toContain('<BoundingArc centerX="')
  expect(xml).toContain('<Image resource="[COMPLICATION.MONOCHROMATIC_IMAGE]"/>')
  expect(xml).toContain(
    '<Parameter expression="[COMPLICATION.TEXT] != null ? [COMPLICATION.TEXT] : [COMPLICATION.TITLE]"/>',
  )
  // The part for a picture shows the icon of a provider that has just that.
  const pictured = await convert(makeSlot('largeBox', { types: ['longText'], layouts: ['longTextImage'] }))
  const resources = ['[COMPLICATION.SMALL_IMAGE]', '[COMPLICATION.MONOCHROMATIC_IMAGE]']
  expect(getAll(pictured, /(?<=<Image resource=")[^"]+/g)).toEqual(resources)

  const [, goal = ''] = xml.split('<Complication type="GOAL_PROGRESS">')
  expect(goal).toContain(
    'clamp(([COMPLICATION.GOAL_PROGRESS_VALUE]), (0), ([COMPLICATION.GOAL_PROGRESS_TARGET_VALUE]))',
  )
  expect(goal).toContain('<Expression name="GOAL_PROGRESS_COLORS">')
})
