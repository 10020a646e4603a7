/*
 * The tests drive a complication slot through switches of type and layout, mixed with moves,
 * scales and edits, and check what it shows afterwards. A scene with the slot as its first child
 * is built once per case; edits then run one after another, each starting from the scene that the
 * last one gave, while earlier scenes serve for comparison. The checks rest on ids: the children
 * of a slot and the parts stored in its current layout are separate objects that carry the same
 * ids in the same order.
 */
import { expect, test } from 'vitest'
import type { ComplicationSlot, ComplicationSlotType, EdgePosition, Element, Scene } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { updateElementPropertyValue } from '../edits/propertyUpdates'
import { updateTransformInfo } from '../geometry/canvasTransforms'
import { getStoredParts } from '../geometry/complicationParts'
import { getPlacement } from '../geometry/elementMatrices'
import { addChildElement, updateBoundWithChild } from '../scene/sceneTree'
import { DefaultBitmapFont, DefaultFont } from '../templates/properties'
import { editScene, makeRandom, makeTestScene, pick } from '../testScene'
import { getElement } from '../tree/sceneLookup'
import { createComplicationSlotElement } from './complicationSlots'
import {
  getShownType,
  switchComplicationSlotLayout,
  switchComplicationSlotSelectedType,
  validateDefaultProvider,
} from './complicationSwitching'
import { SUPPORTED_TYPE_REFERENCE } from './complicationTypes'
import { initGroupProperty } from './groupSetup'

const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }

function makeScene(shape: ComplicationSlotType, position?: EdgePosition): Scene {
  const slot = createComplicationSlotElement(shape, fonts, false, position)
  return editScene(makeTestScene([]), scene => {
    // A copy goes into the scene, so the slot has to be looked up there again before its group
    // properties are set up; changes to the outer object would not reach it.
    addChildElement(scene, structuredClone(slot))
    initGroupProperty(scene, getSlot(scene))
  })
}
const getSlot = (scene: Scene) => scene.child[0] as ComplicationSlot
const getPreview = (slot: ComplicationSlot) => slot.categories.complicationSlotPreview?.properties
/**
 * The cast lets a case pass a name outside the known types, such as 'unknown' below.
 */
const showType = (scene: Scene, type: string) =>
  switchComplicationSlotSelectedType(scene, getSlot(scene).id, type as ComplicationType)
const showLayout = (scene: Scene, layout: string) => switchComplicationSlotLayout(scene, getSlot(scene).id, layout)

/** Checks the rules that hold after every operation, as long as no part was edited. */
function checkSlot(slot: ComplicationSlot): void {
  // The bound comes first in a new slot and after each switch, so whatever follows it is a shown
  // part.
  const [bound, ...parts] = slot.child
  expect([bound?.complicationField, bound?.id]).toEqual(['clipper', slot.clipper])

  const type = getPreview(slot)?.selectedComplicationType.value as ComplicationType
  // A type that borrows its layouts must not stay selected. In a circle, goalProgress has to be
  // written down as rangedValue.
  expect(SUPPORTED_TYPE_REFERENCE[slot.complicationSlotType]).not.toHaveProperty(type)
  const info = slot.complicationTypes[type]
  const stored = info?.layouts[info.currentLayout]?.elements ?? []
  // Equal ids in equal order also prove equal length, so the fallback in the loop below never
  // hides a missing stored part.
  expect(parts.map(part => part.id)).toEqual(stored.map(part => part.id))
  // Shown and stored parts are scaled and moved separately, so both have to arrive at the same
  // box. Rounding may differ a little, hence the comparison to six decimals.
  parts.forEach((part, index) => {
    const [shown, kept] = [getPlacement(part), getPlacement(stored[index] ?? part)]
    expect(shown.position.x).toBeCloseTo(kept.position.x, 6)
    expect(shown.position.y).toBeCloseTo(kept.position.y, 6)
    expect(shown.width).toBeCloseTo(kept.width, 6)
    expect(shown.height).toBeCloseTo(kept.height, 6)
  })

  // Just the categories that can link to a part are kept, each as its field, whether it is
  // enabled, and the id that it links to.
  const links = Object.entries(slot.categories).flatMap(([field, category]) =>
    'linkedElementId' in category.properties
      ? [[field, category.enabled, category.properties.linkedElementId.value]]
      : [],
  )
  // A category has to be enabled exactly when a shown part carries its field, and then link to the
  // first such part. A link left over from the previous layout would fail here.
  const expected = links.map(([field]) => {
    const id = parts.find(part => part.complicationField === field)?.id ?? ''
    return [field, id !== '', id]
  })
  expect(links).toEqual(expected)
}

