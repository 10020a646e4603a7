import type { ComplicationSlot, Element, ElementType } from '../../../share/types/element'
import { deepClone, getOwn, isRecord, type Tree } from '../../../share/util/objects'
import { getSlotElement } from '../../model/complications/complicationSlotTemplates'
import { ComplicationSlotSupportedType } from '../../model/complications/complicationTypes'
import { getHandProperty } from '../../model/creation/elementMakers'
import { getProperty } from '../../model/elements/elementProperties'
import { isAnalogHandElementType } from '../../model/elements/elementTypes'
import { RotationSources } from '../../model/elements/rotationSources'
import { getUId } from '../../model/identifiers'
import { RotationCategory } from '../../model/templates/behaviorCategories'
import { withValues } from '../../model/templates/categoryRecord'
import { DigitalClockElementTime } from '../../model/templates/digitalClockTemplates'
import { BaseElement } from '../../model/templates/elementTemplate'
import * as templates from '../../model/templates/elementTemplates'
import { giveIdentity, showAllDay } from '../../model/templates/newElement'
import { CircularProgressBarElement, LinearProgressBarElement } from '../../model/templates/progressBarTemplates'
import { ColorTypeProperty, GradientColorsProperty } from '../../model/templates/properties'

/**
 * The element with all that a new one of its type has, in the order of the template. Its own values stay, and so do
 * fields that nobody knows. Only categories and properties that the type does not have are left out.
 */
export function completeElement(stored: Element): Element {
  const template = getTemplate(stored)
  const element = complete(stored, template ?? BaseElement) as Element
  if (template) {
    settleCategories(element, stored, template)
  }
  // An element without these is a copy of an old template that was never touched, so nobody has hidden it.
  const isUntouched = !stored.id || !stored.conditionalLine?.timeItems
  if (!element.id) {
    element.id = getUId()
    element.conditionalLine.id = element.id
  }
  if (isUntouched && !element.conditionalLine.timeItems.length) {
    showAllDay(element)
  }
  if (element.type === 'complicationSlot' && template) {
    completeSlot(element as ComplicationSlot, template as ComplicationSlot)
  }
  return element
}

/** Old outlines get the settings of a gradient too, which the templates leave out until one is chosen. */
function withGradients(template: Element): Element {
  const { stroke } = template.categories
  const properties = { ...stroke?.properties, colorType: ColorTypeProperty, gradientColors: GradientColorsProperty }
  return { ...template, categories: { ...template.categories, stroke: { ...stroke, properties } } } as Element
}

/** Templates of the types that have only one. */
const TEMPLATES: Record<Exclude<ElementType, 'date' | 'progressBar' | 'complicationSlot'>, Element> = {
  group: templates.GroupElement,
  mask: templates.MaskElement,
  image: templates.ImageElement,
  analogClock: templates.AnalogClockElement,
  digitalClockGroup: templates.DigitalClockGroupElementVariable,
  animation: templates.AnimationElement,
  text: templates.TextElement,
  colon: templates.ColonElement,
  digitalClock: DigitalClockElementTime,
  analogHandSec: templates.AnalogHandElementSec,
  analogHandMin: templates.AnalogHandElementMin,
  analogHandHour: templates.AnalogHandElementHour,
  analogHandCustom: templates.AnalogHandElementCustom,
  drawEllipse: withGradients(templates.EllipseElement),
  drawRectangle: withGradients(templates.RectElement),
  drawRoundRect: withGradients(templates.RoundRectElement),
  drawArc: withGradients(templates.ArcElement),
  index: templates.IndexElement,
  multimedia: templates.MultimediaElement,
  complicationSlotGroup: templates.ComplicationSlotGroupElement,
}

/** Properties that elements can have beyond those of their template. */
const OPTIONAL_PROPERTIES: Readonly<Record<string, readonly string[]>> = {
  dimension: ['thickness', 'cap'],
  color: ['colorType', 'gradientColors', 'backgroundOpacity'],
  style: ['images', 'ttfs', 'bitmapFonts'],
  digitalClockType: ['blinkEffect'],
}

export function getTemplate(element: Element): Element | undefined {
  switch (element.type) {
    case 'date':
      return getProperty(element, 'date', 'icuFormat') ? templates.IcuDateElement : templates.DateElement
    case 'progressBar': {
      const isLinear = getProperty(element, 'progressBarType', 'barType')?.value === 'linear'
      return isLinear ? LinearProgressBarElement : CircularProgressBarElement
    }
    case 'complicationSlot': {
      const shape = element.complicationSlotType
      return shape && Object.hasOwn(ComplicationSlotSupportedType, shape) ? getSlotElement(shape) : undefined
    }
    default: {
      const template = getOwn(TEMPLATES, element.type)
      return template && isAnalogHandElementType(element.type) ? withRotation(template, element) : template
    }
  }
}

/** A new hand turns with the source of its type, over all of its values. The template's hand stands still. */
function withRotation(template: Element, hand: Element): Element {
  const syncWith = String(getProperty(hand, 'rotation', 'syncWith')?.value ?? getHandProperty(hand.type).source)
  const { roundCount = 0, startValue = 0, endValue = 0 } = getOwn(RotationSources, syncWith) ?? {}
  const rotation = withValues(RotationCategory, { syncWith, roundCount, startValue, endValue })
  return { ...template, categories: { ...template.categories, rotation } }
}

/** The hour, minute and second hands have become custom ones, which turn as they did. */
export function makeCustomHand(hand: Element): Element {
  const rotation = complete(hand.categories?.rotation, getTemplate(hand)?.categories.rotation)
  return { ...hand, type: 'analogHandCustom', categories: { ...hand.categories, rotation } } as Element
}

/** The stored record with all that it lacks of the template. Lists stay whole, and null counts as missing. */
export function complete(stored: unknown, template: unknown): unknown {
  if (!isRecord(stored) || !isRecord(template)) {
    return stored ?? deepClone(template)
  }
  const completed: Tree = { ...template, ...stored }
  for (const key of Object.keys(template)) {
    completed[key] = complete(getOwn(stored, key), template[key])
  }
  return completed
}

function settleCategories(element: Element, stored: Element, template: Element): void {
  const categories = element.categories as Record<string, { enabled?: boolean; properties: Tree }>
  for (const [name, category] of Object.entries(categories)) {
    const known = getOwn(template.categories as typeof categories, name)?.properties
    if (!known) {
      delete categories[name]
      continue
    }
    for (const property of Object.keys(category.properties)) {
      if (!Object.hasOwn(known, property) && !getOwn(OPTIONAL_PROPERTIES, name)?.includes(property)) {
        delete category.properties[property]
      }
    }
    // A category without the flag is enabled, whatever its template says.
    const own = getOwn(stored.categories as typeof categories, name)
    if (own && own.enabled === undefined) {
      delete category.enabled
    }
  }
}

/** Complication types that came later start switched off. */
function completeSlot(slot: ComplicationSlot, template: ComplicationSlot): void {
  const added = template.complicationTypeOrder.filter(type => !slot.complicationTypeOrder.includes(type))
  slot.complicationTypeOrder = [...slot.complicationTypeOrder, ...added]
  for (const type of added) {
    const info = slot.complicationTypes[type]
    if (info) {
      info.activated = false
    }
  }
  for (const info of Object.values(slot.complicationTypes)) {
    info.layouts ??= {}
    for (const layout of Object.values(info.layouts)) {
      layout.elements ??= []
      layout.elements.filter(part => !part.id).forEach(giveIdentity)
    }
  }
}
