import type { GradientProperties } from '../../../share/types/category'
import type { GradientData, GradientDatas } from '../../../share/types/color'
import type { ComplicationSlot, ComplicationTypeInfo, Element } from '../../../share/types/element'
import type { ComplicationType, FontInfo, SequenceFrame } from '../../../share/types/propertyValues'
import { getActionEnabled, getActionType, getCategoryEnabled, getTextFont, getTextSize } from './elementAccessors'
import { isElementDigitalClock } from './elementTypes'

/** Whether a tap on the element does something. */
export function hasAction(element: Element): boolean {
  return getCategoryEnabled(element, 'action') && !!getActionEnabled(element) && getActionType(element) !== 'none'
}

export function getGradientDatas(category?: { properties: GradientProperties }): GradientDatas | undefined {
  return category?.properties.gradientColors?.value?.gradientDatas
}

/** The gradient in force; nothing for a solid colour. */
export function getGradientColors(element: Element): GradientData | undefined {
  const kind = element.categories.color?.properties.colorType?.value
  return kind && kind !== 'solid' ? getGradientDatas(element.categories.color)?.[kind] : undefined
}

/** The measured height of the font, where there is one. */
export function getFontHeight(element: Element): number {
  const font: FontInfo | undefined = getTextFont(element)
  return font?.height || getTextSize(element)
}

const TEXT_FIELDS: readonly unknown[] = ['shortText', 'shortTitle', 'longText', 'longTitle']
const IMAGE_FIELDS: readonly unknown[] = ['icon', 'smallImage', 'largeImage']

export const isComplicationTextElement = (element: Element): boolean => TEXT_FIELDS.includes(element.complicationField)
export const isComplicationImage = (element: Element): boolean => IMAGE_FIELDS.includes(element.complicationField)

/** Texts of complications are always cut off with an ellipsis, whatever they store. */
export const getTextEllipsis = (element: Element): boolean =>
  isComplicationTextElement(element) || !!element.categories.textAppearance?.properties.ellipsis.value

export function isBlinkEffectOn(element: Element): boolean | undefined {
  const { digitalClockType, colon } = element.categories
  return (isElementDigitalClock(element) ? digitalClockType : colon)?.properties.blinkEffect?.value
}

export function getComplicationSlotSupportedComplicationTypes(
  slot: ComplicationSlot,
): (ComplicationTypeInfo & { name: ComplicationType })[] {
  return slot.complicationTypeOrder.flatMap(name => {
    const info = slot.complicationTypes[name]
    return info ? [{ ...info, name }] : []
  })
}

export const getDuplicatedImages = <Image extends object>(image: Image, count: number): Image[] =>
  Array.from({ length: count }, () => ({ ...image }))

/** More frames for an image than a designer can choose. A damaged file may name so many that they fill the memory. */
const MOST_REPEATS = 1000

/** The image of every frame of a sequence. One that fills several frames comes as often. */
export function getAnimationImagesWithFrameCount(images?: readonly SequenceFrame[]): SequenceFrame[] {
  return (images ?? []).flatMap(image => {
    const { frameCount = 1 } = image
    return frameCount > 1 ? getDuplicatedImages(image, Math.min(frameCount, MOST_REPEATS)) : [image]
  })
}
