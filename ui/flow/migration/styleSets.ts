import { MAX_STYLE_COUNT } from '../../../share/constant/limits'
import type { Element } from '../../../share/types/element'
import type { StyleEntry } from '../../../share/types/propertyValues'
import type { StyleGroupEntry, StyleGroupState, ThemeColors } from '../../../share/types/styleGroup'
import { isEqualRgba } from '../../../share/util/colors'
import { STYLE_OPTION_STRING_RESOURCE_ID } from '../../data/texts/systemTexts'
import { getProperty, updateElementProperty } from '../../model/elements/elementProperties'
import { isAnalogHandElementType } from '../../model/elements/elementTypes'
import { getStyleName } from '../../model/styles/elementStyles'
import {
  createStyleGroup,
  createThemeColorInfo,
  isStyleGroupInfo,
  makeInitStyleOptions,
} from '../../model/styles/styleGroups'
import { THEME_COLOR_PRESENT_MIN_COUNT } from '../../model/styles/themeColors'
import { DefaultStyleGroup, DefaultThemeColor } from '../../model/templates/documentTemplates'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import type { PlacedStyleEntry, SingleThemeColors, StoredDocument } from './storedRecords'

/** A theme colour has become a set of three, which begin alike. */
export function migrateThemeColors(stored: StoredDocument['themeColors']): ThemeColors {
  if (!stored?.themeColorList) {
    return DefaultThemeColor
  }
  if (isSingle(stored)) {
    const index = stored.themeColorList.findIndex(color => isEqualRgba(color, stored.defaultThemeColor))
    const themeColorList = stored.themeColorList.map(color => ({ colors: [color, { ...color }, { ...color }] }))
    return { ...(index >= 0 && { defaultThemeColorIndex: index }), themeColorList }
  }
  const { defaultThemeColorIndex: index, ...rest } = stored
  // The index was a text for a while.
  return index === undefined || Number.isNaN(Number(index))
    ? rest
    : { ...stored, defaultThemeColorIndex: Number(index) }
}

const isSingle = (stored: ThemeColors | SingleThemeColors): stored is SingleThemeColors =>
  'defaultThemeColor' in stored && !!stored.defaultThemeColor && stored.themeColorList.length > 0

/** Before there were style sets, every styled element changed by itself, and all hands together. */
export function makeStyleSets(scene: Element, themeColorCount: number): StyleGroupEntry[] {
  const styled = getChildrenElements(scene).filter(element => getImages(element).length > 0)
  const isHand = ({ type }: Element) => isAnalogHandElementType(type)
  const hands = styled.filter(isHand)
  alignStyles(hands)
  const sets = [
    ...(hands.length ? [hands] : []),
    ...styled.filter(element => !isHand(element)).map(element => [element]),
  ]
  const getIds = (members: readonly Element[]) => members.map(({ id }) => id)
  const entries: StyleGroupEntry[] = sets.map((members, index) => createStyleGroup(getIds(members), index + 1))
  return themeColorCount > THEME_COLOR_PRESENT_MIN_COUNT ? [...entries, createThemeColorInfo(themeColorCount)] : entries
}

export function completeStyleSets(
  { styleGroups = [], ...stored }: Partial<StyleGroupState>,
  themeColorCount: number,
): StyleGroupState {
  return {
    ...DefaultStyleGroup,
    ...stored,
    styleGroups: styleGroups.map(entry => completeOptions(entry, themeColorCount)),
  }
}

function completeOptions(entry: StyleGroupEntry, themeColorCount: number): StyleGroupEntry {
  const isSet = isStyleGroupInfo(entry)
  const stored = entry.styleOptions ?? makeInitStyleOptions(isSet ? MAX_STYLE_COUNT : themeColorCount)
  const missing = isSet ? 0 : Math.max(themeColorCount - stored.length, 0)
  const styleOptions = [...stored, ...makeInitStyleOptions(missing)].map(option => ({
    ...option,
    stringResId: option.stringResId ?? STYLE_OPTION_STRING_RESOURCE_ID,
  }))
  return { ...entry, styleOptions }
}

const getImages = (element: Element) =>
  (getProperty(element, 'style', 'images')?.value as PlacedStyleEntry[] | undefined) ?? []

/** Gives all hands the same number of styles, each at the option that it was made for. */
function alignStyles(hands: readonly Element[]): void {
  const lists = hands.map(hand => {
    const image = String(getProperty(hand, 'image', 'image')?.value ?? '')
    const styles: StyleEntry[] = []
    for (const { groupIndex = 0, ...style } of getImages(hand)) {
      fill(styles, groupIndex, image)
      styles.push(style)
    }
    return { hand, image, styles }
  })
  const count = Math.max(0, ...lists.map(({ styles }) => styles.length))
  for (const { hand, image, styles } of lists) {
    fill(styles, count, image)
    updateElementProperty(hand, 'style', 'images', styles)
  }
}

/** Repeats the last style. The first one stands for the hand's own image, whose path the others need. */
function fill(styles: StyleEntry[], count: number, image: string): void {
  while (styles.length < Math.min(count, MAX_STYLE_COUNT)) {
    const last = styles.at(-1)
    if (!last) {
      styles.push({ name: getStyleName(0), path: '', needDelete: false })
    } else {
      styles.push(styles.length === 1 ? { ...last, path: image } : { ...last })
    }
  }
}
