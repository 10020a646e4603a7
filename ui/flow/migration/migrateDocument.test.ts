/*
 * Tests the migration of stored projects to the form of today, from old fixtures, from projects
 * built on the spot and from damaged records. Most tests send a project through `migrate`, which
 * unwraps the result, and then look up single layers in the document. Some go on to
 * `mendDocument`, to the store or to the XML conversion, to show that a migrated document is
 * complete and usable. `lastVersion` comes from `formatChanges`, so the tests for today's files
 * follow the newest format version by themselves.
 */
import { expect, test, vi } from 'vitest'
import { version } from '../../../package.json'
import type { ComplicationSlot, ComplicationSlotType, Element, Scene, TimeFormat } from '../../../share/types/element'
import type { ProjectDocument } from '../../../share/types/projectDocument'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { deepFreeze } from '../../../share/util/deepFreeze'
import { isLeft, left } from '../../../share/util/either'
import { deepClone, isTree } from '../../../share/util/objects'
import { getProjectFileVersion } from '../../../share/util/versions'
import { DefaultGradientColorDataValue } from '../../model/colors/gradientDefaults'
import { createComplicationSlotElement } from '../../model/complications/complicationSlots'
import { getSlotElement } from '../../model/complications/complicationSlotTemplates'
import { ComplicationSlotSupportedType as slotTypes } from '../../model/complications/complicationTypes'
import { createNewDigitalClockElement, createNewTextElement } from '../../model/creation/textMakers'
import {
  getComplicationSlotPreviewDefaultProvider,
  getComplicationSlotPreviewSelectedType,
  getTextFont,
} from '../../model/elements/elementAccessors'
import { getProperty } from '../../model/elements/elementProperties'
import { isElementComplicationSlot } from '../../model/elements/elementTypes'
import { NoneAction } from '../../model/elements/tapActions'
import { getStoredParts } from '../../model/geometry/complicationParts'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { isStyleGroupInfo } from '../../model/styles/styleGroups'
import { ActionCategory } from '../../model/templates/behaviorCategories'
import { BackgroundElement } from '../../model/templates/documentTemplates'
import * as templates from '../../model/templates/elementTemplates'
import { createNewElement } from '../../model/templates/newElement'
import * as progressBars from '../../model/templates/progressBarTemplates'
import { DefaultBitmapFont, DefaultFont } from '../../model/templates/properties'
import { edgePositions, makeTestScene } from '../../model/testScene'
import { textShadow } from '../../model/texts/textEffects'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import { makeStore } from '../../store/testStore'
import { loadScene, setStyleGroup } from '../../store/watchface/document'
import { convertXml } from '../../wff/convertXml'
import { createTestServices, testFace } from '../../wff/testContext'
import { oldProjects } from './fixtures/projects'
import { complicationGroup, element, green, part, project, red, text } from './fixtures/storedElements'
import { formatChanges } from './formatChanges'
import { mendDocument } from './mendDocument'
import { migrateDocument } from './migrateDocument'

// The spy stays for all tests here, so nothing that is logged as info reaches the test output.
vi.spyOn(console, 'info').mockImplementation(() => {})

/** The last version that changed the format. A file of it needs no migration. */
const lastVersion = String(formatChanges.at(-1)?.version)
/**
 * The name and the folder don't come from the stored project. They return in the build data, as in
 * the path `/faces/build/My Face`.
 */
const place = { projectName: 'My Face', projectDir: '/faces' }
const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }

/**
 * A project that can't be opened throws with its message, so a test fails there and not later at a
 * missing document. The test for invalid files calls `migrateDocument` itself, because it expects
 * that message.
 */
function migrate(stored: unknown) {
  const migration = migrateDocument(stored, place)
  if (isLeft(migration)) {
    throw new Error(migration.left)
  }
  return migration.right
}

/** The element and all below it, with the parts that complications keep for their layouts. */
const listWithParts = (element: Element): Element[] =>
  [element, ...getChildrenElements(element)].flatMap(one => [
    one,
    ...(isElementComplicationSlot(one) ? getStoredParts(one) : []),
  ])

/**
 * The scenes themselves are left out, and so are parts that a slot keeps only in its layouts.
 * `listWithParts` is for those.
 */
const getAll = (document: ProjectDocument) => document.scene.flatMap(getChildrenElements)

