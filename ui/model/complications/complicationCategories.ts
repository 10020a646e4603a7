/*
 * Makes the categories that a slot holds for its data fields and for its preview. The link
 * categories are built once, when the module loads, and the slot templates spread them in under
 * the names of fields. The preview is built anew for each call, from the shape and a type.
 */
import type { ComplicationField, ComplicationSlotPreviewCategory as SlotPreview } from '../../../share/types/category'
import type { ComplicationSlotType } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { makeCategory } from '../templates/categoryRecord'
import { LinkedElementProperty } from '../templates/properties'
import {
  ComplicationLayoutProperty,
  ComplicationSlotDefaultProviderProperty,
  ComplicationSlotDefaultSelectedTypeProperty,
} from './complicationProperties'

/** A category that links no part yet. Linking one switches it on. */
const makeLinkCategory = (type: ComplicationField, visibility = true) =>
  makeCategory(type, [false, false, visibility], { linkedElementId: LinkedElementProperty })

export const ComplicationShortTextComponent = makeLinkCategory('shortText')
export const ComplicationShortTitleComponent = makeLinkCategory('shortTitle')
export const ComplicationLongTextComponent = makeLinkCategory('longText')
export const ComplicationLongTitleComponent = makeLinkCategory('longTitle')
export const ComplicationIconComponent = makeLinkCategory('icon')
export const ComplicationSmallImageComponent = makeLinkCategory('smallImage')
export const ComplicationLargeImageComponent = makeLinkCategory('largeImage')
export const ComplicationRangedValueComponent = makeLinkCategory('rangedValue')
/**
 * Keeps the type 'rangedValue' even where a slot holds it under goalProgress or weightedElements.
 */
export const ComplicationRangedValueRefComponent = makeLinkCategory('rangedValue', false)

/**
 * The selected type follows from the shape, but the providers and the layout from `type`, so the
 * two arguments needn't agree. With 'rangedValue' the default provider is EMPTY and the fixed one
 * WATCH_BATTERY.
 */
export function ComplicationSlotPreviewCategory(shape: ComplicationSlotType, type: ComplicationType): SlotPreview {
  return {
    type: 'complicationSlotPreview',
    isExpanded: true,
    enabled: true,
    visibility: true,
    properties: {
      selectedComplicationType: ComplicationSlotDefaultSelectedTypeProperty(shape),
      defaultProvider: ComplicationSlotDefaultProviderProperty(type),
      fixedProvider: ComplicationSlotDefaultProviderProperty(type, true),
      isFixed: { value: false },
      layout: ComplicationLayoutProperty(type),
    },
  }
}
