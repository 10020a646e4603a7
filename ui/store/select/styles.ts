/*
 * Reads the styles of elements, and the entries of the style sets built from them, out of the
 * state. The element readers take an element, the others the whole state, and none of them changes
 * anything. The stored entries come straight from the present scene, while the other lists of
 * entries pass through the shared functions for shown style groups. The count of options joins the
 * valid entries with the map of elements by id.
 */
import type { Element } from '../../../share/types/element'
import type { StyleEntry } from '../../../share/types/propertyValues'
import type { StyleGroupEntry } from '../../../share/types/styleGroup'
import { isClipperOfElementMask, isStyleableElement } from '../../model/elements/elementTypes'
import { getCurrentStyleValue, getStyle } from '../../model/styles/elementStyles'
import { isStyleGroupInfo } from '../../model/styles/styleGroups'
import { MAX_THEME_COLOR_COUNT } from '../../model/styles/themeColors'
import { createDocumentSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getIdToElementMap } from '../watchface/sceneSelectors'
import * as shown from '../watchface/shownStyleGroups'
import { getAllElements, getParentOf } from './face'
import { getSelectedElements } from './selection'

/**
 * One shared array, so that elements without styles give the same reference at each call and not a
 * new list.
 */
const NO_STYLES: readonly StyleEntry[] = []

/** The styles of an element as they are stored. */
export const getStyleResource = (element: Element): readonly StyleEntry[] =>
  getCurrentStyleValue(element.categories.style)?.value ?? NO_STYLES
/**
 * Falls back to 0 for an element without a style value. Taps in a preview return to this index
 * once they have gone through the pictures of the action.
 */
export const getSavedStyleIndex = (element: Element): number =>
  getCurrentStyleValue(element.categories.style)?.savedStyleIndex ?? 0

export const isStyleableSelected = (state: RootState): boolean => {
  // Nothing selected leaves the first element undefined, and a second one lands in the rest; both
  // make the answer false.
  const [element, ...others] = getSelectedElements(state)
  return !!element && others.length === 0 && isStyleableElement(element)
}

export const hasStyles = (state: RootState): boolean =>
  getAllElements(state).some(element => {
    // An element that clips its parent mask doesn't count, even if it has styles. The parent has
    // to be looked up because the test needs both elements.
    const parent = getParentOf(state, element.id)
    return !!getStyle(element) && !(parent && isClipperOfElementMask(parent, element))
  })

// Style sets

/** The stored entries, also those that the wearer can't choose at present. */
export const getRawStyleGroups = (state: RootState): StyleGroupEntry[] => state.watchface.present.styleGroup.styleGroups
/**
 * A place in this list need not be the place in the stored one. Code that needs a stored index has
 * to search the raw entries.
 */
export const getStyleGroups = (state: RootState): readonly StyleGroupEntry[] =>
  shown.getStyleGroups(state.watchface.present)
/** The entries from which the wearer can choose, in this order. */
export const getValidStyleGroups = (state: RootState): readonly StyleGroupEntry[] =>
  shown.getValidStyleGroups(state.watchface.present)
/** The same entries, with all elements that change on the watch. */
export const getWrittenStyleGroups = (state: RootState): readonly StyleGroupEntry[] =>
  shown.getWrittenStyleGroups(state.watchface.present)

/** The number of options of each entry. */
export const getAllStyleGroupStyleMaxCount = createDocumentSelector(
  [getValidStyleGroups, (state: RootState) => getIdToElementMap(state.watchface.present)],
  (list, elements): Record<string, number> => {
    // An id without an element, or an element without styles, counts as 0.
    const count = (id: string) => (elements[id] && getStyle(elements[id])?.length) ?? 0
    // The longest list of styles decides: elements with 3, 5 and no styles give 5. The leading 0
    // keeps a set without elements at 0, where the maximum of nothing would be -Infinity. Entries
    // that aren't sets of elements get the fixed number of theme colors.
    return Object.fromEntries(
      list.map(entry => [
        entry.id,
        isStyleGroupInfo(entry) ? Math.max(0, ...entry.elements.map(count)) : MAX_THEME_COLOR_COUNT,
      ]),
    )
  },
)
