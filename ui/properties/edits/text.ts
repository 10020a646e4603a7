/*
 * Edits the content and look of the selected texts: size, alignment, letter case, style and
 * effect. Most edits pair a selector with one action for the whole selection, while effects are
 * written element by element. Where texts differ, letter case and common style fall back to a
 * neutral value. The style is stored as one object, so switching a single flag means reading the
 * common style, deriving a new one and writing it whole.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import type { LetterCase, TextEffect, TextStyle } from '../../../share/types/propertyValues'
import { deepClone } from '../../../share/util/objects'
import { TextStyleNone } from '../../model/templates/properties'
import { textEffects } from '../../model/texts/textEffects'
import { createListSelector } from '../../store/createDocumentSelector'
import type { RootState } from '../../store/rootReducer'
import { getPropertyDisabledValue } from '../../store/select/complicationData'
import { getSelectedIds, isPartSelected } from '../../store/select/selection'
import {
  containCurvedText,
  getBitmapFontApplySizeValues,
  getTextAlignValues,
  getTextEffectValues,
  getTextLetterCaseValues,
  getTextLetterSpacingValues,
  getTextSizeValues,
  getTextStyleValues,
  getTextSupportExpressionValues,
  getTextValues,
  isBitmapFontEnabled,
} from '../../store/select/textValues'
import { setProperty } from '../../store/watchface/properties'
import {
  setBitmapFontApplySize,
  setCurrentElementsTextProperty,
  setTextEffectProperty,
  setTextSizeProperty,
} from '../../store/watchface/texts'
import { type Edit, editProperty } from './edit'

/**
 * Shared by typing and by inserting tags, so both write the text in the same way.
 */
const setText = (propValue: string) => setCurrentElementsTextProperty({ category: 'text', propName: 'text', propValue })

/** The tags stand within the text. The text of a slot has none. */
export const textEdit: Edit<string> = {
  getValues: getTextValues,
  change: text => [setText(text)],
  tags: {
    getValues: getTextValues,
    change: setText,
    // A single text without support for expressions rules tags out for the whole selection.
    isAllowed: state => !isPartSelected(state) && getTextSupportExpressionValues(state).every(Boolean),
  },
}

/** Pictures can come with a size of their own. */
export const textSizeEdit: Edit<number> = {
  getValues: getTextSizeValues,
  change: propValue => [setTextSizeProperty({ category: 'textAppearance', propName: 'textSize', propValue })],
  // The size is locked as soon as one element with a bitmap font in use takes the size from its
  // pictures.
  isLocked: state =>
    (isBitmapFontEnabled(state) && getBitmapFontApplySizeValues(state).some(Boolean)) ||
    getPropertyDisabledValue(state),
}
export const bitmapSizeEdit: Edit<boolean> = {
  getValues: getBitmapFontApplySizeValues,
  change: value => [setBitmapFontApplySize({ value })],
}

export const textAlignEdit = editProperty('textAppearance', 'textAlign', getTextAlignValues, {
  isLocked: getPropertyDisabledValue,
})
/** The case of letters: as written, where the texts differ. */
export const letterCaseEdit = editProperty('textAppearance', 'letterCase', state => {
  const cases = getTextLetterCaseValues(state)
  return cases.every(one => one === cases[0]) ? cases : AS_WRITTEN
})
/**
 * A constant, so that a mixed selection yields the same array on each read. The selector above
 * reads it when called, so it must not run before the module has loaded.
 */
const AS_WRITTEN: readonly LetterCase[] = ['none']
export const letterSpacingEdit = editProperty('textAppearance', 'letterSpacing', getTextLetterSpacingValues)

// Styles

export type StyleName = keyof TextStyle
/**
 * The flags to compare come from the neutral style, so a flag missing there would go unnoticed in
 * getCommonStyle.
 */
const STYLE_NAMES = Object.keys(TextStyleNone) as StyleName[]

/** The style that all texts share, or none. */
export function getCommonStyle(state: RootState): TextStyle {
  const [first = TextStyleNone, ...others] = getTextStyleValues(state)
  // All or nothing: a bold italic text beside a bold one gives the neutral style, not bold. With
  // nothing selected, first is the neutral style too.
  return others.every(other => STYLE_NAMES.every(name => other[name] === first[name])) ? first : TextStyleNone
}

/** A text has one line at most, and a curved text none. */
export function toggleStyle(before: TextStyle, name: StyleName, isCurved: boolean): TextStyle {
  // The flag is flipped first, then the line that was there before gives way to the new one. From
  // underline, switching strikeThrough on makes both true in next. Underline was on before and is
  // dropped, strikeThrough was not and stays. Both tests must therefore look at before as well as
  // next.
  const next = { ...before, [name]: !before[name] }
  return {
    ...next,
    underline: !isCurved && next.underline && !(before.underline && next.strikeThrough),
    strikeThrough: !isCurved && next.strikeThrough && !(before.strikeThrough && next.underline),
  }
}

/** All texts get the whole style, also what differs between them. */
export const styleEdit: Edit<TextStyle> = editProperty('textAppearance', 'style', getTextStyleValues)
/**
 * The new style starts from the common one. If a bold text and a plain one are selected, switching
 * italic on leaves both italic and neither bold.
 */
export const toggleCommonStyle = (state: RootState, name: StyleName): readonly UnknownAction[] =>
  styleEdit.change(toggleStyle(getCommonStyle(state), name, containCurvedText(state)), state)

// Effects

const EFFECT = { category: 'textAppearance', propName: 'effect' } as const

/** Each time, an effect begins with its own values. */
export const effectTypeEdit: Edit<TextEffect['type']> = {
  getValues: createListSelector([getTextEffectValues], effects => effects.map(({ type }) => type)),
  // Each element gets its own clone, so no two of them, nor the template, share one effect object.
  change: (type, state) =>
    getSelectedIds(state).map(id => setProperty({ ...EFFECT, id, propValue: deepClone(textEffects[type]) })),
}

export type EffectLength = 'dx' | 'dy' | 'radius' | 'width'

/**
 * Effects without this length are left out of the values, so the list can be shorter than the
 * selection and its indexes need not match the ids. A length of 0 is kept, since ?? passes over
 * null and undefined alone.
 */
const editLength = (type: EffectLength): Edit<number> => ({
  getValues: createListSelector([getTextEffectValues], effects =>
    effects.flatMap(effect => (effect as Partial<Record<EffectLength, number>>)[type] ?? []),
  ),
  // The same length is sent for every selected id, also for those that getValues left out.
  change: (propValue, state) =>
    getSelectedIds(state).map(id => setTextEffectProperty({ ...EFFECT, id, type, propValue })),
})
export const effectEdits: Record<EffectLength, Edit<number>> = {
  dx: editLength('dx'),
  dy: editLength('dy'),
  radius: editLength('radius'),
  width: editLength('width'),
}
