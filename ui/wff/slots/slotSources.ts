/*
 * Makes the parts of a complication layout read the provider's data by putting expressions into
 * their text, image or range properties. The part's field is first replaced according to the
 * layout, then according to the type, and the result is looked up in three source tables. A part
 * changes only if it has the category for which its field has a source; otherwise the same object
 * comes back. Changed parts are new objects along the altered path, and the rest is shared with
 * the original.
 */
import type { ComplicationField } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { getOwn } from '../../../share/util/objects'
import { getProgressBarType } from '../../model/elements/elementAccessors'
import type { ComplicationData } from '../vocabulary'

/**
 * A 'clipper' has no entry in the tables below, so a part with that field comes back unchanged.
 */
type Field = ComplicationField | ComplicationType | 'clipper'

/** Fields that a layout shows in place of the ones for which its parts were made. */
const LAYOUT_FIELDS: Readonly<Record<string, Readonly<Partial<Record<Field, Field>>>>> = {
  rangeTitle: { shortText: 'shortTitle', longText: 'longTitle' },
  rangeIconTitle: { shortText: 'shortTitle', longText: 'longTitle' },
  longTextIcon: { smallImage: 'icon' },
  longTextIconTitle: { smallImage: 'icon' },
}

const source = (data: ComplicationData): string => `[COMPLICATION.${data}]`

/**
 * The text fields fall back to the title when the provider sends no text. The title fields have no
 * fallback.
 */
const TEXT_SOURCES: Readonly<Partial<Record<Field, string>>> = {
  shortText: `${source('TEXT')} != null ? ${source('TEXT')} : ${source('TITLE')}`,
  longText: `${source('TEXT')} != null ? ${source('TEXT')} : ${source('TITLE')}`,
  shortTitle: source('TITLE'),
  longTitle: source('TITLE'),
}
const IMAGE_SOURCES: Readonly<Partial<Record<Field, string>>> = {
  icon: source('MONOCHROMATIC_IMAGE'),
  smallImage: source('SMALL_IMAGE'),
  largeImage: source('PHOTO_IMAGE'),
}
type RangeSources = Partial<Record<'min' | 'max' | 'value' | 'useWeight' | 'colors' | 'interpolate', string>>
/**
 * A goal has no minimum of its own, so its scale starts at the literal 0. Weighted elements have
 * neither limits nor a value, only weights and colours.
 */
const RANGE_SOURCES: Readonly<Partial<Record<Field, RangeSources>>> = {
  rangedValue: {
    min: source('RANGED_VALUE_MIN'),
    max: source('RANGED_VALUE_MAX'),
    value: source('RANGED_VALUE_VALUE'),
    colors: source('RANGED_VALUE_COLORS'),
    interpolate: source('RANGED_VALUE_COLOR_INTERPOLATE'),
  },
  goalProgress: {
    min: '0',
    max: source('GOAL_PROGRESS_TARGET_VALUE'),
    value: source('GOAL_PROGRESS_VALUE'),
    colors: source('GOAL_PROGRESS_COLORS'),
    interpolate: source('GOAL_PROGRESS_COLOR_INTERPOLATE'),
  },
  weightedElements: {
    useWeight: source('WEIGHTED_ELEMENTS_WEIGHTS'),
    colors: source('WEIGHTED_ELEMENTS_COLORS'),
  },
}
/**
 * All six are rewritten for each bound range. One without a source gets an undefined expression,
 * which also clears an expression that the part had before.
 */
const RANGE_PROPERTIES = ['min', 'max', 'value', 'useWeight', 'colors', 'interpolate'] as const
/** The values of a new part: those that the designer tries out are for the canvas alone. */
const UNTOUCHED_RANGE: Readonly<Record<string, number>> = { min: 0, max: 100, value: 75 }

/** A copy of the part that shows the provider's data for its field. The part itself stays, for the types share it. */
export function bindToComplication(part: Element, layout: string, type: ComplicationType): Element {
  const { complicationField, categories } = part
  if (!complicationField) {
    return part
  }
  // In rangeTitle, for example, a part made for shortText becomes shortTitle and reads TITLE
  // alone, without the fallback from TEXT.
  const shown = LAYOUT_FIELDS[layout]?.[complicationField] ?? complicationField
  // A bar made for ranged values also serves the two types that borrow its layout.
  const isBorrowed = shown === 'rangedValue' && (type === 'goalProgress' || type === 'weightedElements')
  // A rangedValue bar in a goalProgress slot takes the goalProgress sources, while a text in the
  // same layout keeps its own field.
  const field: Field = isBorrowed ? type : shown
  const { text, image, range } = categories
  const [textSource, imageSource, rangeSources] = [TEXT_SOURCES[field], IMAGE_SOURCES[field], RANGE_SOURCES[field]]
  if (text && textSource) {
    const run = { format: 'expression', value: textSource, resultFormat: 'string' } as const
    const properties = { ...text.properties, text: { ...text.properties.text, expression: [run] } }
    return { ...part, categories: { ...categories, text: { ...text, properties } } }
  }
  if (image && imageSource) {
    const properties = { ...image.properties, image: { ...image.properties.image, expression: imageSource } }
    return { ...part, categories: { ...categories, image: { ...image, properties } } }
  }
  if (range && rangeSources) {
    const properties = { ...range.properties }
    for (const name of RANGE_PROPERTIES) {
      // The limits and the value become 0, 100 and 75 whatever the part held. The other properties
      // keep their values.
      const value = getOwn(UNTOUCHED_RANGE, name) ?? properties[name]?.value
      Object.assign(properties, { [name]: { ...properties[name], value, expression: rangeSources[name] } })
    }
    // Runs after the loop, which has already set the expression of useWeight; only the value is
    // replaced here. It is true for a circular bar and false for other shapes.
    if (isBorrowed) {
      properties.useWeight = { ...properties.useWeight, value: getProgressBarType(part) === 'circular' }
    }
    return { ...part, categories: { ...categories, range: { ...range, properties } } }
  }
  return part
}