test("today's elements come out as they are, but for tap actions that they lack", () => {
  // Optional values that layers may carry. They are laid over the templates' values to show that
  // the migration keeps them.
  const further = {
    dimension: { thickness: { value: 3 }, cap: { value: 'butt' } },
    color: {
      colorType: { value: 'solid' },
      gradientColors: { value: DefaultGradientColorDataValue },
      backgroundOpacity: { value: 5 },
    },
    stroke: { colorType: { value: 'solid' }, gradientColors: { value: DefaultGradientColorDataValue } },
    style: { images: { value: [], savedStyleIndex: 2 } },
  }
  const formats: TimeFormat[] = ['hms', 'hm', 'hh_10', 'custom']
  // One element of each template, a clock for each of the formats, and a slot of each listed
  // shape, with the edge slots at each of their positions as well.
  const elements: Element[] = [
    ...Object.values({ ...templates, ...progressBars }).map(template => createNewElement<Element>(template)),
    ...formats.map(format => createNewDigitalClockElement([format], fonts)),
    createNewTextElement(templates.TextElement, fonts),
    ...(['circle', 'line', 'smallBox', 'largeBox', 'edge'] as const).map(shape =>
      createComplicationSlotElement(shape, fonts),
    ),
    ...edgePositions.map(position => createComplicationSlotElement('edge', fonts, false, position)),
  ]
  // Values go only into categories that an element has; for the others the write ends in an empty
  // object. The clone keeps the elements from sharing one record.
  for (const { categories } of elements.flatMap(listWithParts)) {
    for (const [name, properties] of Object.entries(further)) {
      Object.assign(categories[name as 'dimension']?.properties ?? {}, deepClone(properties))
    }
    // Unlike a complication group, which loses its expression when it becomes a slot, these
    // elements must keep theirs.
    Object.assign(categories.placement?.properties.position ?? {}, { expression: { x: '[SEC]' } })
  }
  const scene = makeTestScene(elements)
  // Version 1.1207 lies below 1.120714, so these elements count as older ones, although they are
  // built from the templates of today.
  const { document, warning } = migrate({ ...project('1.1207', []), scene: [scene] })

  const expected = deepClone(scene)
  // `??=` adds the tap action only where it is missing. Elements of other types must come out
  // without a new one.
  for (const { type, categories } of listWithParts(expected)) {
    if (['image', 'text', 'progressBar', 'digitalClock'].includes(type)) {
      categories.action ??= deepClone(ActionCategory)
    }
  }
  expect(document.scene[0]).toEqual(expected)
  expect(warning).toBeUndefined()
})

// A file that lacks a record of its template counts as damaged, unless a later version has changed the format. Raise both
// values together; only a new kind of layer needs no version.
test('a template that gets a property has a new version in `formatChanges`', () => {
  // Slots get their categories from a function for each shape, so they are gathered here and
  // counted along with the plain templates.
  const slots = (Object.keys(slotTypes) as ComplicationSlotType[]).map(shape => getSlotElement(shape).categories)
  const records = countRecords({ ...templates, ...progressBars, slots, BackgroundElement })
  // The number stands for the whole structure of the templates: a new property brings a new record
  // and changes the count. Version and count are compared in one object, so a failure shows both.
  expect({ lastVersion, records }).toEqual({ lastVersion: '1.120714', records: 2548 })
  // The application writes its own version into files. If that were below the last change, files
  // saved today would count as old ones.
  expect(Number(getProjectFileVersion(version))).toBeGreaterThanOrEqual(Number(lastVersion))
})

/**
 * Counts the trees below the given one, but not that one itself. `{ a: { value: { x: 1 } }, b: 2
 * }` gives 2: one for `a` and one for its `value`. A record that is used in two places counts
 * twice.
 */
const countRecords = (tree: object): number =>
  Object.values(tree)
    .filter(isTree)
    .reduce((count, record) => count + 1 + countRecords(record), 0)

type OldVersion = keyof typeof oldProjects
type Row = [version: OldVersion, element: string, category: string, values: Record<string, unknown>]

/**
 * Each row below names only the options that are true; the others are filled in from here.
 */
const none = { font: false, component: false, lottie: false, removeHR: false, complicationToSlot: false }

// Version 1.110501 still lies before 1.1106, which replaces the hands, so its hand is reported as
// a component. The ring of version 1.110316 gets a base size, but that change carries no reason,
// so nothing is told.
test.each<[OldVersion, Partial<typeof none> | undefined, string[]]>([
  ['1.106', { font: true, component: true }, ['Dial Sans Bold']],
  ['1.110305', { component: true, lottie: true, removeHR: true, complicationToSlot: true }, []],
  ['1.110316', undefined, []],
  ['1.110501', { component: true }, []],
  ['1.1207', undefined, []],
])('what the designer is told about a project of version %s', (version, options, names) => {
  const { warning } = migrate(oldProjects[version])
  // A row without options expects no warning at all, not one whose options are all false.
  expect(warning).toEqual(options && { options: { ...none, ...options }, fonts: names })
})

const solid = { colorType: 'solid', gradientColors: DefaultGradientColorDataValue }
/**
 * The first free name in a project without bitmap fonts of its own. The font in use is compared
 * with an additional empty `file`.
 */
const bitmapFont = { type: 'bitmap', name: 'bitmapFont_0', value: 'bitmapFont_0' }

