/*
 * Turns a stored complication group into a complication slot of today. `makeSlotOfGroup` drives
 * it: it settles the type and shape, makes a fresh slot, and then fills that slot in place. The
 * base fields come first, because the parts are sized by the slot's placement. The layouts and
 * children follow, and the preview comes last, because it reads the layout that was chosen for
 * them. Position expressions are worked out once and added to the plain values, so nothing in the
 * slot's place is calculated later.
 */
import type { CategoryKey } from '../../../share/types/category'
import type { ComplicationLayout, ComplicationSlot, ComplicationSlotType, Element } from '../../../share/types/element'
import type { Property } from '../../../share/types/property'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { deepClone, getOwn } from '../../../share/util/objects'
import { DEFAULT_TIMEOPTION, DefaultDataSources } from '../../data/dataSources'
import { calculateExpression } from '../../data/expression/evaluate'
import { createTagGetter } from '../../data/expression/segments'
import {
  clearComplicationSlotLinkedElements,
  linkComplicationSlotComponent,
} from '../../model/complications/complicationLinks'
import { ComplicationDefaultProvider, type ComplicationProvider } from '../../model/complications/complicationProviders'
import { createComplicationSlotElement } from '../../model/complications/complicationSlots'
import { ComplicationSlotSupportedType, SUPPORTED_TYPE_REFERENCE } from '../../model/complications/complicationTypes'
import { HiddenComplicationLayout } from '../../model/complications/hiddenComplicationLayouts'
import { getCategoryOf, getProperty } from '../../model/elements/elementProperties'
import { isComplicationSlotBound } from '../../model/elements/elementTypes'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { setSize } from '../../model/geometry/elementPlacement'
import { BaseElement } from '../../model/templates/elementTemplate'
import { DefaultBitmapFont, DefaultFont } from '../../model/templates/properties'
import { complete } from './completeElement'
import type { ComplicationGroup } from './storedRecords'

/**
 * A type that is missing here counts as unknown. `largeImage` has to stay in the table, although
 * no slot keeps that type: the shape is looked up before the type is renamed.
 */
const SHAPES: Partial<Record<ComplicationType, ComplicationSlotType>> = {
  shortText: 'smallBox',
  icon: 'smallBox',
  smallImage: 'smallBox',
  largeImage: 'smallBox',
  longText: 'largeBox',
  rangedValue: 'largeBox',
  goalProgress: 'circle',
  weightedElements: 'circle',
}

/** A slot in the group's place, with its id and its parts. A group of an unknown type becomes one for short texts. */
export function makeSlotOfGroup(stored: ComplicationGroup): ComplicationSlot {
  // For a type such as `radar` this is undefined. The type then becomes `shortText` and the shape
  // `smallBox`, so the two still fit each other.
  const shape = getOwn(SHAPES, stored.complicationType)
  const categories = complete(stored.categories, BaseElement.categories) as ComplicationGroup['categories']
  const group = withoutLargeImage({ ...stored, categories, ...(!shape && { complicationType: 'shortText' }) })
  const type = group.complicationType
  const slot = createComplicationSlotElement(shape ?? 'smallBox', { ttf: DefaultFont, bitmap: DefaultBitmapFont })
  // This has to run before `showParts`, which reads the slot's width and height to size the bound
  // elements.
  copyBaseFields(group, slot)
  for (const [name, info] of Object.entries(slot.complicationTypes)) {
    // Only the group's own type is switched on. A lender of layouts stays off, even though it
    // holds the parts.
    info.activated = name === type
  }
  // Where the type borrows its layouts, the parts belong to the lender.
  const shownType = SUPPORTED_TYPE_REFERENCE[slot.complicationSlotType][type] ?? type
  showParts(group, slot, shownType)
  choosePreview(group, slot, type, shownType)
  return slot
}

