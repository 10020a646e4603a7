import type { CSSProperties } from 'react'
import type { TextAppearanceCategory } from '../../../share/types/category'
import type { FontInfo, LetterCase, TextEffect } from '../../../share/types/propertyValues'
import { colorToHex } from '../../../share/util/colors'
import { getFontFamily, quoteFamily } from './textMeasurement'

/** The style of letters, of a drawn text and of one that is being typed. The font can be that of a chosen style. */
export function makeTextStyle(
  { properties }: Pick<TextAppearanceCategory, 'properties'>,
  font: FontInfo = properties.font.value,
): CSSProperties {
  const { bold, italic, underline, strikeThrough } = properties.style.value
  const letterSpacing = properties.letterSpacing.value
  return {
    fontSize: `${properties.textSize.value}px`,
    fontFamily: quoteFamily(getFontFamily(font)),
    whiteSpace: 'pre',
    // The first letter of a text tells from which side it is read, as on the watch.
    unicodeBidi: 'plaintext',
    ...(bold && { fontWeight: 700 }),
    ...(italic && { fontStyle: 'italic' }),
    ...((underline || strikeThrough) && { textDecoration: underline ? 'underline' : 'line-through' }),
    ...makeEffectStyle(properties.effect.value),
    ...(letterSpacing && { letterSpacing: `${percentageToEm(letterSpacing)}em` }),
  }
}

/** The CSS font with which a text in that style is measured. */
export const makeMeasuredFont = ({ fontStyle, fontWeight, fontSize, fontFamily }: CSSProperties): string =>
  [fontStyle, fontWeight, fontSize, fontFamily].filter(Boolean).join(' ')

function makeEffectStyle(effect: TextEffect): CSSProperties {
  const color = colorToHex(effect.color)
  switch (effect.type) {
    case 'shadow':
      return { textShadow: `${effect.dx}px ${effect.dy}px ${effect.radius}px ${color}` }
    case 'outline':
      return { stroke: color, strokeWidth: effect.width }
    case 'glow':
      return { textShadow: `0px 0px ${effect.radius}px ${color}` }
    default:
      effect satisfies { type: 'none' }
      return {}
  }
}

export const percentageToEm = (percent: number): number => percent / 100

export function applyLetterCase(text: string, letterCase: LetterCase): string {
  if (letterCase === 'uppercase') {
    return text.toUpperCase()
  }
  return letterCase === 'lowercase' ? text.toLowerCase() : text
}

/** The horizontal place of a vector text in its box, and the end of the text that is tied to it. */
export function getTextAnchorAndDx(align: string): [x: string, anchor: 'start' | 'middle' | 'end'] {
  switch (align) {
    case 'start':
      return ['0', 'start']
    case 'end':
      return ['100%', 'end']
    default:
      return ['50%', 'middle']
  }
}

/** The pieces of a clock's text, of which only the colons may blink. */
export const splitAtColons = (text: string): string[] => text.split(/(:)/).filter(Boolean)