// The last value of each row seeds the random choices, so a failing run can be repeated.
test.each([
  ['circle', undefined, 1],
  ['largeBox', undefined, 3],
  ['edge', 'leftTop', 4],
  ['edge', 'right', 5],
] as const)('a %s slot (%s) stays whole through random switches, moves and scales', (shape, position, seed) => {
  const random = makeRandom(seed)
  // With a size of 200, each side falls between 160 and 240 and each offset between -10 and 10, so
  // the slot is stretched unevenly but stays near its place.
  const makeRect = (size: number) => ({
    x: random() * 20 - 10,
    y: random() * 20 - 10,
    width: size * (0.8 + random() * 0.4),
    height: size * (0.8 + random() * 0.4),
  })
  let scene = makeScene(shape, position)
  for (let step = 0; step < 40; step++) {
    const { id, clipper, complicationTypes } = getSlot(scene)
    const type = pick(Object.keys(complicationTypes), random)
    const layout = pick(
      Object.values(complicationTypes).flatMap(({ layouts }) => Object.keys(layouts)),
      random,
    )
    const [rect, angle, side] = [makeRect(200), random() * 360, pick(['width', 'height'] as const, random)]
    const edits: ((draft: Scene) => void)[] = [
      draft => showType(draft, type),
      draft => showLayout(draft, layout),
      draft => updateElementPropertyValue(draft, id, 'dimension', side, rect.width),
      draft => updateElementPropertyValue(draft, id, 'placement', 'position', rect),
      draft => updateElementPropertyValue(draft, id, 'rotate', 'rotation', angle),
      draft => updateElementPropertyValue(draft, clipper, 'placement', 'position', { x: rect.x, y: rect.y }),
      draft => updateElementPropertyValue(draft, clipper, 'rotate', 'rotation', angle),
      draft => {
        // Here the geometry is set directly instead of through a property, so the bounds have to
        // be brought up to date by a separate call afterwards.
        const slot = getSlot(draft)
        updateTransformInfo(slot, { rect })
        updateBoundWithChild(draft, [slot])
      },
      draft => {
        const bound = getElement(draft, clipper)
        updateTransformInfo(bound, { rect })
        updateBoundWithChild(draft, [bound])
      },
    ]
    scene = editScene(scene, pick(edits, random))
    // Checking after each single edit shows the step that broke a rule, before later switches can
    // cover it up.
    checkSlot(getSlot(scene))
  }
})

const getBox = (scene: Scene, name: string) => {
  const part = getSlot(scene).child.find(part => part.name === name)
  const { position, width, height } = getPlacement(part as Element)
  return [position.x, position.y, width, height]
}
/**
 * Each step works on the result of the one before, so a later step can look up what an earlier one
 * changed.
 */
const edit = (scene: Scene, ...steps: ((scene: Scene) => void)[]) => steps.reduce(editScene, scene)
const describeShown = (slot: ComplicationSlot) => {
  const type = getPreview(slot)?.selectedComplicationType.value as ComplicationType
  return `${type} ${slot.complicationTypes[type]?.currentLayout}`
}

test('a part comes back with its edits, scaled and moved with the slot in between', () => {
  const edited = edit(makeScene('circle'), scene => {
    // The icon gets both a new place and a new name, to show that more than its geometry survives
    // the round trip.
    const icon = getSlot(scene).child.find(part => part.name === 'Icon') as Element
    updateElementPropertyValue(scene, icon.id, 'placement', 'position', { x: 20, y: 10 })
    icon.name = 'My icon'
  })
  // While rangedValue is shown, the icon exists only in the stored layout, so the scale and the
  // move have to reach stored parts too.
  const away = edit(
    edited,
    scene => showType(scene, 'rangedValue'),
    scene => updateElementPropertyValue(scene, getSlot(scene).id, 'dimension', 'width', 184),
    scene => updateElementPropertyValue(scene, getSlot(scene).clipper, 'placement', 'position', { x: 5, y: 0 }),
  )
  const back = edit(away, scene => showType(scene, 'shortText'))
  // Setting the width to 184 doubles it, so x goes from 20 to 40, and moving the bound 5 to the
  // right takes 5 off again, which gives 35. The icon's width doubles to 44, while y 10 and height
  // 22 stay because only the width was changed.
  expect(getBox(back, 'My icon')).toEqual([35, 10, 44, 22])
  expect(getSlot(back).child.map(({ id }) => id)).toEqual(getSlot(edited).child.map(({ id }) => id))
})

test.each([
  ['circle', [['type', 'goalProgress']], 'rangedValue rangeText'],
  [
    'circle',
    [
      ['layout', 'shortText'],
      ['type', 'icon'],
      ['type', 'shortText'],
    ],
    'shortText shortText',
  ],
  ['edge', [['type', 'longText']], 'shortText shortTextIconTitle'],
  ['edge', [['layout', 'longTextImage']], 'shortText shortTextIcon'],
  [
    'line',
    [
      ['type', 'icon'],
      ['layout', 'rangeText'],
    ],
    'shortText shortTextIconTitle',
  ],
] as const)('a new %s slot after %j shows %s', (shape, choices, shown) => {
  const steps = choices.map(
    ([kind, name]) =>
      (scene: Scene) =>
        (kind === 'type' ? showType : showLayout)(scene, name),
  )
  const slot = getSlot(edit(makeScene(shape, shape === 'edge' ? 'left' : undefined), ...steps))
  expect(describeShown(slot)).toBe(shown)
  checkSlot(slot)
})

