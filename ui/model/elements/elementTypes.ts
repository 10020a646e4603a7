import type { ComplicationSlot, ContainerElement, DrawType, Element, ElementType } from '../../../share/types/element'
import type { ThemeColorUse } from '../../../share/types/propertyValues'
import { getKind, listKinds } from './elementKinds'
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

// An element's fields and categories tell its kind, not its type alone. Documents that come from older versions may
// hold keys without a value: such a field counts as absent.

/** Tells elements from the other records of a document. */
export function isElementBase(record: unknown): record is Element {
  return typeof record === 'object' && record !== null && 'id' in record && 'type' in record && 'categories' in record
}

/** Whether the element is a container. Masks, clocks and complication slots are some, too. */
export const isElementGroup = (element: Element): element is ContainerElement => element.child !== undefined
/** Whether the element's first child clips the others, as in masks and complication slots. */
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

/** The hands of a clock, from the top of the layer list. */
export const ANALOG_CLOCK_HANDS_ELEMENTS: readonly string[] = ['analogHandSec', 'analogHandMin', 'analogHandHour']
const ANALOG_HAND_ELEMENTS: readonly string[] = ['analogHandCustom', ...ANALOG_CLOCK_HANDS_ELEMENTS]
export type HandType = Extract<ElementType, `analogHand${string}`>

export const isAnalogClockType = (type: ElementType): boolean => type === 'analogClock'
export const isAnalogClock = (element: Element): boolean => element.type === 'analogClock'
export const isElementAnalogClock = (element: Element): element is ContainerElement =>
  element.child !== undefined && isAnalogClockType(element.type)

export const isElementAnalogHandInAnalogClock = (type: ElementType): boolean =>
  ANALOG_CLOCK_HANDS_ELEMENTS.includes(type)
export const isAnalogHandElementType = (type: string): type is HandType => ANALOG_HAND_ELEMENTS.includes(type)
const canTurn = ({ categories }: Element): boolean => categories.rotation !== undefined
export const isElementAnalogHand = (element: Element): boolean =>
  canTurn(element) && isAnalogHandElementType(element.type)
export const isElementAnalogHandCustom = (element: Element): boolean =>
  canTurn(element) && element.type === 'analogHandCustom'
/** A hand that belongs to an analog clock. */
export const isAnalogHandElement = (element: Element): boolean =>
  canTurn(element) && isElementAnalogHandInAnalogClock(element.type)

export const isElementDraw = (element: Element): element is ElementWith<'drawType'> => element.drawType !== undefined
export const isElementRoundRect = (element: Element): element is ElementWith<'drawType'> =>
  element.drawType === 'RoundRect'
export const isElementArc = (element: Element): element is ElementWith<'drawType'> => element.drawType === 'Arc'
export const isDrawType = (type: string): boolean => DRAW_TYPES.some(drawType => type === `draw${drawType}`)

/** An element, or the theme-colour settings of an outline. */
export const isThemeColorInfoType = (record: object): record is ThemeColorUse =>
  Object.hasOwn(record, 'applyThemeColor') && Object.hasOwn(record, 'applyThemeColorType')

/** Whether a mask can use the element's shape. */
export const isAvailableAsClipperElement = (element: Element): boolean =>
  !element.complicationField && !!getKind(element.type)?.isClipper
/** Whether a mask can clip the element. */
export const isAvailableAsClippeeElement = (element: Element): boolean => element.type !== 'mask'
export const isClipperOfElementMask = (parent: Element, element: Pick<Element, 'id'>): boolean =>
  isElementMask(parent) && parent.clipper === element.id
export const isComplicationComponent = (element: Element): boolean => !!element.complicationField
export const isComplicationSlotBound = (element: Element): boolean => element.complicationField === 'clipper'

/** Whether the type holds elements. Masks do, hands don't. */
export const isElementGroupType = (type: ElementType): boolean => !!getKind(type)?.isContainer
/** Whether the type belongs to hands or to containers other than masks. */
export const isContainerElementType = (type: ElementType): boolean =>
  isAnalogHandElementType(type) || (isElementGroupType(type) && type !== 'mask')

const IMAGE_STYLEABLE_ELEMENTS = listKinds(({ styles }) => styles === 'image')
const FONT_STYLEABLE_ELEMENTS = listKinds(({ styles }) => styles === 'font')
export const STYLEABLE_ELEMENTS = [...IMAGE_STYLEABLE_ELEMENTS, ...FONT_STYLEABLE_ELEMENTS]
export const isFontStyleableElementType = (type: ElementType): boolean => FONT_STYLEABLE_ELEMENTS.includes(type)

/** Whether the element can have several styles. A clock with a text of its own has none. */
export const isStyleableElement = (element: Element): boolean =>
  element.categories.style !== undefined &&
  STYLEABLE_ELEMENTS.includes(element.type) &&
  !isElementDigitalClockCustom(element)

/** Whether the designer can type into the element on the canvas. */
export const isElementTextEditable = (element: Element): boolean =>
  isElementText(element) &&
  !isElementIcuDate(element) &&
  !isElementColon(element) &&
  (!isElementDigitalClock(element) || isElementDigitalClockCustom(element))