// Motto and Steps show the two sides of a curved text. An enabled curve of 150 by 150 becomes the
// box, and its centre is 75, 75. A disabled one leaves the box at 80 by 30, but still gets its
// centre and angles. `CW` starts at 180 degrees and `CCW` at 0. The bars get their circle's centre
// in the same way, from half the size.
test.each<Row>([
  // The group moves with its only text, whose curve keeps its middle.
  ['1.106', 'Curves', 'placement', { position: { x: 125, y: 75 } }],
  ['1.106', 'Motto', 'dimension', { width: 150, height: 150 }],
  ['1.106', 'Motto', 'curvedText', { centerX: 75, centerY: 75, startAngle: 180, sweepAngle: 360 }],
  ['1.106', 'Motto', 'textAppearance', { font: DefaultFont, ttf: DefaultFont }],
  ['1.106', 'Steps', 'dimension', { width: 80, height: 30 }],
  ['1.106', 'Steps', 'curvedText', { enabled: false, centerX: 75, startAngle: 0 }],
  ['1.106', 'Steps', 'textAppearance', { font: { ...bitmapFont, file: '' }, bitmapFont, applyBitmapFontSize: false }],
  ['1.106', 'Linear bar', 'range', { circularWidth: 120, circularCenterY: 45, circularLink: false }],
  ['1.106', 'Linear bar', 'range', { value: 75, movementDirection: 'CW' }],
  ['1.106', 'Round bar', 'range', { circularHeight: 200, circularCenterX: 100, movementDirection: 'CW' }],
  ['1.106', 'Endless', 'trigger', { play: 'visible', autoReplay: true }],
  ['1.106', 'Tapped', 'trigger', { play: 'tap', autoReplay: false }],
  ['1.106', 'Logo', 'rotate', { movementDirection: 'CCW' }],
  ['1.106', 'Hour', 'rotation', { direction: 'CW', syncWith: 'HOUR_0_23' }],
  ['1.110305', 'Pulse', 'action', { enabled: false, actionType: 'none', action: NoneAction }],
  ['1.110305', 'Second', 'rotation', { sweepFrequency: '10' }],
  ['1.110305', 'Waves', 'placement', { position: { x: 250, y: 40 } }],
  ['1.110316', 'Ring', 'index', { baseSize: { w: 450, h: 450 }, number: 12 }],
  ['1.1207', 'Shadow', 'textAppearance', { effect: { type: 'shadow', color: red, dx: 3, dy: 4, radius: 5 } }],
  ['1.1207', 'Weekday', 'text', { text: '[DAY_WEEK_S]' }],
  ['1.1207', 'Weekday', 'date', { icuFormat: undefined, localCalendar: 'GREGORIAN' }],
  ['1.1207', 'Card', 'stroke', { thickness: 0, ...solid }],
  ['1.1207', 'Ghost', 'projection', { depth: 3 }],
])('version %s: %s gets its %s', (version, name, category, values) => {
  // The first layer of that name is taken, so a name that is used in a row should occur once in
  // its project.
  const element = getAll(migrate(oldProjects[version]).document).find(element => element.name === name) as Element
  // Only the properties that the row names are read. One that is missing gives undefined, which is
  // what the row for `icuFormat` expects.
  const found = Object.keys(values).map(key => [key, getProperty(element, category, key)?.value])
  expect(Object.fromEntries(found)).toEqual(values)
})

test('what the application no longer has is left out', () => {
  const describeAll = (version: OldVersion) =>
    getAll(migrate(oldProjects[version]).document).map(({ type, name }) => `${type} ${name}`)
  expect(describeAll('1.110501')).toEqual(['analogHandCustom Hour'])
  // The pattern keeps only the kinds of layers that are of interest here, so the slots made from
  // complications don't show up in the list.
  const left = describeAll('1.110305').filter(text => /^(group|multimedia|analog)/.test(text))
  // Vector animations are gone, other multimedia stays, and the second hand has become a custom
  // one.
  expect(left).toEqual(['group Waves', 'multimedia Sea', 'analogHandCustom Second'])
  const dots = getAll(migrate(oldProjects['1.1207']).document).find(({ name }) => name === 'Dots')
  expect(dots?.categories.action).toBeUndefined()
})

// After the fields of the slot, a row holds the provider, the current layout, the fields of the
// parts shown and the types that are switched on. `Battery` was a slot already, and must still get
// the full order of types.
test.each<
  [OldVersion, string, Partial<ComplicationSlot>, provider: string, shown: string, parts: string[], offered: string[]]