test.each(['shortText', 'shortTextIconTitle'])('%s is offered again once it is chosen, shown or not', layout => {
  const scene = edit(
    makeScene('circle'),
    scene => {
      // The flag is cleared directly, since the switch has to set it again even where it returns
      // early because the layout is already shown, as with shortTextIconTitle.
      Object.assign(getSlot(scene).complicationTypes.shortText?.layouts[layout] ?? {}, { activated: false })
    },
    scene => showLayout(scene, layout),
  )
  expect(getSlot(scene).complicationTypes.shortText?.layouts[layout]?.activated).toBe(true)
  expect(getPreview(getSlot(scene))?.layout).toEqual({ type: 'shortText', value: layout })
})

test('a fixed slot shows a type that its provider has, an open one the first that it offers', () => {
  const preview = (name: 'isFixed' | 'fixedProvider', value: boolean | string) => (scene: Scene) =>
    updateElementPropertyValue(scene, getSlot(scene).id, 'complicationSlotPreview', name, value)
  // The provider decides the type here: no step asks for smallImage, yet it is both recorded as
  // the fixed type and shown.
  const fixed = edit(makeScene('circle'), preview('isFixed', true), preview('fixedProvider', 'FAVORITE_CONTACT'))
  expect([getSlot(fixed).fixedComplicationType, describeShown(getSlot(fixed))]).toEqual([
    'smallImage',
    'smallImage smallImage',
  ])
  const open = edit(
    fixed,
    scene => {
      // With shortText switched off, the open slot has to pass over the type that it began with.
      Object.assign(getSlot(scene).complicationTypes.shortText ?? {}, { activated: false })
    },
    preview('isFixed', false),
  )
  expect(describeShown(getSlot(open))).toBe('rangedValue rangeText')
})

test('the default provider goes once no offered type can show it', () => {
  const offer = (types: string[]) => (scene: Scene) => {
    const slot = getSlot(scene)
    for (const [type, info] of Object.entries(slot.complicationTypes)) {
      info.activated = types.includes(type)
    }
    // Setting the flags directly triggers no validation, so it is called by hand once all of them
    // are set.
    validateDefaultProvider(slot)
  }
  const set = (scene: Scene) =>
    updateElementPropertyValue(scene, getSlot(scene).id, 'complicationSlotPreview', 'defaultProvider', 'NEXT_EVENT')
  const kept = edit(makeScene('edge', 'left'), set, offer(['shortText', 'rangedValue']))
  expect(getPreview(getSlot(kept))?.defaultProvider.value).toBe('NEXT_EVENT')
  // As shortText was the only one of the two offered types that can show NEXT_EVENT, withdrawing
  // it resets the provider.
  expect(getPreview(getSlot(edit(kept, offer(['rangedValue']))))?.defaultProvider.value).toBe('EMPTY')
})

test('slots of older documents keep their parts although their types and layouts are named otherwise', () => {
  const old = edit(makeScene('circle'), scene => {
    const slot = getSlot(scene)
    const { shortText, icon } = slot.complicationTypes
    // No layout has this name, so the source can only be found by comparing the ids of the shown
    // parts with those of each layout.
    Object.assign(shortText ?? {}, { currentLayout: '' })
    // For a type that is not shown there are no parts to compare, so the first offered layout is
    // taken instead.
    Object.assign(icon ?? {}, { currentLayout: 'gone' })
    Object.assign(slot.complicationTypes, { unknown: { activated: true, layouts: {}, currentLayout: 'unknown' } })
  })
  const ids = getSlot(old).child.map(({ id }) => id)
  const [unknown, away] = [edit(old, scene => showType(scene, 'unknown')), edit(old, scene => showType(scene, 'icon'))]
  // The unknown type has no layout to show, so the switch stops before it touches the children.
  expect(getSlot(unknown).child).toEqual(getSlot(old).child)
  expect(describeShown(getSlot(away))).toBe('icon icon')
  // The parts go back to the layout that they came from, and to no other.
  expect(getStoredParts(getSlot(away)).map(({ id }) => id)).toEqual(getStoredParts(getSlot(old)).map(({ id }) => id))
  expect(getSlot(edit(away, scene => showType(scene, 'shortText'))).child.map(({ id }) => id)).toEqual(ids)

  // A borrower was selected when the document was brought up: its parts are the lender's from now on.
  const borrowed = edit(old, scene => {
    // The value is written directly because the switching function would turn a borrower into its
    // lender before storing it.
    Object.assign(getPreview(getSlot(scene))?.selectedComplicationType ?? {}, { value: 'goalProgress' })
  })
  expect(getShownType(getSlot(borrowed))).toBe('rangedValue')
  const lent = edit(
    borrowed,
    scene => showType(scene, 'icon'),
    scene => showType(scene, 'goalProgress'),
  )
  expect(describeShown(getSlot(lent))).toBe('rangedValue rangeText')
  // Leaving for icon stores the shown parts in rangeText of rangedValue, the lender. Choosing
  // goalProgress leads to that same layout, so the original ids come back although they began in a
  // shortText layout.
  expect(getSlot(lent).child.map(({ id }) => id)).toEqual(ids)
})
