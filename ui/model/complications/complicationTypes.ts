import type { ComplicationField } from '../../../share/types/category'
import type { ComplicationSlotType } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { deepFreeze } from '../../../share/util/deepFreeze'

type TypesOfShape<Value> = Readonly<Record<ComplicationSlotType, Readonly<Partial<Record<ComplicationType, Value>>>>>

export const COMPLICATION_TYPES: readonly ComplicationType[] = deepFreeze([
  'shortText',
  'icon',
  'smallImage',
  'rangedValue',
  'longText',
  'largeImage',
  'goalProgress',
  'weightedElements',
])

export const isComplicationType = (value: unknown): value is ComplicationType =>
  COMPLICATION_TYPES.includes(value as ComplicationType)

export const ComplicationTypeOptions: Readonly<Record<ComplicationType, { label: string; value: ComplicationType }>> =
  deepFreeze({
    shortText: { label: 'Short text', value: 'shortText' },
    longText: { label: 'Long text', value: 'longText' },
    icon: { label: 'Icon', value: 'icon' },
    smallImage: { label: 'Small image', value: 'smallImage' },
    largeImage: { label: 'Large image', value: 'largeImage' },
    rangedValue: { label: 'Range value', value: 'rangedValue' },
    goalProgress: { label: 'Goal progress', value: 'goalProgress' },
    weightedElements: { label: 'Weighted elements', value: 'weightedElements' },
  })

/** The data that the parts of a slot can show; 'clipper' marks the part that bounds the slot. */
export const COMPLICATION_DATA_FIELDS: readonly (ComplicationType | ComplicationField | 'clipper')[] = deepFreeze([
  ...COMPLICATION_TYPES,
  'shortTitle',
  'longTitle',
  'clipper',
])

/** The types that a slot of each shape offers; a new slot starts with the first. */
export const ComplicationSlotSupportedType: Readonly<
  Record<ComplicationSlotType, readonly [ComplicationType, ...ComplicationType[]]>
> = deepFreeze({
  circle: ['shortText', 'icon', 'rangedValue', 'smallImage', 'goalProgress'],
  line: ['shortText'],
  smallBox: ['shortText', 'icon', 'smallImage', 'rangedValue'],
  largeBox: ['longText', 'rangedValue', 'smallImage'],
  edge: ['shortText', 'longText', 'rangedValue', 'goalProgress'],
})

export const DefaultComplicationLayout: Readonly<Record<ComplicationType, string>> = deepFreeze({
  shortText: 'shortTextIconTitle',
  longText: 'longTextImageTitle',
  icon: 'icon',
  smallImage: 'smallImage',
  largeImage: 'largeImage',
  rangedValue: 'rangeText',
  goalProgress: 'rangeText',
  weightedElements: 'rangeText',
})

/** Types without layouts of their own in a shape, and the type whose layouts they show. */
export const SUPPORTED_TYPE_REFERENCE: TypesOfShape<ComplicationType> = deepFreeze({
  circle: { goalProgress: 'rangedValue', weightedElements: 'rangedValue' },
  line: {},
  smallBox: {},
  largeBox: {},
  edge: { longText: 'shortText', goalProgress: 'rangedValue', weightedElements: 'rangedValue' },
})

/** The endings that the written watch face adds to the names of borrowed layouts. */
export const REFERENCE_LAYOUT_POSTFIX: TypesOfShape<string> = deepFreeze({
  circle: { goalProgress: 'GoalProgress', weightedElements: 'WeightedElements' },
  line: {},
  smallBox: {},
  largeBox: {},
  edge: { longText: 'LongText', goalProgress: 'GoalProgress', weightedElements: 'WeightedElements' },
})

/** The layout that stands in when the selected type has none of the chosen name. */
export const LAYOUT_REFERENCE: Readonly<Record<ComplicationSlotType, Readonly<Partial<Record<string, string>>>>> =
  deepFreeze({
    circle: {},
    line: {},
    smallBox: {},
    largeBox: {},
    edge: {
      longText: 'shortText',
      longTextImage: 'shortTextIcon',
      longTextImageTitle: 'shortTextIconTitle',
      longTextTitle: 'shortTextTitle',
    },
  })
