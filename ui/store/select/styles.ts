import type { Element } from '../../../share/types/element'
import type { StyleEntry } from '../../../share/types/propertyValues'
import type { StyleGroupEntry, StyleGroupInfo, StyleGroupItem } from '../../../share/types/styleGroup'
import { isStyleableElement } from '../../model/elements/elementKinds'
import { isClipperOfElementMask } from '../../model/elements/elementTypes'
import { hasReferenceInfoCategory } from '../../model/elements/resourceCategories'
import { getCurrentStyleValue } from '../../model/styles/elementStyles'
import { getUpdatedStyleGroups, isStyleGroupInfo, isThemeColorInfo } from '../../model/styles/styleGroups'
import { MAX_THEME_COLOR_COUNT } from '../../model/styles/themeColors'
import { createDocumentSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getIdToElementMap } from '../watchface/sceneSelectors'
import { getAllElements, getParentOf } from './face'
import { getSelectedElements } from './selection'
import { isThemeColorApplied } from './themeColors'

const NO_STYLES: readonly StyleEntry[] = []

/** The looks among which the wearer chooses, the element's own first. One alone is no choice. */
export function getStyles(element: Element): readonly StyleEntry[] | undefined {
  const styles = getStyleResource(element)
  return isStyleableElement(element) && hasReferenceInfoCategory(element) && styles.length > 1 ? styles : undefined
}
/** The list as it is stored. */
export const getStyleResource = (element: Element): readonly StyleEntry[] =>
  getCurrentStyleValue(element.categories.style)?.value ?? NO_STYLES
export const getSavedStyleIndex = (element: Element): number =>
  getCurrentStyleValue(element.categories.style)?.savedStyleIndex ?? 0
/** Style 0 is the element's own resource. */
export const isDefaultStyle = (index: number): boolean => index === 0

export const isStyleableSelected = (state: RootState): boolean => {
  const [element, ...others] = getSelectedElements(state)
  return !!element && others.length === 0 && isStyleableElement(element)
}

export const hasStyles = (state: RootState): boolean =>
  getAllElements(state).some(element => {
    const parent = getParentOf(state, element.id)
    return !!getStyles(element) && !(parent && isClipperOfElementMask(parent, element))
  })

// Style sets

export const getRawStyleGroups = (state: RootState): StyleGroupEntry[] => state.watchface.present.styleGroup.styleGroups

/** Without elements that neither the watch nor its always-on screen shows, and without sets that hold no others. */
export const getStyleGroups = createDocumentSelector(
  [getRawStyleGroups, (state: RootState) => getIdToElementMap(state.watchface.present)],
  (list, elements): readonly StyleGroupEntry[] => getUpdatedStyleGroups(list, elements),
)

/** What the wearer can choose from, in this order. */
export const getValidStyleGroups = createDocumentSelector([getStyleGroups, isThemeColorApplied], (list, isApplied) =>
  isApplied ? list : list.filter(isStyleGroupInfo),
)
export const getStyleGroupSelectedGroupIndex = (state: RootState): number =>
  state.watchface.present.styleGroup.selectedGroupIndex
export const getStyleGroupSelectedGroup = (state: RootState): StyleGroupEntry | undefined =>
  getValidStyleGroups(state)[getStyleGroupSelectedGroupIndex(state)]

/** How many options each entry offers. */
export const getAllStyleGroupStyleMaxCount = createDocumentSelector(
  [getValidStyleGroups, (state: RootState) => getIdToElementMap(state.watchface.present)],
  (list, elements): Record<string, number> => {
    const count = (id: string) => (elements[id] && getStyles(elements[id])?.length) ?? 0
    return Object.fromEntries(
      list.map(entry => [
        entry.id,
        isStyleGroupInfo(entry) ? Math.max(0, ...entry.elements.map(count)) : MAX_THEME_COLOR_COUNT,
      ]),
    )
  },
)

// What is selected in the style-set editor

export const getStyleGroupSelectedElements = (state: RootState): readonly StyleGroupItem[] =>
  state.watchface.present.styleGroup.selectedElements
/** A set itself is selected. */
export const canDoMove = (state: RootState): boolean =>
  getStyleGroupSelectedElements(state).some(({ parentId }) => !parentId)

export const getSelectedStyleGroupTypes = createDocumentSelector(
  [getStyleGroups, getStyleGroupSelectedElements],
  (list, selected) => {
    const ids = new Set(selected.flatMap(({ id, parentId }) => [id, parentId]))
    return list.filter(({ id }) => ids.has(id))
  },
)
export const isThemeColorInfoSelected = (state: RootState): boolean =>
  getSelectedStyleGroupTypes(state).some(isThemeColorInfo)
export const getOnlySelectedStyleGroupInfo = createDocumentSelector(
  [getSelectedStyleGroupTypes],
  (entries): StyleGroupInfo[] => entries.filter(isStyleGroupInfo),
)
