/*
 * Answers what the property panels need to know about selected texts, fonts and digital clocks.
 * Most values are lists with one entry for each selected element that has the property, and the
 * yes-or-no selectors are derived from those lists. Sizes also depend on the bitmap fonts in the
 * project settings, as a font may impose its own size. The lists of fonts in use are the
 * exception: they ignore the selection and go through the whole face.
 */
import type { Element } from '../../../share/types/element'
import type { BitmapFont } from '../../../share/types/projectDocument'
import { getOwn } from '../../../share/util/objects'
import { getElementsOfOtherLayouts } from '../../model/complications/writtenLayouts'
import { getTextFont, getTextSize } from '../../model/elements/elementAccessors'
import {
  isElementColon,
  isElementComplicationSlot,
  isElementDigitalClock,
  isElementDigitalClockCustom,
  isElementDigitalClockGroup,
  isElementDigitalClockStandardSet,
  isElementText,
} from '../../model/elements/elementTypes'
import { isHourFormatType } from '../../model/elements/timeFormats'
import { featureFlags } from '../../model/featureFlags'
import { isCurvedText } from '../../model/geometry/rings'
import { getMaxCurvedTextSize } from '../../model/texts/textMeasurement'
import { createListSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getAllElements } from './face'
import { getProgressBarTypeValues, hasArcElement } from './geometryValues'
import { selectProperty, selectValues } from './selectedValues'
import { getSelectedElements } from './selection'
import { getBitmapFonts } from './settings'

/**
 * Elements without the property are left out, here and in the lists below. A place in such a list
 * therefore need not match the same place in the selection.
 */
export const getTextValues = selectProperty('text', 'text')
/**
 * This flag lies on the category itself and not among its properties, so it needs a reader of its
 * own.
 */
export const getTextSupportExpressionValues = selectValues(({ categories }) => categories.text?.supportExpression)

// Curved texts

export const getCurvedTextEnabledValues = selectProperty('curvedText', 'enabled')
export const getCurvedTextWidthValues = selectProperty('curvedText', 'width')
export const getCurvedTextHeightValues = selectProperty('curvedText', 'height')
export const getCurvedTextStartAngleValues = selectProperty('curvedText', 'startAngle')
export const getCurvedTextSweepAngleValues = selectProperty('curvedText', 'sweepAngle')
export const getCurvedTextDirectionValues = selectProperty('curvedText', 'direction')
export const getCurvedTextLinkValues = selectProperty('curvedText', 'link')
/**
 * A direction is an object; only its type is kept.
 */
export const getCurvedTextDirectionTypes = createListSelector([getCurvedTextDirectionValues], directions =>
  directions.map(({ type }) => type),
)
/**
 * One curved text is enough, whatever else is selected.
 */
export const containCurvedText = (state: RootState): boolean => getCurvedTextEnabledValues(state).includes(true)
/** Whether a selected element is drawn along an ellipse, from which its box follows. */
export const hasCircularElement = (state: RootState): boolean =>
  containCurvedText(state) || getProgressBarTypeValues(state).includes('circular') || hasArcElement(state)

// Fonts

export const getFontValues = selectProperty('textAppearance', 'font')
/**
 * Only the switch. The size itself comes from the bitmap font, and the switch has an effect only
 * while the text uses one.
 */
export const getBitmapFontApplySizeValues = selectProperty('textAppearance', 'applyBitmapFontSize')
export const getTextAlignValues = selectProperty('textAppearance', 'textAlign')
export const getTextLetterCaseValues = selectProperty('textAppearance', 'letterCase')
export const getTextStyleValues = selectProperty('textAppearance', 'style')
export const getTextLetterSpacingValues = selectProperty('textAppearance', 'letterSpacing')
export const getTextEffectValues = selectProperty('textAppearance', 'effect')

/**
 * One flag for each selected element that has a font, and the base of the four tests below. An
 * image selected beside a text adds no entry and so doesn't make the selection mixed.
 */
export const getIsBitmapFontValues = createListSelector([getFontValues], fonts =>
  fonts.map(({ type }) => type === 'bitmap'),
)
export const isBitmapFontContained = (state: RootState): boolean => getIsBitmapFontValues(state).includes(true)
/**
 * The check of the length is needed because a list without fonts contains no false either, and
 * would pass as all bitmap.
 */
export const isBitmapFontEnabled = (state: RootState): boolean =>
  getIsBitmapFontValues(state).length > 0 && !getIsBitmapFontValues(state).includes(false)
/**
 * With the flags true and false, neither this nor the bitmap counterpart holds, but the mixed test
 * does. Without any font all of them are false.
 */
export const isTrueTypeFontEnabled = (state: RootState): boolean =>
  getIsBitmapFontValues(state).length > 0 && !isBitmapFontContained(state)
export const isMultiTypeFontEnabled = (state: RootState): boolean =>
  isBitmapFontContained(state) && getIsBitmapFontValues(state).includes(false)
/**
 * Any type other than bitmap counts as TrueType here, in line with the flags above. Each font thus
 * lands in exactly one of the two id lists.
 */
export const getTrueTypeFontIdValues = createListSelector([getFontValues], fonts =>
  fonts.filter(({ type }) => type !== 'bitmap').map(({ value }) => value),
)
export const getBitmapFontIdValues = createListSelector([getFontValues], fonts =>
  fonts.filter(({ type }) => type === 'bitmap').map(({ value }) => value),
)

