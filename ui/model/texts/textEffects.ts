/*
 * Defines the choices of text effect and the values each starts with. The effects are deeply
 * frozen and share one red, so they must be replaced or copied, not edited in place.
 */
import type { RgbaColor } from '../../../share/types/color'
import type { TextEffect } from '../../../share/types/propertyValues'
import { deepFreeze } from '../../../share/util/deepFreeze'

const red: RgbaColor = { r: 255, g: 0, b: 0, a: 255 }

export const TextEffectOptions = deepFreeze([
  { label: 'None', value: 'none' },
  { label: 'Shadow', value: 'shadow' },
  { label: 'Outline', value: 'outline' },
  { label: 'Glow', value: 'glow' },
] satisfies { label: string; value: TextEffect['type'] }[])

// The values with which an effect starts when the designer picks it.
export const textEffectNone: TextEffect = deepFreeze({ type: 'none', color: { r: 255, g: 255, b: 255, a: 255 } })
export const textShadow: TextEffect = deepFreeze({ type: 'shadow', color: red, dx: 2, dy: 2, radius: 2 })
export const textOutline: TextEffect = deepFreeze({ type: 'outline', color: red, width: 1 })
export const textGlow: TextEffect = deepFreeze({ type: 'glow', color: red, radius: 5 })

/**
 * The Record type demands an entry for each effect type, so a new type doesn't compile until it
 * has starting values here.
 */
export const textEffects: Readonly<Record<TextEffect['type'], TextEffect>> = {
  none: textEffectNone,
  shadow: textShadow,
  outline: textOutline,
  glow: textGlow,
}
