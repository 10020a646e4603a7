import type { Element } from '../../../share/types/element'
import type { StyleGroupEntry } from '../../../share/types/styleGroup'
import { getWaitingParts } from '../../model/complications/writtenLayouts'
import { getStrokeThemeColorValue } from '../../model/elements/elementAccessors'
import { isElementComplicationSlot } from '../../model/elements/elementTypes'
import { getUpdatedStyleGroups, isStyleGroupInfo } from '../../model/styles/styleGroups'
import { createDocumentSelector, createListSelector } from '../createDocumentSelector'
import {
  getAllElementIdWithLayerViewOrder,
  getAllElementsWithLayerViewOrder,
  getIdToElementMap,
  getIsEverShown,
  getUnchanged,
  getWaitingElements,
} from './sceneSelectors'
import type { WatchfaceState } from './state'

// Selectors of the style sets from which the wearer can choose, which are not all of the stored ones. Like
// `sceneSelectors.ts`, they are for reducers and for `select/`, which all others ask.

const followsTheme = (element: Element): boolean =>
  element.applyThemeColor || !!getStrokeThemeColorValue(element)?.applyThemeColor

/** Whether something that the watch can show follows the theme colours, also in layouts that slots have in store. */
export const isThemeColorApplied = createDocumentSelector(
  [getAllElementsWithLayerViewOrder, getIsEverShown],
  (elements, isEverShown) =>
    elements
      .filter(
        element =>
          followsTheme(element) || (isElementComplicationSlot(element) && getWaitingParts(element).some(followsTheme)),
      )
      .some(({ id }) => isEverShown(id)),
)

/** The stored sets without elements that the watch never shows, and without sets that hold no others. */
export const getStyleGroups = createDocumentSelector(
  [(state: WatchfaceState) => getUnchanged(state).styleGroup.styleGroups, getIdToElementMap],
  (list, elements): readonly StyleGroupEntry[] => getUpdatedStyleGroups(list, elements),
)

/** The sets with something to choose from. One in a hidden container stays stored until that is shown again. */
export const getValidStyleGroups = createListSelector(
  [getStyleGroups, isThemeColorApplied, getIsEverShown],
  (list, isApplied, isEverShown): readonly StyleGroupEntry[] =>
    list.filter(entry => (isStyleGroupInfo(entry) ? entry.elements.some(isEverShown) : isApplied)),
)

/** The same sets with the elements of the slots' other layouts, which the watch also has. */
export const getWrittenStyleGroups = createListSelector(
  [getValidStyleGroups, (state: WatchfaceState) => getUnchanged(state).styleGroup.styleGroups, getWaitingElements],
  (list, stored, others): readonly StyleGroupEntry[] =>
    list.map(entry => {
      const members = stored.filter(isStyleGroupInfo).find(({ id }) => id === entry.id)?.elements ?? []
      const added = members.filter(id => others.has(id))
      return isStyleGroupInfo(entry) && added.length > 0 ? { ...entry, elements: [...entry.elements, ...added] } : entry
    }),
)

/** The same sets with their elements in the order of the layers, as the style-set editor lists them. */
export const getStyleGroupRows = createDocumentSelector(
  [getValidStyleGroups, getAllElementIdWithLayerViewOrder],
  (list, ids): readonly StyleGroupEntry[] => {
    const places = new Map(ids.map((id, place) => [id, place]))
    const getPlace = (id: string) => places.get(id) ?? ids.length
    return list.map(entry => {
      if (!isStyleGroupInfo(entry)) {
        return entry
      }
      const elements = [...new Set(entry.elements)].sort((one, other) => getPlace(one) - getPlace(other))
      return { ...entry, elements }
    })
  },
)
