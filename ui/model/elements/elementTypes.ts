import type { ComplicationSlot, ContainerElement, DrawType, Element, ElementType } from '../../../share/types/element'
import type { ThemeColorUse } from '../../../share/types/propertyValues'
import {
  isCustomType,
  isStandardSetType,
  isVariableSetOnesType,
  isVariableSetTensType,
  isVariableSetType,
} from './timeFormats'

type ElementWith<Field extends keyof Element> = Element & Required<Pick<Element, Field>>
type ElementWithCategory<Key extends keyof Element['categories']> = Element & {
  categories: Required<Pick<Element['categories'], Key>>
}
type MaskElement = ContainerElement & { clipper: string }
type DigitalClock = ElementWith<'timeFormat'> & ElementWithCategory<'digitalClockType'>

export const DRAW_TYPES: readonly DrawType[] = ['Rectangle', 'Ellipse', 'RoundRect', 'Arc']

// An element's kind is told by the fields and categories that it has, not by its type alone. Documents
// brought up from older versions may hold keys without a value: such a field counts as absent.

/** Tells elements from the other records of a document. */
export function isElementBase(record: unknown): record is Element {
  return typeof record === 'object' && record !== null && 'id' in record && 'type' in record && 'categories' in record
}

/** Every container: masks, clocks and complication slots too. */
export const isElementGroup = (element: Element): element is ContainerElement => element.child !== undefined
/** Masks, and complication slots too. */
export const isElementMask = (element: Element): element is MaskElement =>
  isElementGroup(element) && element.clipper !== undefined
export const isElementDigitalClockGroup = (
  element: Element,
): element is ContainerElement & ElementWithCategory<'digitalClockType'> =>
  isElementGroup(element) && element.categories.digitalClockType !== undefined
export const isElementComplicationSlotGroup = (
  element: Element,
): element is ContainerElement & ElementWith<'complicationSlotGroupType'> =>
  element.complicationSlotGroupType !== undefined
export const isElementComplicationSlot = (element?: Element | null): element is ComplicationSlot =>
  element?.complicationSlotType !== undefined
/** An edge slot within a slot group. */
export const isElementComplicationSlotInGroup = (
  element?: Element | null,
): element is ComplicationSlot & ElementWith<'complicationSlotPosition'> =>
  isElementComplicationSlot(element) && !!element.complicationSlotPosition

const hasCategory =
  <Key extends keyof Element['categories']>(key: Key) =>
  (element: Element): element is ElementWithCategory<Key> =>
    element.categories[key] !== undefined

/** Images, hands, radial indicators, index rings and the image parts of complications. */
export const isElementImage = hasCategory('image')
export const isElementAnimation = hasCategory('animation')
/** Texts, colons, digital clocks and dates. */
export const isElementText = hasCategory('text')
export const isElementColon = hasCategory('colon')
export const isElementDate = hasCategory('date')
export const isElementProgressBar = hasCategory('progressBarType')
export const isElementIndex = hasCategory('index')
export const isElementMultimedia = (element: Element): element is ElementWithCategory<'multimedia' | 'trigger'> =>
  element.categories.multimedia !== undefined && element.categories.trigger !== undefined
export const isElementIcuDate = (element: Element): element is ElementWithCategory<'date'> =>
  element.categories.date?.properties.icuFormat !== undefined

export const isElementDigitalClock = (element: Element): element is DigitalClock =>
  element.timeFormat !== undefined && element.categories.digitalClockType !== undefined
const isClockOf =
  (isFormat: (format: string) => boolean) =>
  (element: Element): element is DigitalClock =>
    isElementDigitalClock(element) && isFormat(element.timeFormat)
export const isElementDigitalClockCustom = isClockOf(isCustomType)
export const isElementDigitalClockStandardSet = isClockOf(isStandardSetType)
export const isElementDigitalClockVariableSet = isClockOf(isVariableSetType)
export const isElementDigitalClockVariableSetTens = isClockOf(isVariableSetTensType)
export const isElementDigitalClockVariableSetOnes = isClockOf(isVariableSetOnesType)

export const isElementDraw = (element: Element): element is ElementWith<'drawType'> => element.drawType !== undefined
export const isElementRoundRect = (element: Element): element is ElementWith<'drawType'> =>
  element.drawType === 'RoundRect'
export const isElementArc = (element: Element): element is ElementWith<'drawType'> => element.drawType === 'Arc'
export const isDrawType = (type: string): boolean => DRAW_TYPES.some(drawType => type === `draw${drawType}`)

/** An element, or the theme-colour settings of an outline. */
export const isThemeColorInfoType = (record: object): record is ThemeColorUse =>
  Object.hasOwn(record, 'applyThemeColor') && Object.hasOwn(record, 'applyThemeColorType')

const clipperTypes: readonly ElementType[] = [
  'drawRectangle',
  'drawRoundRect',
  'drawEllipse',
  'drawArc',
  'image',
  'text',
  'index',
  'progressBar',
  'date',
  'colon',
  'digitalClock',
  'digitalClockGroup',
]

/** Whether a mask can use the element's shape. */
export const isAvailableAsClipperElement = (element: Element): boolean =>
  !element.complicationField && clipperTypes.includes(element.type)
/** Whether a mask can clip the element. */
export const isAvailableAsClippeeElement = (element: Element): boolean => element.type !== 'mask'
export const isClipperOfElementMask = (parent: Element, element: Pick<Element, 'id'>): boolean =>
  isElementMask(parent) && parent.clipper === element.id
