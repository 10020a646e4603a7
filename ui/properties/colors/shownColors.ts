import type { GradientData, RgbaColor } from '../../../share/types/color'
import { colorToHex } from '../../../share/util/colors'
import { colorToString, isEqualColors } from '../../model/colors/colorTexts'
import { getGradientDataType, isGradientDataType } from '../../model/colors/gradients'

export type AnyFill = RgbaColor | GradientData

/** The digits of a colour, the kind of a gradient. */
const getFillText = (fill: AnyFill): string =>
  isGradientDataType(fill) ? (getGradientDataType(fill) ?? 'linear') : colorToHex(fill as RgbaColor)

/** The look of a row for several colours. Gradients count as equal when their colours are, wherever these stand. */
export function describeFills(fills: readonly AnyFill[]) {
  const [first] = fills
  const texts = fills.map(getFillText)
  const isSingle = fills.every((fill, index) => !!first && isEqualColors(fill, first) && texts[index] === texts[0])
  return {
    texts,
    isSingle,
    /** Undefined for several colours that differ. */
    swatch: first && isSingle ? colorToString(first) : undefined,
  }
}

/** The fill that the colour dialog begins with: where fills differ, rather a single colour than a gradient. */
export function getEditedFill(fills: readonly AnyFill[]): AnyFill {
  const [first] = fills
  const plain = describeFills(fills).isSingle ? first : fills.find(fill => !isGradientDataType(fill))
  return plain ?? first ?? { r: 255, g: 255, b: 255, a: 255 }
}