/** The sizes of the selected texts. Bitmap fonts may have a size for which their pictures were made. */
export const getTextSizeValues = createListSelector([getSelectedElements, getBitmapFonts], (elements, fonts) =>
  elements.filter(isElementText).map(text => {
    // Both a missing font and a font without a size become -1, the same mark that a font itself
    // may carry for no size of its own.
    const size = getAppliedBitmapFont(text, fonts)?.size ?? -1
    // A bitmap font made for 48 gives 48, whatever size the text has stored. With -1 the text's
    // own size stands.
    return size === -1 ? getTextSize(text) : size
  }),
)

/**
 * A text whose height is unknown is dropped, so this list can be shorter than that of the sizes.
 * The least ellipse diameters below are twice these heights: 40 gives 80.
 */
export const getTextFontHeightValues = createListSelector([getSelectedElements, getBitmapFonts], (elements, fonts) =>
  elements
    .filter(isElementText)
    .map(text => getAppliedBitmapFont(text, fonts)?.size ?? getTextFont(text).height)
    .filter(height => height !== undefined),
)

/** The least diameter of the ellipse along which a text runs. */
export const getMinCurvedDimension = createListSelector([getTextFontHeightValues], all => all.map(height => 2 * height))

function getAppliedBitmapFont(text: Element, fonts: Record<string, BitmapFont>): BitmapFont | undefined {
  // The font is looked up by its name in the project's bitmap fonts.
  const { type, name } = getTextFont(text)
  // The switch may still be on while the text uses a TrueType font, so the type has to be checked
  // as well.
  const isApplied = text.categories.textAppearance?.properties.applyBitmapFontSize.value
  return type === 'bitmap' && isApplied ? getOwn(fonts, name) : undefined
}

/** The largest size of a text. A curved one has room for half of its ellipse; others may be of any size. */
export const getMaxTextSize = selectValues(element => {
  // The undefined is filtered out later, so the list has entries for texts only.
  if (!isElementText(element)) {
    return undefined
  }
  // A very large number stands for no limit. It keeps an entry for each text, which undefined
  // would not.
  return isCurvedText(element) ? getMaxCurvedTextSize(element) : Number.MAX_SAFE_INTEGER
})

/**
 * Every font that the face names: also those that a style, another family of fonts or a layout that a slot does not
 * show at present keeps ready.
 */
const selectFontsInUse = (styleType: 'ttfs' | 'bitmapFonts', remembered: 'ttf' | 'bitmapFont') =>
  createListSelector([getAllElements], elements => {
    // Layouts that a slot doesn't show are not among the elements of the face, so their elements
    // are added here. Without them, a font used only there would be missing from the list.
    const others = elements.filter(isElementComplicationSlot).flatMap(getElementsOfOtherLayouts)
    const names = [...elements, ...others].flatMap(({ categories }) => {
      // Read whether or not the text uses this family at present, so a font kept for switching
      // back is found too.
      const font = categories.textAppearance?.properties[remembered].value
      // An element without font styles of this family adds nothing here but can still name a
      // remembered font.
      const styles = categories.style?.properties[styleType]?.value ?? []
      // Styles name their font by path, the remembered font by its value.
      return [...styles.map(({ path }) => path), ...(font ? [font.value] : [])]
    })
    // Drops duplicates and keeps the order of first appearance: a, b, a becomes a, b.
    return [...new Set(names)]
  })
/**
 * Both arguments must name the same family. A mixed pair would compile as well, but would list ids
 * of both families together.
 */
export const getTrueTypeFontIdValuesInUse = selectFontsInUse('ttfs', 'ttf')
export const getBitmapFontIdValuesInUse = selectFontsInUse('bitmapFonts', 'bitmapFont')

// Digital clocks

export const isDigitalClockCustoms = (state: RootState): boolean =>
  getSelectedElements(state).every(element => isElementDigitalClockCustom(element))

export const isLetterSpacingSupported = (state: RootState): boolean =>
  !!featureFlags.LETTER_SPACING &&
  getSelectedElements(state).every(
    element => ['text', 'date', 'digitalClockGroup'].includes(element.type) || isElementDigitalClockCustom(element),
  )

/** The options that all selected clocks have. */
export function getEnabledDigitalClockProperties(state: RootState) {
  // With nothing selected, each of the tests below holds, as they all ask about every element of
  // an empty list.
  const elements = getSelectedElements(state)
  const isEvery = (test: (element: Element) => boolean) => elements.every(test)
  // An element without a time format has no hours. The check comes first because the format test
  // takes a defined value.
  const hasHours = ({ timeFormat }: Element) => timeFormat !== undefined && isHourFormatType(timeFormat)
  // A group passes only if all its children have an hour format; a single other child rules it
  // out.
  const isGroupWithHours = (element: Element) => isElementDigitalClockGroup(element) && element.child.every(hasHours)
  return {
    timezone: isEvery(element => isElementDigitalClockGroup(element) || isElementDigitalClock(element)),
    localCalendar: isDigitalClockCustoms(state),
    language: isDigitalClockCustoms(state),
    hourFormat: isEvery(element => isGroupWithHours(element) || (isElementDigitalClock(element) && hasHours(element))),
    leadingZero: isEvery(element => isGroupWithHours(element) || isElementDigitalClockStandardSet(element)),
    blinkEffect: isEvery(
      element => isElementColon(element) || (isElementDigitalClock(element) && element.timeFormat === 'hm'),
    ),
  }
}
