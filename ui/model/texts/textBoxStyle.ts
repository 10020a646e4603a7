import type { CSSProperties } from 'react'
import type { TextAppearanceCategory } from '../../../share/types/category'
import type { FontInfo, TextEffect } from '../../../share/types/propertyValues'
import { colorToHex } from '../../../share/util/colors'
import { memoize } from '../../../share/util/memoize'

export type TextStyleOptions = {
  visible: boolean
  /** The line height in pixels. */
  height: number
  color: string
  textAppearance: TextAppearanceCategory
  /** The font of the chosen style, which replaces the text's own. */
  fontStyleResource?: FontInfo
  multilineSupported?: boolean
}

export function makeTextStyle(options: TextStyleOptions): CSSProperties {
  const { visible, height, color, textAppearance, fontStyleResource, multilineSupported = false } = options
  const { properties } = textAppearance
  const font = fontStyleResource ?? properties.font.value
  const { bold, italic, underline, strikeThrough } = properties.style.value
  const letterSpacing = properties.letterSpacing.value
  return {
    visibility: visible ? 'visible' : 'hidden',
    willChange: 'transform',
    fontSize: `${properties.textSize.value}px`,
    fontFamily: font.type === 'system' ? font.value : `"${font.name}"`,
    color,
    textTransform: properties.letterCase.value,
    resize: 'none',
    border: 'none',
    overflow: 'hidden',
    ...(multilineSupported
      ? { alignItems: 'center', wordBreak: 'break-word', whiteSpace: 'pre-wrap' }
      : { lineHeight: `${height}px`, whiteSpace: 'pre' }),
    ...(properties.ellipsis.value ? { textOverflow: 'ellipsis' } : { display: 'flex' }),
    ...(bold && { fontWeight: 700 }),
    ...(italic && { fontStyle: 'italic' }),
    ...((underline || strikeThrough) && { textDecoration: underline ? 'underline' : 'line-through' }),
    ...makeEffectStyle(properties.effect.value),
    ...(letterSpacing && { letterSpacing: `${percentageToEm(letterSpacing)}em` }),
    textAlign: properties.textAlign.value,
  }
}

function makeEffectStyle(effect: TextEffect): CSSProperties {
  if (effect.type === 'none') {
    return {}
  }
  const color = colorToHex(effect.color)
  switch (effect.type) {
    case 'shadow':
      return { textShadow: `${effect.dx}px ${effect.dy}px ${effect.radius}px ${color}` }
    case 'outline':
      return { WebkitTextStroke: `${effect.width}px ${color}` }
    case 'glow':
      return { textShadow: `0px 0px ${effect.radius}px ${color}` }
  }
}

export const percentageToEm = (percent: number): number => percent / 100

/** Where vector text stands in its box, and the end that it is tied to there. */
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

export type CharacterStyle = { index: number; style?: { color: string } }

const MAX_REMEMBERED_TEXTS = 1000

/** While the colon of a clock blinks, the other characters keep this colour. */
export const makeNonBlinkTextStyle = memoize(
  (text: string, color: string): CharacterStyle[] =>
    Array.from(text, (character, index) => (character === ':' ? { index } : { index, style: { color } })),
  MAX_REMEMBERED_TEXTS,
)
