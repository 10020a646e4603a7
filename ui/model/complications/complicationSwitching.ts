import type { ComplicationLayout, ComplicationSlot, ComplicationTypeInfo, Element } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { deepClone } from '../../../share/util/objects'
import {
  getComplicationSlotPreviewDefaultProvider,
  getComplicationSlotPreviewSelectedType,
} from '../elements/elementAccessors'
import { updateElementProperty } from '../elements/elementProperties'
import { isComplicationSlotBound, isElementComplicationSlot } from '../elements/elementTypes'
import { updateBound } from '../geometry/containerBounds'
import { getSnapshot } from '../tree/sceneIndex'
import { getElement } from '../tree/sceneLookup'
import { clearComplicationSlotLinkedElements, linkComplicationSlotComponent } from './complicationLinks'
import { ComplicationDefaultProvider, type ComplicationProvider } from './complicationProviders'
import { LAYOUT_REFERENCE, SUPPORTED_TYPE_REFERENCE } from './complicationTypes'

// The parts that a slot shows are its children. The layout that they came from keeps a copy, which edits of the
// children do not reach; the children replace it when the slot turns to another layout.

/** Shows the current layout of another type. */
export function switchComplicationSlotSelectedType(scene: Element, slotId: string, type: ComplicationType): void {
  const slot = getElement(scene, slotId)
  if (!isElementComplicationSlot(slot)) {
    return
  }
  const shown = settleShownType(slot)
  const wantedType = SUPPORTED_TYPE_REFERENCE[slot.complicationSlotType][type] ?? type
  const wanted = slot.complicationTypes[wantedType]
  const layout = wanted && findCurrentLayout(wanted)
  if (!layout || wantedType === getComplicationSlotPreviewSelectedType(slot)) {
    return
  }
  showLayout(slot, shown, wanted, layout)
  updateElementProperty(slot, 'complicationSlotPreview', 'selectedComplicationType', wantedType)
  updateBound(slot, scene)
}

/** Shows another layout of the selected type, or its stand-in where the type has none of that name. */
export function switchComplicationSlotLayout(scene: Element, slotId: string, layout: string): void {
  const slot = getElement(scene, slotId)
  const shown = isElementComplicationSlot(slot) && settleShownType(slot)
  if (!shown) {
    return
  }
  const substitute = LAYOUT_REFERENCE[slot.complicationSlotType][layout]
  const wanted = [layout, substitute].find(name => name && Object.hasOwn(shown.layouts, name))
  const next = wanted && shown.layouts[wanted]
  if (!next) {
    return
  }
  // The shown layout can be switched off in slots that were brought up from older documents.
  next.activated = true
  if (wanted === shown.currentLayout) {
    return
  }
  showLayout(slot, shown, shown, wanted)
  updateElementProperty(slot, 'complicationSlotPreview', 'layout', wanted)
  updateBound(slot, scene)
}

/** Sets the type of a slot with a fixed provider and shows it, even while the provider is not fixed. */
export function changeFixedComplicationType(scene: Element, slot: ComplicationSlot, type?: ComplicationType): void {
  if (type) {
    slot.fixedComplicationType = type
    switchComplicationSlotSelectedType(scene, slot.id, type)
  }
}

/** Resets a default provider that none of the offered types can show. */
export function validateDefaultProvider(slot: ComplicationSlot): void {
  const provider = getComplicationSlotPreviewDefaultProvider(slot) as ComplicationProvider
  const canShow = Object.entries(slot.complicationTypes).some(
    ([type, { activated }]) => activated && ComplicationDefaultProvider[type as ComplicationType]?.includes(provider),
  )
  if (!canShow) {
    updateElementProperty(slot, 'complicationSlotPreview', 'defaultProvider', 'EMPTY')
  }
}

/** The type whose layouts the slot shows: the lender, where a borrower is selected. */
export function getShownType(slot: ComplicationSlot): ComplicationType {
  const selected = getComplicationSlotPreviewSelectedType(slot)
  const lender = SUPPORTED_TYPE_REFERENCE[slot.complicationSlotType][selected]
  return lender && slot.complicationTypes[lender] ? lender : selected
}

/**
 * The type that the slot shows. Slots of older documents may name a type that borrows its layouts, or a layout that the
 * type lacks. Their real type and layout are written down here, so that the parts go back to where they came from. A
 * borrower's parts become the lender's, because its own layouts can't be chosen any more.
 */
export function settleShownType(slot: ComplicationSlot): ComplicationTypeInfo | undefined {
  const type = getShownType(slot)
  updateElementProperty(slot, 'complicationSlotPreview', 'selectedComplicationType', type)
  const shown = slot.complicationTypes[type]
  if (shown) {
    shown.currentLayout = findCurrentLayout(shown, slot.child) ?? shown.currentLayout
  }
  return shown
}

/** The layout of a type that names none of its own: that of the shown parts, or else the first that is offered. */
function findCurrentLayout(
  { layouts, currentLayout }: ComplicationTypeInfo,
  parts: readonly Element[] = [],
): string | undefined {
  const names = Object.keys(layouts)
  const isSource = (name: string) => layouts[name]?.elements.some(({ id }) => parts.some(part => part.id === id))
  return names.includes(currentLayout)
    ? currentLayout
    : (names.find(isSource) ?? names.find(name => layouts[name]?.activated) ?? names[0])
}

/** Puts the shown parts back into their layout and copies of the wanted ones in their place. */
function showLayout(
  slot: ComplicationSlot,
  shown: ComplicationTypeInfo | undefined,
  wanted: ComplicationTypeInfo,
  name: string,
): void {
  const bound = slot.child.filter(isComplicationSlotBound)
  const leaving = slot.child.filter(child => !isComplicationSlotBound(child))
  const left = shown?.layouts[shown.currentLayout]
  if (left) {
    left.elements = leaving
  }
  wanted.currentLayout = name
  const layout = wanted.layouts[name] as ComplicationLayout
  slot.child = [...bound, ...deepClone(getSnapshot(layout.elements))]
  slot.clipper = bound[0]?.id ?? slot.clipper
  clearComplicationSlotLinkedElements(leaving, slot)
  linkComplicationSlotComponent(slot)
}
