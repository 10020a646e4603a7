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

// What the wearer can choose from, which is less than what is stored. Like `sceneSelectors.ts` for reducers and for
// `select/`, which all others ask.

const followsTheme = (element: Element): boolean =>
  element.applyThemeColor || !!getStrokeThemeColorValue(element)?.applyThemeColor

/** What the watch shows of the face follows the theme colours, be it in a layout that its slot doesn't have at present. */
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

/** Without elements that neither the watch nor its always-on screen shows, and without sets that hold no others. */
export const getStyleGroups = createDocumentSelector(
  [(state: WatchfaceState) => getUnchanged(state).styleGroup.styleGroups, getIdToElementMap],
  (list, elements): readonly StyleGroupEntry[] => getUpdatedStyleGroups(list, elements),
)

/** A set in a hidden container has nothing to choose from, but stays for the time when that is shown again. */
export const getValidStyleGroups = createListSelector(
  [getStyleGroups, isThemeColorApplied, getIsEverShown],
  (list, isApplied, isEverShown): readonly StyleGroupEntry[] =>
    list.filter(entry => (isStyleGroupInfo(entry) ? entry.elements.some(isEverShown) : isApplied)),
)

/** With what lies in other layouts of the slots than the shown ones, which the watch also has. */
export const getWrittenStyleGroups = createListSelector(
  [getValidStyleGroups, (state: WatchfaceState) => getUnchanged(state).styleGroup.styleGroups, getWaitingElements],
  (list, stored, others): readonly StyleGroupEntry[] =>
    list.map(entry => {
      const members = stored.filter(isStyleGroupInfo).find(({ id }) => id === entry.id)?.elements ?? []
      const added = members.filter(id => others.has(id))
      return isStyleGroupInfo(entry) && added.length > 0 ? { ...entry, elements: [...entry.elements, ...added] } : entry
    }),
)

/** With the elements of each set in the order of the layers, as the style-set editor lists them. */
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
