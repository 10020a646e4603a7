import { type CSSProperties, useMemo, useRef } from 'react'
import type { RgbaColor } from '../../../share/types/color'
import type { FontInfo } from '../../../share/types/propertyValues'
import { ColorWhite, colorToHex } from '../../../share/util/colors'
import { getTextEllipsis, isBlinkEffectOn } from '../../model/elements/derivedAccessors'
import { isElementDigitalClock } from '../../model/elements/elementTypes'
import { TextAppearanceCategory } from '../../model/templates/textCategories'
import { makeMeasuredFont, makeTextStyle } from '../../model/texts/textBoxStyle'
import { getEllipsizedText } from '../../model/texts/textMeasurement'
import type { ElementRecord } from '../../store/elementRecords'
import { useElementValue } from '../../store/hooks'
import { useColor, useOpacity } from '../paint/useColor'
import { type Shown, useShown, useSurface } from '../surface'
import { getOpacity } from '../values/colors'
import { getShownSize, isSizeLive, type Size } from '../values/placement'
import type { Surroundings } from '../values/surroundings'
import { useLoadedFonts } from './useFont'

/** The size of the element's box, for views that have to measure. */
export function useShownSize(id: string, { stretch }: Surroundings): Size {
  const categories = useElementValue(id, ({ categories: { dimension, text, curvedText } }) => ({
    ...{ dimension, text, curvedText },
  }))
  const element = { categories } as ElementRecord
  return useShown(useSurface(), moment => getShownSize(element, stretch, moment), isSizeLive(element, stretch))
}

/** Letters in their font, colour and effect. The reference is for the text's node. */
export function useTextLook(id: string, around: Surroundings, font: FontInfo) {
  const node = useRef<SVGTextElement>(null)
  const appearance = useElementValue(id, ({ categories }) => categories.textAppearance) ?? TextAppearanceCategory
  const style = useMemo(() => makeTextStyle(appearance, font), [appearance, font])
  const color = useTextColor(id, around)
  useOpacity(node, id, around, { style: 'fillOpacity', ignoresExpression: useIsSteady(id) })
  return { node, style, fill: colorToHex(color), align: appearance.properties.textAlign.value }
}

/** The text's colour; white where the text stands alone. */
export function useTextColor(id: string, around: Surroundings): RgbaColor {
  const { isAlone } = useSurface()
  const color = useColor(id, around)
  return isAlone ? ColorWhite : color
}

/** Cuts a text off where the room ends, if the element asks for that. */
export function useEllipsis(id: string, room: number, style: CSSProperties): (text: string) => string {
  const isCut = useElementValue(id, getTextEllipsis)
  useLoadedFonts(isCut)
  return text => (isCut ? getEllipsizedText(text, room, makeMeasuredFont(style)) : text)
}

/** In the always-on mode no colon blinks. */
export function useIsSteady(id: string): boolean {
  const { isAlwaysOn } = useSurface()
  return useElementValue(id, element => !!isBlinkEffectOn(element)) && isAlwaysOn
}

/** The opacity of the characters between the blinking colons of a clock; undefined for other texts. */
export function useSteadyOpacity(id: string, { isOpened }: Surroundings): number | undefined {
  const { isBlinking, ...categories } = useElementValue(id, element => ({
    isBlinking: isElementDigitalClock(element) && !!isBlinkEffectOn(element),
    color: element.categories.color,
    gyro: element.categories.gyro,
  }))
  const isTilted = !!categories.gyro?.properties.enabled.value
  const read = (moment: Shown) =>
    isBlinking ? getOpacity({ categories }, moment, { isOpened, ignoresExpression: true }) : undefined
  return useShown(useSurface(), read, isBlinking && isTilted)
}
