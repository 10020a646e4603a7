import { MAX_STYLE_COUNT } from '../../../share/constant/limits'
import type { Element } from '../../../share/types/element'
import type {
  StyleGroupEntry,
  StyleGroupInfo,
  StyleGroupItem,
  StyleOption,
  ThemeColorInfo,
} from '../../../share/types/styleGroup'
import {
  STYLE_OPTION_STRING_RESOURCE_ID,
  STYLE_SET_STRING_RESOURCE_ID,
  THEME_COLOR_STRING_RESOURCE_ID,
} from '../../data/texts/systemTexts'
import { getUId } from '../identifiers'

export const THEME_COLOR_ID = 'theme_color'

export const isStyleGroupInfo = (entry?: StyleGroupEntry): entry is StyleGroupInfo => !!entry && 'elements' in entry
export const isThemeColorInfo = (entry?: StyleGroupEntry): entry is ThemeColorInfo => !!entry && !('elements' in entry)
export const canDoUngroupStyleGroup = (entry?: StyleGroupEntry): entry is StyleGroupInfo =>
  isStyleGroupInfo(entry) && entry.elements.length > 1

/** The style set that holds the element. */
export const getStyleGroupParentInfo = (
  list: readonly StyleGroupEntry[],
  elementId: string,
): StyleGroupInfo | undefined => list.filter(isStyleGroupInfo).find(({ elements }) => elements.includes(elementId))

/** The item of a selection that names an entry, or an element of a set. */
export function getStyleGroupItem(list: readonly StyleGroupEntry[], id: string): StyleGroupItem {
  const parentId = getStyleGroupParentInfo(list, id)?.id
  return parentId === undefined ? { id } : { id, parentId }
}

/** Whether a selected set or element is still in the list. */
export function isListed(list: readonly StyleGroupEntry[], { id, parentId }: StyleGroupItem): boolean {
  const entry = list.find(entry => entry.id === (parentId ?? id))
  return parentId === undefined ? !!entry : isStyleGroupInfo(entry) && entry.elements.includes(id)
}

export const removeGroupInfo = (list: readonly StyleGroupEntry[], id: string): StyleGroupEntry[] =>
  list.filter(entry => entry.id !== id)

export const makeInitStyleOptions = (count: number): StyleOption[] =>
  Array.from({ length: count }, () => ({ stylePreviews: undefined, stringResId: STYLE_OPTION_STRING_RESOURCE_ID }))

/** Makes a set. Its name ends in the number. */
export function createStyleGroup(elementIds: readonly string[], number: number): StyleGroupInfo {
  return {
    id: getUId(),
    name: `SET ${number}`,
    collapse: false,
    elements: [...elementIds],
    styleOptions: makeInitStyleOptions(MAX_STYLE_COUNT),
    stringResId: STYLE_SET_STRING_RESOURCE_ID,
  }
}

/** The entry that lets the wearer choose among the given number of theme colours. */
export const createThemeColorInfo = (count: number): ThemeColorInfo => ({
  id: THEME_COLOR_ID,
  name: 'Color',
  collapse: false,
  stringResId: THEME_COLOR_STRING_RESOURCE_ID,
  styleOptions: makeInitStyleOptions(count),
})

/** One more than the highest number among the sets that still have a name such as "SET 2". */
export function getNextStyleGroupIndex(list: readonly StyleGroupEntry[]): number {
  const numbers = list.filter(isStyleGroupInfo).map(({ name }) => {
    const [word, number = ''] = name.split(' ')
    return (word === 'SET' && Number.parseInt(number, 10)) || 0
  })
  return Math.max(0, ...numbers) + 1
}

/** Leaves out elements that are gone or never visible, and the sets that have no others. */
export const getUpdatedStyleGroups = (
  list: StyleGroupEntry[],
  elementsById: Readonly<Record<string, Element | undefined>>,
): StyleGroupEntry[] => keepMembers(list, id => !!(elementsById[id]?.visible || elementsById[id]?.visibleOnAOD))

/** The list without elements that are not kept and without sets that are empty then; itself when all stay. */
export function keepMembers(list: StyleGroupEntry[], isKept: (elementId: string) => boolean): StyleGroupEntry[] {
  const isIntact = (entry: StyleGroupEntry) =>
    !isStyleGroupInfo(entry) || (entry.elements.length > 0 && entry.elements.every(isKept))
  if (list.every(isIntact)) {
    return list
  }
  return list
    .map(entry => (isStyleGroupInfo(entry) ? { ...entry, elements: entry.elements.filter(isKept) } : entry))
    .filter(entry => !isStyleGroupInfo(entry) || entry.elements.length > 0)
}
