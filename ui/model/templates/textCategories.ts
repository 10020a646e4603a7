/*
 * Holds the default categories for a text's content, its appearance and its run along a curve, and
 * the functions that fill them in. Each function passes a template and bare values to withValues,
 * and what it doesn't name keeps the template's default.
 */
import type {
  CurvedTextCategory as CurvedText,
  TextCategory as Text,
  TextAppearanceCategory as TextAppearance,
} from '../../../share/types/category'
import type { CurvedTextDirection, TextAlign, TurnDirection } from '../../../share/types/propertyValues'
import { makeCategory, withValues } from './categoryRecord'
import {
  BitmapFontProperty,
  BooleanFalseProperty,
  BooleanTrueProperty,
  CurvedTextDirectionProperty,
  FontProperty,
  ResourceReferenceInfoProperty,
  TextAlignProperty,
  TextEffectProperty,
  TextLetterCaseProperty,
  TextLetterSpacingProperty,
  TextProperty,
  TextSizeProperty,
  TextStyleProperty,
} from './properties'

export const TextCategory = makeCategory(
  'text',
  [true, true, true],
  { text: TextProperty },
  { supportExpression: true },
)

/**
 * `font` is the one in use. `ttf` starts as the same font, so there is one to go back to before
 * the designer has chosen any.
 */
export const TextAppearanceCategory = makeCategory('textAppearance', [true, true, true], {
  referenceInfo: ResourceReferenceInfoProperty,
  font: FontProperty,
  // The last font of each kind, restored when the designer switches back to that kind.
  ttf: FontProperty,
  bitmapFont: BitmapFontProperty,
  applyBitmapFontSize: BooleanTrueProperty,
  textSize: TextSizeProperty,
  textAlign: TextAlignProperty,
  letterCase: TextLetterCaseProperty,
  letterSpacing: TextLetterSpacingProperty,
  ellipsis: BooleanFalseProperty,
  style: TextStyleProperty,
  effect: TextEffectProperty,
})

/** Width and height are the diameters of the ellipse on which the text runs. */
export const CurvedTextCategory = makeCategory('curvedText', [false, true, true], {
  enabled: BooleanFalseProperty,
  width: { value: 100 },
  height: { value: 100 },
  startAngle: { value: 0 },
  sweepAngle: { value: 180 },
  centerX: { value: 0 },
  centerY: { value: 75 },
  direction: CurvedTextDirectionProperty,
  link: BooleanTrueProperty,
})

export function TextCategoryWithValue(text: string): Text {
  return withValues(TextCategory, { text })
}

export function TextAppearanceCategoryWithSize(textSize: number, textAlign: TextAlign = 'center'): TextAppearance {
  return withValues(TextAppearanceCategory, { textSize, textAlign })
}

/**
 * Differs from TextAppearanceCategoryWithSize only in switching `ellipsis` on, which the template
 * leaves off.
 */
export function EllipsisTextAppearanceCategoryWithSize(
  textSize: number,
  textAlign: TextAlign = 'center',
): TextAppearance {
  return withValues(TextAppearanceCategory, { textSize, textAlign, ellipsis: true })
}

/** A text along the rim of the watch face. */
export function CurvedTextCategoryWithValue(
  startAngle: number,
  sweepAngle: number,
  direction: CurvedTextDirection,
): CurvedText {
  // `isExpanded` comes after the spread because the template has it false. The centre isn't given,
  // so it stays at the template's 0, 75. The direction is copied to keep the caller's object out
  // of the result.
  return {
    ...withValues(CurvedTextCategory, {
      enabled: true,
      width: 448,
      height: 448,
      startAngle,
      sweepAngle,
      direction: { ...direction },
    }),
    isExpanded: true,
  }
}

/**
 * `enabled` comes first and the rest are required, so its default applies only when a caller
 * passes undefined explicitly. The direction is a bare turn here, which is wrapped into a record
 * below.
 */
export function CurvedTextAppearanceCategoryWithValue(
  enabled = true,
  width: number,
  height: number,
  startAngle: number,
  sweepAngle: number,
  centerX: number,
  centerY: number,
  direction: TurnDirection,
): CurvedText {
  return withValues(CurvedTextCategory, {
    enabled,
    width,
    height,
    startAngle,
    sweepAngle,
    centerX,
    centerY,
    direction: { type: direction },
  })
}