>([
  [
    '1.110305',
    'Photo',
    { complicationSlotType: 'smallBox', fixedComplicationType: 'smallImage' },
    'EMPTY',
    'smallImage',
    ['smallImage'],
    ['smallImage'],
  ],
  [
    '1.110305',
    'Agenda',
    { complicationSlotType: 'largeBox', fixedComplicationType: 'longText' },
    'NEXT_EVENT',
    'longTextImage',
    ['icon', 'longText'],
    ['longText'],
  ],
  // No type of this shape can show the steps.
  [
    '1.110305',
    'Goal',
    { complicationSlotType: 'largeBox', fixedComplicationType: 'shortText' },
    'STEP_COUNT',
    'rangedValue',
    ['rangedValue'],
    ['rangedValue'],
  ],
  [
    '1.1207',
    'Battery',
    {
      complicationTypeOrder: ['icon', 'shortText', 'rangedValue', 'goalProgress', 'weightedElements', 'smallImage'],
    },
    'EMPTY',
    'shortText',
    ['shortText'],
    ['shortText', 'icon'],
  ],
])(
  'version %s: the complication "%s" is a slot of today',
  (version, name, fields, provider, layout, parts, offered) => {
    // Complications are looked up by id here, not by name as the layers above.
    const slot = getAll(migrate(oldProjects[version]).document).find(({ id }) => id === name) as ComplicationSlot
    // The bound comes first among the children and the parts of the current layout follow. The
    // slot is clipped by that first child, so the order matters.
    const [bound, ...shown] = slot.child
    expect(slot).toMatchObject(fields)
    expect(getComplicationSlotPreviewDefaultProvider(slot)).toBe(provider)
    expect(slot.clipper).toBe(bound?.id)
    // The bound covers the whole slot and is placed relative to it, so it starts at 0, 0 wherever
    // the slot stands.
    expect(getPlacement(bound as Element)).toMatchObject({ ...pickSize(slot), position: { x: 0, y: 0 } })
    expect(shown.map(part => part.complicationField)).toEqual(parts)
    // Types that came later are for the designer to switch on.
    const types = Object.entries(slot.complicationTypes)
    // An empty list vanishes in `flatMap`, so only the names of active types are left.
    expect(types.flatMap(([type, { activated }]) => (activated ? type : []))).toEqual(offered)

    // The selected type may differ from the fixed one. For `Goal` the preview shows `rangedValue`,
    // while the fixed type is `shortText`.
    const info = slot.complicationTypes[getComplicationSlotPreviewSelectedType(slot)]
    expect(info).toMatchObject({ activated: true, currentLayout: layout })
    expect(info?.layouts[layout]?.elements).toEqual(shown)
    // The parts are equal but not the same records, so a change to a child leaves the layout's
    // copy alone until it is written there on purpose.
    expect(info?.layouts[layout]?.elements[0]).not.toBe(shown[0])
    // Every layout can be shown at once: its parts have ids and are visible.
    for (const part of getStoredParts(slot)) {
      // The name is compared with itself, which can't fail. It is there so that a failure tells
      // which part is meant.
      expect([part.name, part.id, part.conditionalLine.timeItems.length]).toEqual([
        part.name,
        expect.stringMatching(/./),
        1,
      ])
    }
    // For each field that is shown, the slot has a category of the same name, and its link must
    // point to the new id of the part.
    for (const part of shown) {
      expect(getProperty(slot, part.complicationField as string, 'linkedElementId')?.value).toBe(part.id)
    }
  },
)

const pickSize = (element: Element) => {
  const { width, height } = getPlacement(element)
  return { width, height }
}

// The x of 100 gets the 15 of `10+5` and becomes 115. The unknown tag gives no number and counts
// as 0, so y stays at 200. The expression itself must be gone, or it would be applied a second
// time.
test('a slot stands where the expression had put the group', () => {
  const parts = { icon: { activated: true, elements: [part('', 'icon', [0, 0, 48, 48])] } }
  const group = complicationGroup('icon', 'Alarm', [100, 200, 48, 48], 'icon', parts)
  Object.assign(group.categories.placement?.properties.position ?? {}, { expression: { x: '10+5', y: '[NOTHING]' } })
  const [slot] = migrate(project('1.11', [group])).document.scene[0]?.child ?? []
  expect(slot?.categories.placement?.properties.position).toEqual({ value: { x: 115, y: 200 } })
})