/** Groups for a photo have become groups for a small image. */
function withoutLargeImage(group: ComplicationGroup): ComplicationGroup {
  if (group.complicationType !== 'largeImage') {
    return group
  }
  // The renamed layout is spread last, so it replaces a `smallImage` layout that the group may
  // have had as well. Without a `largeImage` layout, that one stays.
  const { largeImage, ...layouts } = group.layouts ?? {}
  const rename = (part: Element): Element =>
    part.complicationField === 'largeImage' ? { ...part, complicationField: 'smallImage' } : part
  const renamed = largeImage && { ...largeImage, elements: largeImage.elements?.map(rename) }
  return {
    ...group,
    complicationType: 'smallImage',
    layouts: { ...layouts, ...(renamed && { smallImage: renamed }) },
    currentLayout: group.currentLayout === 'largeImage' ? 'smallImage' : group.currentLayout,
    child: group.child?.map(rename),
  }
}

function copyBaseFields(group: ComplicationGroup, slot: ComplicationSlot): void {
  const stored = group as unknown as Element
  // Fields that the group lacks keep the values of the new slot. Categories are copied one by one
  // below, so those that `BaseElement` doesn't have stay as the slot was made.
  for (const key of Object.keys(BaseElement) as (keyof Element)[]) {
    if (key !== 'categories' && Object.hasOwn(stored, key)) {
      Object.assign(slot, { [key]: stored[key] })
    }
  }
  for (const name of Object.keys(BaseElement.categories) as CategoryKey[]) {
    const category = getCategoryOf(stored, name)
    if (category) {
      // The properties are changed in place, before the slot takes over their category.
      Object.values(category.properties).forEach(addExpressionToValue)
      Object.assign(slot.categories, { [name]: category })
    }
  }
}

const getTagValue = createTagGetter(DefaultDataSources)

/** A slot doesn't move with the watch's data: it stays where the group was with the values that a watch has by default. */
function addExpressionToValue(property: Property): void {
  // The expression is read before it is deleted. An x of 100 with the expression `10+5` becomes
  // 115, while a key without an expression keeps its number. A list of expressions leaves the
  // value as it is.
  const { expression, value } = property
  delete property.expression
  const add = (number: unknown, text: unknown) =>
    typeof number === 'number' && typeof text === 'string' ? number + calculate(text) : number
  if (typeof expression !== 'object') {
    property.value = add(value, expression)
  } else if (!Array.isArray(expression) && typeof value === 'object') {
    const entries = Object.entries(value ?? {})
    property.value = Object.fromEntries(entries.map(([key, number]) => [key, add(number, getOwn(expression, key))]))
  }
}

/** The number that the expression gives, or 0. */
function calculate(expression: string): number {
  // The tags are read from the default data sources and a fixed time option, so the same group
  // gives the same place on each run.
  const { type, value } = calculateExpression(expression, getTagValue, DEFAULT_TIMEOPTION)
  return type === 'number' ? value : 0
}

/**
 * Fills the layouts of the type with those of the group, and shows the same one. A group without any gets those of a
 * new slot.
 */
function showParts(group: ComplicationGroup, slot: ComplicationSlot, type: ComplicationType): void {
  const info = slot.complicationTypes[type]
  if (!info) {
    return
  }
  const names = Object.keys(info.layouts)
  // Only the names of the slot's own layouts count here. If the group has none of them, the
  // layouts of the new slot stay as they are.
  if (names.some(name => getOwn(group.layouts, name))) {
    const layouts = Object.entries(info.layouts).map(([name, layout]) => [name, getLayout(group, name, layout)])
    info.layouts = Object.fromEntries(layouts)
    const shown = group.currentLayout ?? info.currentLayout
    // A group shown as `longTextIconImage` finds no layout of that name, but
    // `longTextIconImageTitle` stands for it and becomes the current one. If nothing stands in
    // either, the slot's default stays.
    const standIn = names.find(name => getOtherName(name) === shown)
    info.currentLayout = names.includes(shown) ? shown : (standIn ?? info.currentLayout)
  }
  const current = info.layouts[info.currentLayout]
  if (current && !Object.values(info.layouts).some(({ activated }) => activated)) {
    // The canvas shows the current layout, but the watch shows none that is switched off.
    current.activated = true
  }
  const bound = slot.child.filter(isComplicationSlotBound)
  // The bound elements were made for the size of a new slot, so they take the size that the slot
  // got from the group.
  const { width, height } = getPlacement(slot)
  for (const element of bound) {
    setSize(element, width, height)
  }
  // The old links are cleared while the old children are still there, and new ones are made once
  // the new children are in place. The children are clones, so they share no records with the
  // layout.
  clearComplicationSlotLinkedElements(slot.child, slot)
  slot.child = [...bound, ...deepClone(current?.elements ?? [])]
  linkComplicationSlotComponent(slot)
}

