import type { ContainerElement, Element, ElementType } from '../../../share/types/element'
import {
  isElementColon,
  isElementDigitalClock,
  isElementDigitalClockCustom,
  isElementDigitalClockStandardSet,
  isElementDigitalClockVariableSet,
  isElementIcuDate,
  isElementImage,
  isElementIndex,
  isElementMultimedia,
  isElementText,
} from './elementTypes'

/** The hands of a clock, from the top of the layer list. */
export const ANALOG_CLOCK_HANDS_ELEMENTS: readonly string[] = ['analogHandSec', 'analogHandMin', 'analogHandHour']
const ANALOG_HAND_ELEMENTS: readonly string[] = ['analogHandCustom', ...ANALOG_CLOCK_HANDS_ELEMENTS]
export type HandType = Extract<ElementType, `analogHand${string}`>
const GROUPS_WITHOUT_CLIPPER: readonly ElementType[] = [
  'complicationSlotGroup',
  'complicationSlot',
  'group',
  'analogClock',
  'digitalClockGroup',
]

/** What changes its picture with the style, and what changes its font. */
const IMAGE_STYLEABLE_ELEMENTS: readonly ElementType[] = [
  'analogClock',
  'analogHandCustom',
  'analogHandHour',
  'analogHandMin',
  'analogHandSec',
  'index',
  'image',
  'multimedia',
]
const FONT_STYLEABLE_ELEMENTS: readonly ElementType[] = ['colon', 'digitalClock']
export const STYLEABLE_ELEMENTS: readonly ElementType[] = [...IMAGE_STYLEABLE_ELEMENTS, ...FONT_STYLEABLE_ELEMENTS]

export const isFontStyleableElementType = (type: ElementType): boolean => FONT_STYLEABLE_ELEMENTS.includes(type)
export const isAnalogClockType = (type: ElementType): boolean => type === 'analogClock'
/** Hands count, masks don't. */
export const isContainerElementType = (type: ElementType): boolean =>
  ANALOG_HAND_ELEMENTS.includes(type) || GROUPS_WITHOUT_CLIPPER.includes(type)
/** Masks count, hands don't. */
export const isElementGroupType = (type: ElementType): boolean =>
  type === 'mask' || GROUPS_WITHOUT_CLIPPER.includes(type)
export const isElementAnalogHandInAnalogClock = (type: ElementType): boolean =>
  ANALOG_CLOCK_HANDS_ELEMENTS.includes(type)
export const isAnalogHandElementType = (type: string): type is HandType => ANALOG_HAND_ELEMENTS.includes(type)

export const isElementAnalogClock = (element: Element): element is ContainerElement =>
  element.child !== undefined && isAnalogClockType(element.type)

const canTurn = ({ categories }: Element): boolean => categories.rotation !== undefined
export const isElementAnalogHand = (element: Element): boolean =>
  canTurn(element) && isAnalogHandElementType(element.type)
export const isElementAnalogHandCustom = (element: Element): boolean =>
  canTurn(element) && element.type === 'analogHandCustom'
/** A hand that belongs to an analog clock. */
export const isAnalogHandElement = (element: Element): boolean =>
  canTurn(element) && isElementAnalogHandInAnalogClock(element.type)

const styleableKinds = [
  isElementAnalogHand,
  isElementImage,
  isElementIndex,
  isElementMultimedia,
  isElementDigitalClockStandardSet,
  isElementDigitalClockVariableSet,
  isElementColon,
]

export const isStyleableElement = (element: Element): boolean =>
  element.categories.style !== undefined && styleableKinds.some(isKind => isKind(element))

/** The designer can type into the element on the canvas. */
export const isElementTextEditable = (element: Element): boolean =>
  isElementText(element) &&
  !isElementIcuDate(element) &&
  !isElementColon(element) &&
  (!isElementDigitalClock(element) || isElementDigitalClockCustom(element))

export const isAnalogClock = (element: Element): boolean => element.type === 'analogClock'
export const isComplicationComponent = (element: Element): boolean => !!element.complicationField
export const isComplicationSlotBound = (element: Element): boolean => element.complicationField === 'clipper'
