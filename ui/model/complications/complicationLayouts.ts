/*
 * Builds a layout by turning each entry of its field list into an element: a template chosen by
 * the field, overlaid with the values for the shape and position, then with categories that stay
 * the same in every layout. The functions read constants declared further down, so they can be
 * called only once the module has loaded.
 */
import type { Categories, ComplicationField } from '../../../share/types/category'
import type { ComplicationLayout, ComplicationSlotType, EdgePosition, Element } from '../../../share/types/element'
import { ColorWhite } from '../../../share/util/colors'
import { deepFreeze } from '../../../share/util/deepFreeze'
import { ImageElementWithoutAction, TextElementWithoutAction } from '../templates/elementTemplates'
import { ImageCategory } from '../templates/mediaCategories'
import { CircularProgressBarRangeCategoryWithValue } from '../templates/progressBarCategories'
import {
  CircularProgressBarElementWithoutAction,
  LinearProgressBarElementWithoutAction,
} from '../templates/progressBarTemplates'
import { ColorCategoryWithBackgroundOpacity, ColorCategoryWithColor } from '../templates/shapeCategories'
import { TextCategoryWithValue } from '../templates/textCategories'
import { type ComplicationLayoutName, complicationLayoutParts, getDataFieldsNameBy } from './complicationLayoutParts'
import { getLayoutValues } from './complicationLayoutValues'

/**
 * A layout with new parts, frozen as all templates are. Where a shape or position has no values of its own for the
 * layout, the parts have those of their templates.
 */
export function makeComplicationLayout(
  layout: ComplicationLayoutName,
  shape: ComplicationSlotType,
  position?: EdgePosition,
): ComplicationLayout {
  const values = getLayoutValues(layout, shape, position)
  const elements = Object.entries(complicationLayoutParts[layout]).map(([key, name]) => {
    // Values and templates are keyed by real fields, so the neutral keys are resolved first:
    // `text` becomes longText in a largeBox and shortText in a circle.
    const field = key === 'text' || key === 'title' ? getDataFieldsNameBy(shape)[key] : (key as ComplicationField)
    const { template, fixed } = getPartTemplate(field, shape)
    // Later spreads win. Each category is replaced whole, not merged property by property, so an
    // override has to be complete.
    const categories = { ...template.categories, ...values[field], ...fixed }
    // Parts from the same template, such as a text and its title, still share that template's id
    // here.
    return { ...template, name, categories, complicationField: field }
  })
  return deepFreeze({ activated: true, elements })
}

export function getProgressBarElement(shape: ComplicationSlotType): Element {
  return shape === 'circle' || shape === 'edge' ? circularBar : LinearProgressBarElementWithoutAction
}

/**
 * The range is 86 by 86 with its centre at 43, half of that. In an edge slot, a bar row for the
 * layout and position replaces this range.
 */
const circularBar: Element = deepFreeze({
  ...CircularProgressBarElementWithoutAction,
  categories: {
    ...CircularProgressBarElementWithoutAction.categories,
    range: CircularProgressBarRangeCategoryWithValue(86, 86, 0, 360, 43, 43, 'CW'),
  },
})
const barColor = ColorCategoryWithBackgroundOpacity(ColorWhite, 10)
const titleColor = ColorCategoryWithColor({ r: 173, g: 173, b: 173, a: 255 })
const text = TextCategoryWithValue('')

/** The template of a part, and the categories that no layout changes. */
function getPartTemplate(
  field: ComplicationField,
  shape: ComplicationSlotType,
): { template: Element; fixed: Partial<Categories> } {
  // There is no default case, so a new field needs one of its own; without it the caller would
  // take apart undefined and throw.
  switch (field) {
    case 'rangedValue':
      return { template: getProgressBarElement(shape), fixed: { color: barColor } }
    case 'icon':
    case 'smallImage':
    case 'largeImage':
      return { template: ImageElementWithoutAction, fixed: { image: ImageCategory } }
    case 'shortTitle':
    case 'longTitle':
      return { template: TextElementWithoutAction, fixed: { text, color: titleColor } }
    case 'shortText':
    case 'longText':
      return { template: TextElementWithoutAction, fixed: { text } }
  }
}