test.each<[string, shown: string, ComplicationType, layout: string, fields: string[]]>([
  // The type borrows its layouts, so the parts belong to the lender.
  ['goalProgress', 'rangeIcon', 'rangedValue', 'rangeIcon', ['rangedValue', 'icon']],
  // Slots have no such layout, but a similar one.
  ['longText', 'longTextIconImage', 'longText', 'longTextIconImageTitle', ['smallImage', 'icon', 'longText']],
])('a group for %s that was shown as %s keeps its parts', (type, shown, shownType, layout, fields) => {
  const elements = fields.map(field => part(shown, field, [0, 0, 9, 9]))
  // In the first row both names are the same, so the second entry replaces the first and only the
  // active layout is left. In the second row the slot's layout is off and empty, next to the one
  // that only groups have.
  const layouts = { [layout]: { activated: false, elements: [] }, [shown]: { activated: true, elements } }
  const group = complicationGroup(type, 'C', [0, 0, 86, 86], shown, layouts)
  // The layout's own copy of its parts is older than what was shown.
  Object.assign(layouts[shown] ?? {}, { elements: [] })
  const slot = migrate(project('1.11', [group])).document.scene[0]?.child[0] as ComplicationSlot
  // The bound is skipped. The names can only come from the group's own children, because its
  // layout has been emptied.
  expect(slot.child.slice(1).map(({ name }) => name)).toEqual(elements.map(({ name }) => name))
  expect(getComplicationSlotPreviewSelectedType(slot)).toBe(shownType)
  const info = slot.complicationTypes[shownType]
  // The layout was switched off in the group. It is on now because it took over the state of the
  // one that it stands for.
  expect([info?.currentLayout, info?.layouts[layout]?.activated]).toEqual([layout, true])
})

test('theme colours, style sets and texts of an old project', () => {
  const { themeColors, styleGroup, stringResource, buildData, scene } = migrate(oldProjects['1.106']).document
  // Each theme colour of the old project has become a set that repeats it three times.
  const sets = [red, green].map(color => ({ colors: [color, color, color] }))
  expect(themeColors).toEqual({ defaultThemeColorIndex: 1, themeColorList: sets })
  // The entry for the colours has an option for each of the two colour sets, while each style set
  // has ten.
  expect(styleGroup.styleGroups.map(entry => [entry.name, entry.stringResId, entry.styleOptions.length])).toEqual([
    ['SET 1', 'ID_SET_1', 10],
    ['SET 2', 'ID_SET_2', 10],
    ['Color', 'ID_SYSTEM_COLOR', 2],
  ])
  // The last entry holds theme colours and isn't a style group with elements, so the check gives
  // false.
  expect(styleGroup.styleGroups.map(entry => isStyleGroupInfo(entry) && entry.elements)).toEqual([
    ['Hour', 'Minute'],
    ['Logo'],
    false,
  ])
  // Both hands have the three styles that one of them has.
  const getPaths = (name: string) => {
    const hand = scene[0]?.child.find(({ id }) => id === name)
    return hand?.categories.style?.properties.images?.value.map(({ path }) => path.replace('file://res/', ''))
  }
  // The first style has no picture, so its path is empty. The minute hand had fewer styles, and
  // its last picture is repeated to make three.
  expect(getPaths('Hour')).toEqual(['', 'hour.png', 'thin.png'])
  expect(getPaths('Minute')).toEqual(['', 'red.png', 'red.png'])

  expect(buildData).toMatchObject({
    appVersion: '2.0.0',
    appLabel: { stringResId: 'ID_LABEL_OCEAN' },
    buildType: 'AAB',
    packageName: 'myface',
    locationPath: '/faces/build/My Face',
  })
  // `toMatchObject` ignores additional keys, so the list of translations, which has moved to
  // `stringResource`, needs a check of its own.
  expect(buildData).not.toHaveProperty('localizationArray')
  // Only the label has translations. The names of the style sets appear under `default` alone.
  expect(stringResource).toEqual({
    default: { ID_LABEL_OCEAN: 'Ocean', ID_SET_1: 'SET 1', ID_SET_2: 'SET 2' },
    ko_KR: { ID_LABEL_OCEAN: '바다' },
    en_US: { ID_LABEL_OCEAN: 'Sea' },
  })
})

test("a document of today's version gets what it lacks, and its elements stay the same records", () => {
  const old = oldProjects['1.1207']
  // The default bitmap font points to a name that no font has, and the list of bitmap fonts is
  // empty.
  const settings = { ...old.settings, bitmapFonts: {}, defaultBitmapFont: { ...DefaultBitmapFont, value: 'Gone' } }
  const stored = { ...old, settings, projectFileVersion: lastVersion }
  const { document, warning } = migrate(stored)
  expect(warning).toBeUndefined()
  // `toBe` asks for the very same scene: at the current version no element is rebuilt, only the
  // records around the scene are completed.
  expect(document.scene[0]).toBe(stored.scene[0])
  expect(document.settings).toMatchObject({ stepGoalSyncToDevice: false, defaultFont: DefaultFont })
  // The default font must name an entry that exists. The name is given as a list, so a dot in it
  // wouldn't be read as a path.
  expect(document.settings.bitmapFonts).toHaveProperty([document.settings.defaultBitmapFont.value])
  expect(document.themeColors.defaultThemeColorIndex).toBe(1)
  expect(document.styleGroup.styleGroups.map(entry => [entry.stringResId, entry.styleOptions.length])).toEqual([
    ['ID_TEMPORARY_STYLE_1', 10],
    ['ID_SYSTEM_COLOR', 3],
  ])
  expect(document.stringResource).toEqual({
    default: { ID_LABEL_MY_FACE: 'My Face', ID_TEMPORARY_STYLE_1: 'Night & day' },
  })
  // Migrating the result once more must change nothing, or a project would differ each time it is
  // opened.
  expect(migrate(document).document).toEqual(document)
})

