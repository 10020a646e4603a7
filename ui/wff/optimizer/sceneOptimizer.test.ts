/*
 * Runs optimizeScene on small scenes and compares the tree that comes out. Helpers build elements
 * that differ in one respect, such as an expression, a clear colour or a tap action, and most
 * results are checked as a string of names in which brackets hold the children. The tables cover
 * packing, pruning and the folding of hands; the single tests after them look at properties that
 * names can't show, such as conditions, positions and activated layouts.
 */
import { expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import { deepClone } from '../../../share/util/objects'
import { INIT_CONDITIONALLINE } from '../../model/conditionalLines/conditionalLine'
import { handleUpdateExpression } from '../../model/elements/expressions'
import { RotationSources } from '../../model/elements/rotationSources'
import {
  AnalogHandElementCustom,
  ColonElement,
  ComplicationSlotGroupElement,
  ImageElement,
  RectElement,
  TextElement,
} from '../../model/templates/elementTemplates'
import { make, makeGroup, makeSlot, makeTestScene } from '../../model/testScene'
import type { ConversionInput } from '../context'
import { createTestContext } from '../testContext'
import { optimizeScene } from './sceneOptimizer'

/**
 * The children are cloned because the optimizer changes slots and their layouts, and some tests
 * optimize the same element twice.
 */
const optimize = (children: Element[], input?: Partial<ConversionInput>) =>
  optimizeScene(createTestContext(input), makeTestScene(deepClone(children)), { width: 450, height: 450 })
/** The elements' names. A container is followed by those of its children. */
const describe = ({ child = [] }: Element): string =>
  child.map(element => element.name + (element.child ? `(${describe(element)})` : '')).join(' ')

const image = (id: string, further?: Partial<Element>) => make(id, ImageElement, [0, 0, 10, 10], further)
/**
 * An expression makes any element count as changing, so it stays out of the packed groups. On a
 * hand it also prevents folding into a clock.
 */
const bind = (element: Element) => {
  handleUpdateExpression(element, { id: element.id, category: 'rotate', propName: 'rotation', value: '[SEC]' })
  return element
}
const moving = (id: string) => bind(image(id))
const group = (id: string, ...children: Element[]) => makeGroup(id, [0, 0, 50, 50], children)
/**
 * With an alpha of 0 and no stroke the element counts as transparent and is dropped, unless it has
 * an action.
 */
const clear = (id: string, template = ImageElement) => {
  const element = make(id, template, [0, 0, 10, 10])
  if (element.categories.color) {
    element.categories.color.properties.color.value.a = 0
  }
  return element
}
const tappable = (element: Element) => {
  const action = element.categories.action?.properties
  if (action) {
    action.enabled.value = true
    action.actionType.value = 'openApp'
  }
  return element
}
/**
 * The fill is clear but the stroke has a thickness of 1, so only the outline keeps this element in
 * the scene.
 */
const outlined = clear('outlined', RectElement)
if (outlined.categories.stroke) {
  outlined.categories.stroke.properties.thickness.value = 1
}
const hidden = { visible: false, visibleOnAOD: false }
const dayOnly = { visibleOnAOD: false }
const aodOnly = { visible: false }

// A lone unchanging element gets no group, as d after the moving c shows. Group g with a and b
// stays as it is, because its run holds all its children. In the last row the group shows only by
// day and its child only in the always-on mode, so neither mode is left for the child and the
// emptied group goes too.
test.each([
  ['neighbours that never change', [image('a'), image('b')], 'optimizedGroup(a b)'],
  ['what changes parts them', [image('a'), image('b'), moving('c'), image('d')], 'optimizedGroup(a b) c d'],
  ['a group in which nothing changes', [group('g', image('a'), image('b'))], 'g(a b)'],
  ['a group in which something does', [group('g', image('a'), image('b'), moving('c'))], 'g(optimizedGroup(a b) c)'],
  ['nothing to see', [image('a', hidden), clear('b'), group('g', clear('c')), group('h')], ''],
  ['never at its time', [image('a', { conditionalLine: INIT_CONDITIONALLINE })], ''],
  ['nothing to see, but something to tap', [tappable(clear('a')), tappable(group('g', clear('b')))], 'a g()'],
  ['nothing to see but the outline', [outlined], 'outlined'],
  ['never in the mode of its group', [makeGroup('g', [0, 0, 9, 9], [image('a', aodOnly)], dayOnly)], ''],
])('%s', (_case, children, result) => expect(describe(optimize(children))).toBe(result))

/**
 * The range and the rounds come from the source itself, so a hand folds into a clock unless the
 * changes passed in make it differ.
 */
const hand = (id: string, source = 'SEC', changes: Record<string, unknown> = {}) => {
  const element = make(id, AnalogHandElementCustom, [0, 0, 10, 10])
  const { startValue, endValue, roundCount } = RotationSources[source] ?? {}
  const properties = element.categories.rotation?.properties as unknown as Record<string, { value: unknown }>
  const values = { enabled: true, syncWith: source, startValue, endValue, roundCount, ...changes }
  for (const [name, value] of Object.entries(values)) {
    properties[name] = { value }
  }
  return element
}

// In the last row a is in style group x, b in y and c in none: b has to start a second clock, and
// c, which is bound to no group, joins it.
test.each([
  ['stand together', [hand('h', 'HOUR_0_23'), hand('m', 'MIN'), hand('s')], 'AnalogClock(h m s)'],
  [
    'have a text between them',
    [hand('h', 'HOUR_0_23'), hand('m', 'MIN'), make('t', TextElement), hand('s')],
    'AnalogClock(h m) t AnalogClock(s)',
  ],
  ['are three of a kind', [hand('a'), hand('b'), hand('c')], 'AnalogClock(a b) AnalogClock(c)'],
  ['turn once a day', [hand('h', 'HOUR_0_23', { roundCount: 1 })], 'h'],
  ['turn backwards, or with another source', [hand('a', 'SEC', { direction: 'CCW' }), hand('b', 'MON')], 'a b'],
  ['follow an expression too', [bind(hand('a'))], 'a'],
  ['change their style apart', [hand('a'), hand('b'), hand('c')], 'AnalogClock(a) AnalogClock(b c)'],
])('hands that %s', (name, children, result) => {
  const makeSet = (id: string, elements: string[]) => ({ id, elements }) as never
  // The row is picked by its title, so a title that gains or loses the word "style" changes what
  // is tested.
  const styleGroups = name.includes('style') ? [makeSet('x', ['a']), makeSet('y', ['b'])] : []
  const scene = optimize(children, { styleGroups, stylePreviews: { x: ['x.png'], y: ['y.png'] } })
  expect(describe(scene)).toBe(result)
  const types = ['analogHandHour', 'analogHandMin', 'analogHandSec']
  // Names alone don't show that the custom hands took the types of clock hands. The title must
  // match its row exactly, or this check is silently skipped.
  if (name === 'stand together') {
    expect(scene.child[0]?.child?.map(({ type }) => type)).toEqual(types)
  }
})

/**
 * The start tells two conditions apart, so the mask test can see which element ended up with
 * which.
 */
const battery = (start: number) => ({
  ...INIT_CONDITIONALLINE,
  activatedCondition: 'Battery' as const,
  batteryItems: [{ id: '', barId: '', start, end: 50 }],
})
const makeMask = (further: Partial<Element> = {}) => {
  const shape = image('shape', { conditionalLine: battery(10) })
  return makeGroup('mask', [0, 0, 50, 50], [shape, image('a')], { type: 'mask', clipper: shape.id, ...further })
}

test('a mask takes the condition of its shape, or a group around it does', () => {
  // This mask brings no condition to keep, so it takes that of the shape, start 10, and the shape
  // is reset.
  const [mask] = optimize([makeMask()]).child
  expect([mask?.conditionalLine, mask?.child?.[0]?.conditionalLine]).toEqual([battery(10), INIT_CONDITIONALLINE])

  // Now the mask keeps its own condition, start 20, and the shape's moves to a new group around
  // it.
  const scene = optimize([makeMask({ conditionalLine: battery(20) })])
  expect(describe(scene)).toBe('optimizedGroup(mask(shape a))')
  const [wrapper] = scene.child
  expect([wrapper?.conditionalLine, wrapper?.child?.[0]?.conditionalLine]).toEqual([battery(10), battery(20)])
  // The mask has its place in the group, which must not cut it off.
  expect(wrapper?.categories.dimension?.properties.width.value).toBe(450)
})

test('a colon of the always-on mode stands still', () => {
  // Blinking is stopped only for a colon that is hidden by day and shown in the always-on mode.
  const colon = make('colon', ColonElement, undefined, aodOnly)
  if (colon.categories.colon) {
    colon.categories.colon.properties.blinkEffect.value = true
  }
  // Stopping the blinking also removes an expression on the colour, which is checked below.
  handleUpdateExpression(colon, { id: 'colon', category: 'color', propName: 'color', value: '[SEC]' })
  const categories = optimize([colon]).child[0]?.categories
  expect(categories?.colon?.properties.blinkEffect.value).toBe(false)
  expect(categories?.color?.properties.color.expression).toBeUndefined()
})

test('slots leave their group, and one that shows nothing goes', () => {
  const makeSlots = (...slots: Element[]) =>
    makeGroup('group', [5, 6, 90, 90], slots, {
      ...dayOnly,
      type: 'complicationSlotGroup',
      complicationSlotGroupType: ComplicationSlotGroupElement.complicationSlotGroupType,
    })
  // The slot lies at 1, 2 in a group at 5, 6, so once the group is dissolved it must be at 6, 8.
  // It also takes over that the group is hidden in the always-on mode.
  const slot = makeSlot('slot', [1, 2, 30, 30])
  const preview = { selectedComplicationType: { value: 'shortText' } }
  slot.categories.complicationSlotPreview = { properties: preview } as never
  const [result] = optimize([makeSlots(slot)]).child
  expect(result).toMatchObject({ id: 'slot', visible: true, visibleOnAOD: false })
  expect(result?.categories.placement?.properties.position.value).toEqual({ x: 6, y: 8 })

  // Other elements may stand among the slots in older documents.
  const shape = make('shape', RectElement, [1, 2, 30, 30])
  // An element that isn't a slot is moved in the same way, but on a clone, because the scene copy
  // shares it with the document.
  expect(optimize([makeSlots(shape)]).child).toMatchObject([
    { id: 'shape', categories: { placement: { properties: { position: { value: { x: 6, y: 8 } } } } } },
  ])
  // Hiding this one child leaves the shown layout without a visible part, so the layout is
  // deactivated and the slot is dropped.
  const [, text] = slot.child ?? []
  Object.assign(text ?? {}, hidden)
  expect(describe(optimize([slot]))).toBe('')
})

test('a slot of an older document is written as shown, though its type borrows the layouts of another', () => {
  const slot = makeSlot('slot', [1, 2, 30, 30])
  // A function, so that each type has a layouts object of its own; the pruning compares these by
  // identity.
  const makeType = () => ({
    activated: false,
    currentLayout: 'rangeText',
    layouts: { rangeText: { activated: true, elements: [] } },
  })
  Object.assign(slot.complicationTypes ?? {}, { rangedValue: makeType(), goalProgress: makeType() })
  const preview = { selectedComplicationType: { value: 'goalProgress' } }
  slot.categories.complicationSlotPreview = { properties: preview } as never
  const types = optimize([slot]).child[0]?.complicationTypes
  // The live text of the slot has been put into the layout of rangedValue, from which goalProgress
  // borrows.
  expect(types?.rangedValue?.layouts.rangeText?.elements.map(({ id }) => id)).toEqual(['slot text'])
  // Only the selected type is activated; the one that lends its layouts stays off.
  expect([types?.rangedValue?.activated, types?.goalProgress?.activated]).toEqual([false, true])
})