/** Some layouts stand for two layouts of a group. The one that is switched off gives way to the other. */
function getLayout(group: ComplicationGroup, name: string, layout: ComplicationLayout): ComplicationLayout {
  const own = getOwn(group.layouts, name)
  if (!own) {
    return { ...layout, activated: false }
  }
  // The other layout is only looked at when this one is off, so a layout that is switched on
  // always keeps its own parts.
  const otherName = own.activated ? undefined : getOtherName(name)
  const other = otherName ? getOwn(group.layouts, otherName) : undefined
  const isShown = group.currentLayout && [name, otherName].includes(group.currentLayout)
  // The group's `child` holds what was last shown, and may be newer than the copy in its layout.
  // It therefore wins for the current layout.
  const parts = isShown ? group.child : (other ?? own).elements
  return {
    activated: !!own.activated || !!other?.activated,
    elements: parts ? deepClone(withoutComplications(parts)) : layout.elements,
  }
}

/** Layouts that only groups had, by the ones that stand for them. */
const OTHER_NAMES: Readonly<Record<string, string>> = {
  ...HiddenComplicationLayout,
  longTextIconImageTitle: 'longTextIconImage',
}
const getOtherName = (name: string): string | undefined => getOwn(OTHER_NAMES, name)

/** A slot can't hold other complications, nor groups that are empty without them. */
function withoutComplications(parts: readonly Element[]): Element[] {
  return parts
    .filter(({ type }) => type !== 'complicationSlot')
    .flatMap(part => {
      // The children are filtered before their parent is judged, so a group that held only a slot
      // goes, and so does a parent that held only that group. A part without a `child` list stays.
      const child = part.child && withoutComplications(part.child)
      return child?.length === 0 ? [] : { ...part, ...(child && { child }) }
    })
}

function choosePreview(
  group: ComplicationGroup,
  slot: ComplicationSlot,
  type: ComplicationType,
  shownType: ComplicationType,
): void {
  // If the slot lacks the property, the value goes into a throwaway object and nothing changes.
  const set = (name: string, value: unknown) =>
    Object.assign(getProperty(slot, 'complicationSlotPreview', name) ?? {}, { value })
  const get = (name: string) => getProperty(group as unknown as Element, 'complicationPreview', name)?.value
  const provider = get('defaultProvider') ?? 'EMPTY'
  set('selectedComplicationType', shownType)
  set('defaultProvider', provider)
  set('fixedProvider', provider)
  set('isFixed', get('isFixed') ?? false)
  set('layout', slot.complicationTypes[shownType]?.currentLayout)

  const canShow = (candidate: ComplicationType) =>
    ComplicationDefaultProvider[candidate].includes(provider as ComplicationProvider)
  const supported = ComplicationSlotSupportedType[slot.complicationSlotType]
  // The group's own type is kept if it can show the provider. Otherwise the first supported type
  // that can is taken, and `shortText` if there is none.
  slot.fixedComplicationType = canShow(type) ? type : (supported.find(canShow) ?? 'shortText')
}