// The second font has a name and a file but isn't found among the system fonts, so it is retired.
// The third has no file and the fourth is the project's own, so both are kept, although neither is
// a system font either.
test.each([
  [{ type: 'system', name: 'Rubik-Bold', value: 'Rubik-Bold', file: 'Rubik-Bold.ttf' }, false],
  [{ type: 'system', name: 'Some Old-Bold', value: 'Some Old-Bold', file: 'Some Old-Bold.ttf', height: 9 }, true],
  [{ type: 'system', name: 'Some Old-Bold', value: 'Some Old-Bold', file: '' }, false],
  [{ type: 'custom', name: 'Own', value: 'file://res/font/Own.ttf', file: 'Own.ttf' }, false],
])('a text keeps the font %j unless it no longer ships', (font, isRetired) => {
  const { document, warning } = migrate(project('1.106', [element('text', 'T', [0, 0, 9, 9], text('Hi', font))]))
  expect(getAll(document).map(getTextFont)).toEqual([isRetired ? DefaultFont : font])
  // Where the font is kept, there must be no warning at all, as nothing else in this project
  // changes visibly.
  expect(warning?.fonts).toEqual(isRetired ? [font.name] : undefined)
})

test('fonts that texts kept themselves join those of the project under free names', () => {
  // The second layer of the fixture keeps its bitmap font itself. It is used twice, under two ids,
  // so that two fonts need a name.
  const [, steps] = oldProjects['1.106'].scene[0]?.child ?? []
  const stored = project('1.106', [steps, { ...(steps as object), id: 'Other' }])
  // `bitmapFont_0` is taken by the project already, so the search for a free name goes on to 1 for
  // the first text and 2 for the second. The project's font keeps its size of 9.
  const settings = { ...stored.settings, bitmapFonts: { bitmapFont_0: { size: 9, glyph: {} } } }
  const { document, warning } = migrate({ ...stored, settings })
  expect(Object.entries(document.settings.bitmapFonts).map(([name, { size }]) => [name, size])).toEqual([
    ['bitmapFont_0', 9],
    ['bitmapFont_1', 30],
    ['bitmapFont_2', 30],
  ])
  expect(getAll(document).map(element => getTextFont(element).value)).toEqual(['bitmapFont_1', 'bitmapFont_2'])
  // There is a warning, but for another reason: moving a font into the settings changes nothing
  // that can be seen.
  expect(warning?.options.font).toBe(false)
})

test.each(Object.keys(oldProjects) as OldVersion[])(
  'a project of version %s can be shown, written and migrated again, and its own records stay as they were',
  async version => {
    // A write to a frozen record throws in a module, so the migration fails here if it changes the
    // stored project instead of a copy.
    const stored = deepFreeze(deepClone(oldProjects[version]))
    const { document } = migrate(stored)
    // The result counts as a file of today: a second run gives an equal document and nothing to
    // tell the designer.
    expect(migrate(document)).toEqual({ document, warning: undefined })
    // False means that no name, category or property was missing after the migration.
    expect(mendDocument(document)).toBe(false)

    const store = makeStore()
    store.dispatch(loadScene(deepClone(document.scene)))
    store.dispatch(setStyleGroup(document.styleGroup))
    // Loading must not alter the scenes either, or an untouched project would differ from its
    // file. The store gets a clone, so the comparison is with a document that it doesn't hold.
    expect(store.getState().watchface.present.scenes).toEqual(document.scene)
    const { styleGroups } = store.getState().watchface.present.styleGroup
    const scene = document.scene[0] as Scene
    const { xml } = await convertXml(createTestServices(), { ...testFace, scene, styleGroups })
    // The XML may start with its declaration or directly with the root element.
    expect(xml).toMatch(/^<WatchFace|^<\?xml/)
  },
)

// The box of 200 by 100 at 100, 100 becomes the curve's 150 by 150 at 125, 75 in the old version.
// That rule ignores sizes that aren't numbers, so the texts have to be turned into numbers before
// it runs.
test.each(['1.106', lastVersion])('numbers that a file of version %s holds as texts are numbers', version => {
  const curvedText = { enabled: true, width: 150, height: 150 }
  const stored = project(version, [element('text', 'Motto', [100, 100, 200, 100], { ...text('12'), curvedText })])
  const { settings, scene } = migrateAndMend(stored)
  // The reviver is called for each value at any depth, so all numbers of the project become texts,
  // those of the settings included.
  const asTexts = JSON.parse(JSON.stringify(stored), (_key, value) =>
    typeof value === 'number' ? String(value) : value,
  )
  // Mending is part of the comparison because elements of the last version pass the migration
  // unchanged. Their numbers are only restored by `mendDocument`.
  expect(migrateAndMend(asTexts)).toMatchObject({ settings, scene })
})

