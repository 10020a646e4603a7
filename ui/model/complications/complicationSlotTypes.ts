import type { ComplicationSlot, ComplicationSlotType, EdgePosition } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { type ComplicationLayoutName, complicationLayoutParts } from './complicationLayoutParts'
import { makeComplicationLayout } from './complicationLayouts'
import { DefaultComplicationLayout, SUPPORTED_TYPE_REFERENCE } from './complicationTypes'

const SHORT_TEXT = ['shortText', 'shortTextIcon', 'shortTextTitle', 'shortTextIconTitle']
const LONG_TEXT = ['longText', 'longTextImage', 'longTextTitle', 'longTextImageTitle']
const RANGE = ['rangedValue', 'rangeIcon', 'rangeText', 'rangeTextTitle', 'rangeIconText']

/** The types that a new slot of each shape holds, and the names of their layouts. */
const layoutsOfTypes: Readonly<
  Record<ComplicationSlotType, Readonly<Partial<Record<ComplicationType, readonly string[]>>>>
> = {
  circle: {
    shortText: SHORT_TEXT,
    rangedValue: [...RANGE, 'rangeIconTextTitle'],
    goalProgress: ['rangeText'],
    weightedElements: ['rangeText'],
    smallImage: ['smallImage'],
    icon: ['icon'],
  },
  line: { shortText: SHORT_TEXT },
  smallBox: {
    shortText: SHORT_TEXT,
    smallImage: ['smallImage'],
    icon: ['icon'],
    rangedValue: ['rangeText', 'rangeTextTitle', 'rangeIconText', 'rangeIconTextTitle'],
  },
  largeBox: {
    longText: [...LONG_TEXT, 'longTextIconImageTitle'],
    rangedValue: [...RANGE, 'rangeIconTextTitle'],
    smallImage: ['smallImage'],
  },
  edge: {
    shortText: SHORT_TEXT,
    longText: LONG_TEXT,
    rangedValue: [...RANGE, 'rangeTitle', 'rangeIconTitle'],
    goalProgress: ['rangeText'],
    weightedElements: ['rangeText'],
  },
}

/** The names of a type's layouts, also of the one that only edge slots of older files have. */
export const getLayoutsOfType = (shape: ComplicationSlotType, type: ComplicationType): readonly string[] => [
  ...(layoutsOfTypes[shape][type] ?? []),
  ...(shape === 'edge' && type === 'rangedValue' ? ['rangeIconTextTitle'] : []),
]

/**
 * The types of a new slot in their order, each with its default layout shown. Types that borrow the layouts of another
 * have empty ones; in edge slots, these types and all empty layouts start switched off.
 */
export function makeComplicationTypes(
  shape: ComplicationSlotType,
  position?: EdgePosition,
): ComplicationSlot['complicationTypes'] {
  const types: ComplicationSlot['complicationTypes'] = {}
  for (const [key, names] of Object.entries(layoutsOfTypes[shape])) {
    const type = key as ComplicationType
    const isBorrower = type in SUPPORTED_TYPE_REFERENCE[shape]
    const layouts = names.map(name => [
      name,
      isBorrower || !hasParts(name)
        ? { activated: shape !== 'edge', elements: [] }
        : makeComplicationLayout(name, shape, position),
    ])
    types[type] = {
      activated: !isBorrower || shape !== 'edge',
      layouts: Object.fromEntries(layouts),
      currentLayout: DefaultComplicationLayout[type],
    }
  }
  return types
}

const hasParts = (name: string): name is ComplicationLayoutName => name in complicationLayoutParts
