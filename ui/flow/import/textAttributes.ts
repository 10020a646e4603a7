/*
 * Readers for the attributes that tell of an element's text: its content, font, style, alignment
 * and languages. Each takes the tag and the attribute's value, writes into the element's
 * categories and returns whether the attribute counts as read. Contents pass through `setText`,
 * which keeps the expression and the text in step. `text` and `source` write to the same property
 * and settle by the placeholder `NO_TEXT` which of them stays.
 */
import type { Element } from '../../../share/types/element'
import type { FontInfo, LetterCase, TextAlign } from '../../../share/types/propertyValues'
import { isOfLanguageValueType } from '../../../share/util/languages'
import { getOwn } from '../../../share/util/objects'
import { setFontStyleType } from '../../model/edits/fontUpdates'
import { updateTextExpression } from '../../model/elements/expressions'
import { DefaultFont } from '../../model/templates/properties'
import { logSkipped, type ReadAttribute, readNumber, setValue } from './attributeValues'
import { convertText, MOON_POSITION } from './legacyTexts'

/** The text of an element until its tag gives another one. */
export const NO_TEXT = 'Text'

/**
 * Sources without data here become a note in the text itself, so that the gap shows on the face.
 */
const SOURCES: Readonly<Record<string, string>> = {
  'battery.level': '[BATT_PER]',
  'battery.percent': '[BATT_PER]',
  'battery.chargingStatus': '[BATT_IS_CHARGE]',
  'pedometer.step': '[SC]',
  'pedometer.stepPercent': '[SC_PER]',
  'pedometer.target': '[SC_GOAL]',
  'moonphase.position': MOON_POSITION,
  'moonphase.type': '[MOON_TY]',
  'heartrate.recent': '[HR]',
  caffeine: '[Caffeine Intake] is not supported',
  floor: '[Floor] is not supported',
  'pedometer.calorie': '[Burned calorie] is not supported',
  'pedometer.distance': '[Moved distance] is not supported',
  speedInMps: '[Speed] is not supported',
  water: '[Water Intake] is not supported',
}
const ALIGNMENTS: Readonly<Record<string, TextAlign>> = { 16384: 'start', 16777216: 'center', 131072: 'end' }
const LETTER_CASES: Readonly<Record<string, LetterCase>> = { 'UPPER CASE': 'uppercase', 'lower case': 'lowercase' }
/** By the attribute `bitmap_font`. The characters below the text bring the font's name. */
const FONTS: Readonly<Record<string, FontInfo>> = {
  true: { type: 'bitmap', name: '', value: '' },
  false: DefaultFont,
}

/**
 * An element that lacks the category gives `setValue` no property to write to. `text` counts as
 * read when a source was there before it, but not on an element that has no text.
 */
export const TEXT_ATTRIBUTES = {
  /** A source wins over the text, whichever comes first. */
  text: ({ node, element }, value) =>
    getText(element) === NO_TEXT
      ? setText(element, convertText(node.tagName, value) ?? NO_TEXT)
      : getText(element) !== undefined,
  // Overwrites whatever text is there. If it comes first, its result differs from `NO_TEXT`, and a
  // later `text` leaves it alone.
  source: ({ node, element }, value) => {
    if (node.tagName !== 'text') {
      return node.tagName === 'hand' // the source has chosen the hand
    }
    // A note from the table counts as a found text; only a source that the table lacks is logged.
    const text = getOwn(SOURCES, value)
    return text === undefined
      ? logSkipped('Please check. The value of source attribute is not supported:', value)
      : setText(element, text)
  },
  size: readNumber(({ element }, size) => setValue(getAppearance(element)?.textSize, size)),
  alignment: ({ element }, value) => {
    const alignment = getOwn(ALIGNMENTS, value)
    return alignment
      ? setValue(getAppearance(element)?.textAlign, alignment)
      : logSkipped('Please check. The value of alignment attribute is not converted:', value)
  },
  style: readNumber(({ element }, flags) => {
    // Each style is one bit: 5 is 1 + 4, bold and underlined. Underline and strike-through exclude
    // each other here, so 12, which is 4 + 8, gives underline alone.
    const [bold, italic, underline, strikeThrough] = [1, 2, 4, 8].map(flag => (flags & flag) > 0) as Flags
    const style = { bold, italic, underline, strikeThrough: strikeThrough && !underline }
    return setValue(getAppearance(element)?.style, style)
  }),
  // Any value beyond the two of the table leaves the letters as they are written.
  case_type: ({ element }, value) =>
    setValue(getAppearance(element)?.letterCase, getOwn(LETTER_CASES, value) ?? 'none'),
  bitmap_font: ({ element }, value) => {
    // An unknown value is logged but still gives the default font, so that the style type and the
    // font below are set in every case.
    const font = getOwn(FONTS, value) ?? DefaultFont
    if (!getOwn(FONTS, value)) {
      logSkipped('Please check. The value of bitmap_font attribute is not converted:', value)
    }
    // The style type and the font must name the same kind, so both come from one record. The font
    // is copied, as the table's record serves many elements.
    setFontStyleType(element.categories.style, font.type)
    return setValue(getAppearance(element)?.font, { ...font })
  },
  /** The font's name is read with its characters. */
  bitmap_font_name: ({ element }) => getAppearance(element) !== undefined,
  // Goes in front while `locale` appends, so the default language comes first in whichever order
  // the two attributes stand.
  default_locale: ({ element }, value) => addLanguages(element, [value], true),
  locale: ({ element }, value) => addLanguages(element, value.split(';')),
} satisfies Record<string, ReadAttribute>

/**
 * The type of `map` does not tell how many items it gives; this one promises the four that are
 * taken apart.
 */
type Flags = [boolean, boolean, boolean, boolean]

/** Also sets which runs of the text follow the watch. */
export function setText(element: Element, text: string): boolean {
  updateTextExpression(element, text)
  return setValue(element.categories.text?.properties.text, text)
}

const getText = (element: Element) => element.categories.text?.properties.text.value
const getAppearance = (element: Element) => element.categories.textAppearance?.properties

/** Unknown languages are left out. */
function addLanguages(element: Element, added: readonly string[], inFront = false): boolean {
  // The joined list is a new one, so a list that came with the template is not changed in place.
  const language = element.categories.digitalClockType?.properties.language
  const known = added.filter(isOfLanguageValueType)
  const languages = language?.value ?? []
  return setValue(language, inFront ? [...known, ...languages] : [...languages, ...known])
}