test.each(['1.106', lastVersion])('a number that a file of version %s holds as null counts as missing', version => {
  // An effect is mended by the template of its own kind, because the template of a text has none.
  // The nulls lie at two depths, in the effect and in its colour.
  const values = { textAppearance: { effect: { ...textShadow, color: { ...red, a: null }, dx: null } } }
  const motto = element('text', 'Motto', [100, 100, 200, 100], { ...text('12'), ...values })
  Object.assign(motto.categories.dimension?.properties.width ?? {}, { value: null })
  const { document } = migrate(project(version, [motto]))
  // True tells that something was lost. The migration alone leaves these gaps, in the old version
  // as well as in the last one.
  expect(mendDocument(document)).toBe(true)
  const [{ categories }] = getAll(document) as [Element]
  expect(categories.dimension?.properties.width.value).toBe(
    templates.TextElement.categories.dimension?.properties.width.value,
  )
  expect(categories.textAppearance?.properties.effect.value).toEqual(textShadow)
})

/**
 * Mending changes the document in place, so its result, which only tells whether something was
 * lost, isn't needed here.
 */
function migrateAndMend(stored: unknown): ProjectDocument {
  const { document } = migrate(stored)
  mendDocument(document)
  return document
}

test.each(['1.106', lastVersion])('layers of version %s with one id are told apart', version => {
  const box = [0, 0, 9, 9] as const
  const clip = element('drawEllipse', 'A', [...box])
  // The id `A` is used by three layers and `M` by two, across different levels of the tree. The
  // mask's `clipper` means its own child, not the image outside.
  const further = { child: [clip, element('image', 'M', [...box])], clipper: 'A' }
  const layers = [element('image', 'A', [...box]), element('mask', 'M', [...box], {}, further)]
  const stored = project(version, [...layers, { ...element('image', 'A', [...box]), name: 'Second' }], {
    styleGroup: { styleGroups: [{ id: 'set', name: 'Set', elements: ['A'] }] },
  })
  const { scene, styleGroup } = migrate(deepFreeze(stored)).document
  const [first, mask, second] = scene[0]?.child ?? []
  // The first layer keeps its id and the later one gets a new one. The id of its `conditionalLine`
  // has to change along with it.
  expect([first?.id, second?.name, second?.conditionalLine.id]).toEqual(['A', 'Second', second?.id])
  expect(mask).toMatchObject({ id: 'M', clipper: mask?.child?.[0]?.id })
  // The set named only `A`, which stood for all three layers. It must list each of their new ids,
  // or two layers would drop out of the set.
  expect(styleGroup.styleGroups[0]).toMatchObject({ elements: ['A', mask?.clipper, second?.id] })
  // Five layers went in, so five different ids mean that none was lost and none is shared.
  expect(new Set(getAll(migrate(stored).document).map(({ id }) => id)).size).toBe(5)
})

test('an old file may lack the values of settings, and have gaps in its lists', () => {
  // The gaps stand both at the top level and within a group, so lists have to be cleared at each
  // depth.
  const layers = [null, element('group', 'G', [0, 0, 9, 9], {}, { child: [element('image', 'A', [0, 0, 9, 9]), null] })]
  const color = { type: 'color', properties: { color: { value: red } } }
  const customFonts = [
    null,
    { type: 'custom', name: 'Lost' },
    { type: 'custom', name: 'Own', value: 'file://res/font/a.ttf' },
  ]
  const stored = project('1.106', layers, { background: [{ categories: { color } }] })
  const { document } = migrate({ ...stored, settings: { ...stored.settings, defaultFont: null, customFonts } })
  expect(getAll(document).map(({ id }) => id)).toEqual(['G', 'A'])
  // Of the custom fonts, the empty entry and the one without a value are dropped, which leaves the
  // third.
  expect(document.settings).toMatchObject({ defaultFont: DefaultFont, customFonts: customFonts.slice(2) })
  expect(document.background[0]?.categories.color).toMatchObject(color)
  // The background was stored with its colour alone. Nothing is left to mend, so the migration
  // itself has filled in the rest.
  expect(mendDocument(document)).toBe(false)
})

