/*
 * Writes a complication slot element as a ComplicationSlot node and returns undefined for other
 * elements. One list of written types drives both the supported types and the Complication
 * children, so the two agree. The children go in by order of the calls: the provider policy, the
 * bound, one Complication per type with its layouts, and an empty one last when the slot is not
 * fixed. A single copy of the slot with a generated id passes through all these steps.
 */
import type { ComplicationSlot, Element } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { toFixedNumber } from '../../../share/util/math'
import { ComplicationDefaultProvider, type ComplicationProvider } from '../../model/complications/complicationProviders'
import { getWrittenTypes } from '../../model/complications/writtenLayouts'
import {
  getComplicationSlotPreviewDefaultProvider,
  getComplicationSlotPreviewFixedProvider,
  getComplicationSlotPreviewIsFixed,
  getDimensionThickness,
} from '../../model/elements/elementAccessors'
import { isComplicationSlotBound, isElementArc, isElementComplicationSlot } from '../../model/elements/elementTypes'
import { getPlacement } from '../../model/geometry/elementMatrices'
import type { Converter } from '../context'
import { setGroupAttributes, setRectAttributesWithValue } from '../parts/partAttributes'
import { getArcAttributes } from '../parts/shapes'
import { generateIndex } from '../resources'
import { createElement, setAttributes, type XmlElement } from '../xml'
import { appendLayouts } from './slotLayouts'

/**
 * Stands both for a provider's name and for a type, so a slot without a provider has the same word
 * in its policy and its type list.
 */
const NO_PROVIDER = 'EMPTY'

const TYPE_NAMES: Readonly<Record<ComplicationType, string>> = {
  shortText: 'SHORT_TEXT',
  longText: 'LONG_TEXT',
  icon: 'MONOCHROMATIC_IMAGE',
  smallImage: 'SMALL_IMAGE',
  largeImage: 'PHOTO_IMAGE',
  rangedValue: 'RANGED_VALUE',
  goalProgress: 'GOAL_PROGRESS',
  weightedElements: 'WEIGHTED_ELEMENTS',
}

/** A place on the face that an application of the wearer's choice fills, with a layout for all that it may bring. */
export const convertComplicationSlot: Converter = (context, element, { convert }) => {
  if (!isElementComplicationSlot(element)) {
    return undefined
  }
  // The copy carries the generated number as its id, so everything called below sees that id while
  // the element passed in keeps its own.
  const slot = { ...element, id: String(generateIndex(context, 'complication')) }
  const isFixed = getComplicationSlotPreviewIsFixed(slot)
  const part = createElement('ComplicationSlot', {
    slotId: slot.id,
    displayName: slot.name,
    isCustomizable: isFixed ? 'FALSE' : 'TRUE',
  })
  const types = getWrittenTypes(slot)
  setTypesAndProvider(part, types, getProvider(slot, types))
  const bound = createBound(slot)
  // An edge slot without an arc among its bounds has none, and is then written without a bounding
  // node.
  if (bound) {
    part.appendChild(bound)
  }
  for (const type of types) {
    const complication = part.appendChild(createElement('Complication', { type: TYPE_NAMES[type] }))
    appendLayouts(context, complication, slot, type, convert)
  }
  setGroupAttributes(context, part, slot)
  // Holds no layouts, so the slot draws nothing for this type. A fixed slot goes without it.
  if (!isFixed) {
    part.appendChild(createElement('Complication', { type: NO_PROVIDER }))
  }
  return part
}

type Provider = { name: string; type: string }

/** The provider with which the slot starts, and the first type that it can fill. */
function getProvider(slot: ComplicationSlot, types: readonly ComplicationType[]): Provider {
  // A fixed slot takes its type from the element itself; the list of written types is not
  // consulted.
  if (getComplicationSlotPreviewIsFixed(slot)) {
    const name = getComplicationSlotPreviewFixedProvider(slot)
    return { name, type: name === NO_PROVIDER ? NO_PROVIDER : TYPE_NAMES[slot.fixedComplicationType] }
  }
  const name = getComplicationSlotPreviewDefaultProvider(slot)
  // The order of the types decides: if both shortText and icon offer the provider and shortText
  // comes first, the type is SHORT_TEXT. When no type offers it, name and type both become EMPTY,
  // so the two never disagree.
  const type = types.find(offered => ComplicationDefaultProvider[offered].includes(name as ComplicationProvider))
  return type && name !== NO_PROVIDER ? { name, type: TYPE_NAMES[type] } : { name: NO_PROVIDER, type: NO_PROVIDER }
}

function setTypesAndProvider(part: XmlElement, types: readonly ComplicationType[], provider: Provider): void {
  // A set keeps the order of insertion, so shortText and icon without a provider give "SHORT_TEXT
  // MONOCHROMATIC_IMAGE EMPTY".
  const names = new Set(types.map(type => TYPE_NAMES[type]))
  if (provider.name === NO_PROVIDER) {
    names.add(NO_PROVIDER)
  }
  setAttributes(part, { supportedTypes: [...names].join(' ') })
  const policy = { defaultSystemProvider: provider.name, defaultSystemProviderType: provider.type }
  part.appendChild(createElement('DefaultProviderPolicy', policy))
}

/** The area in which a tap counts, and in which the watch shows the slot while the wearer edits the face. */
function createBound(slot: ComplicationSlot): XmlElement | undefined {
  // The bound of an edge slot is one of its own children, and it counts only if it is an arc.
  if (slot.complicationSlotType === 'edge') {
    const arc = slot.child.find(isComplicationSlotBound)
    return arc && isElementArc(arc) ? createArcBound(arc) : undefined
  }
  const bound = createElement(slot.complicationSlotType === 'circle' ? 'BoundingOval' : 'BoundingBox')
  const { width, height } = getPlacement(slot)
  // Only the size comes from the placement; the corner stays at 0, 0 whatever the slot's position.
  setRectAttributesWithValue(bound, 0, 0, width, height)
  return bound
}

/**
 * The thickness and the round edge come after the spread, so they win over values of the same name
 * from the arc.
 */
const createArcBound = (arc: Element): XmlElement =>
  createElement('BoundingArc', {
    ...getArcAttributes(arc),
    thickness: toFixedNumber(getDimensionThickness(arc)),
    isRoundEdge: 'TRUE',
  })