// The type of a hand decides only what its rotation lacks. The last row stores `SEC` and 30 in a
// minute hand, and both win over the defaults of its type. Without a `syncWith` of its own, an
// hour hand turns twice within 24 hours.
test.each([
  ['analogHandHour', undefined, { syncWith: 'HOUR_0_23', roundCount: 2, endValue: 24 }],
  ['analogHandMin', {}, { syncWith: 'MIN', roundCount: 1, endValue: 60 }],
  ['analogHandSec', undefined, { syncWith: 'SEC', roundCount: 1, endValue: 60 }],
  ['analogHandCustom', { syncWith: 'MON' }, { syncWith: 'MON', roundCount: 1, endValue: 12 }],
  ['analogHandMin', { syncWith: 'SEC', endValue: 30 }, { syncWith: 'SEC', endValue: 30 }],
])('a hand of type %s with the rotation %j turns', (type, rotation, values) => {
  // Without a rotation the element gets no such category at all, which differs from the second
  // row, where the category is there but empty.
  const hand = element(type, 'H', [0, 0, 9, 9], rotation && { rotation })
  // The same hand is put into a clock under another id, so one run shows both outcomes: replaced
  // on its own, kept within the clock.
  const clock = element('analogClock', 'C', [0, 0, 9, 9], {}, { child: [{ ...hand, id: 'I' }] })
  const [migrated, inClock] = migrate(project('1.11', [hand, clock])).document.scene[0]?.child ?? []
  expect(migrated?.type).toBe('analogHandCustom')
  // The watch tells the hands of a clock by their types.
  expect(inClock?.child?.[0]?.type).toBe(type)
  for (const [name, value] of Object.entries(values)) {
    expect(getProperty(migrated as Element, 'rotation', name)?.value).toBe(value)
  }
})

// Settings and a scene with at least some content are needed. Everything else gives the same
// message and must not throw.
test.each([
  undefined,
  null,
  'text',
  [],
  {},
  { settings: {} },
  { settings: {}, scene: [] },
  { settings: {}, scene: [{}] },
])('no project: %j', stored => expect(migrateDocument(stored, place)).toEqual(left('Invalid project file.')))

/**
 * The ending of the file decides: `.json` counts as a vector animation and is removed, while
 * `.webp` stays.
 */
const multimedia = (file: string) =>
  element('multimedia', file, [0, 0, 9, 9], { multimedia: { multimedia: `file://res/${file}` } })
const group = (name: string, child: unknown[]) => element('group', name, [0, 0, 9, 9], {}, { child })
const damagedGroup = complicationGroup('icon', 'C', [0, 0, 9, 9], 'icon', {})
/**
 * The layout holds a group with nothing but another complication in it. Both must go, and the icon
 * beside them stays.
 */
const nested = { icon: { activated: true, elements: [group('A', [damagedGroup]), part('', 'icon', [0, 0, 9, 9])] } }

test.each<[string, unknown[], Record<string, unknown>?]>([
  ['empty ids', [element('image', '', [0, 0, 9, 9]), group('', [multimedia('a.json'), multimedia('a.webp')])]],
  ['the same ids', [multimedia('A'), group('A', [multimedia('a.json')]), group('A', [multimedia('a.webp')])]],
  ['a group that was only an animation', [group('A', [group('B', [multimedia('a.json')])])]],
  ['a complication without parts', [{ ...damagedGroup, layouts: undefined, child: undefined }]],
  ['a complication without a place', [{ ...damagedGroup, categories: { placement: {}, dimension: null } }]],
  ['a complication of an unknown type', [{ ...damagedGroup, complicationType: 'radar' }]],
  ['a complication within a layout', [complicationGroup('icon', 'C', [0, 0, 9, 9], 'icon', nested)]],
  [
    'a slot of an unknown shape',
    [element('complicationSlot', 'C', [0, 0, 9, 9], {}, { complicationSlotType: 'star' })],
  ],
  [
    'no categories',
    [
      { id: 'X', type: 'image', name: 'X' },
      { id: 'Y', type: 'radar' },
    ],
  ],
  ['a style far off', [element('analogHandMin', 'M', [0, 0, 9, 9], { style: { images: [{ groupIndex: 1e9 }] } })]],
  [
    'a locale named "__proto__"',
    [],
    JSON.parse('{"buildData":{"appLabel":"A","localizationArray":[{"key":"__proto__"}]}}'),
  ],
])('damaged records open: %s', (_, children, further) => {
  // `migrate` throws if the project can't be opened, so a case whose layers are all removed still
  // checks that.
  const { document } = migrate(project('1.106', children, further))
  // The pattern also allows an empty name, but no character that a package name can't have.
  expect(document.buildData.packageName).toMatch(/^[\w.]*$/)
  for (const { id, categories } of getAll(document)) {
    // Whatever the damage was, each layer that is left needs an id and a place. Comparing the id
    // together with the categories makes a failure show which layer it was.
    expect({ id, categories }).toEqual({
      id: expect.stringMatching(/./),
      categories: expect.objectContaining({ placement: expect.anything(), dimension: expect.anything() }),
    })
  }
})
