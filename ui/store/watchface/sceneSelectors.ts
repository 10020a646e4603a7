import { isDraft, original } from '@reduxjs/toolkit'
import type { ContainerElement, Element, Scene } from '../../../share/types/element'
import { getElementsOfOtherLayouts } from '../../model/complications/writtenLayouts'
import { isElementComplicationSlot } from '../../model/elements/elementTypes'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import { createDocumentSelector, createListSelector } from '../createDocumentSelector'
import { findInIndex, findParentInIndex, indexScene, type SceneIndex, type SceneStructure } from './sceneIndex'
import type { WatchfaceState } from './state'

// Selectors of elements, parents and the layer order of the current scene, for reducers and for `select/`, which all
// others ask with the root state. They take the document's state. A reducer may hand over its working copy: the answer
// then comes from the document as it was before the action, and is to be read only.

export const getCurrentScene = (state: WatchfaceState): Scene => {
  const { scenes, currentScene } = getUnchanged(state)
  return scenes[currentScene] as Scene
}

const getSceneIndex = createDocumentSelector([getCurrentScene], indexScene)
export const getSceneStructure = (state: WatchfaceState): SceneStructure => getSceneIndex(state).structure
export const getAllElementItemsOfCurrentScene = (state: WatchfaceState) => getSceneIndex(state).elements

export const getIdToElementMap = createDocumentSelector(
  [getAllElementItemsOfCurrentScene],
  (all): Readonly<Record<string, Element>> => Object.fromEntries(all.map(element => [element.id, element])),
)

/** All elements but the scene. */
export const getAllElementsWithLayerViewOrder = createListSelector([getAllElementItemsOfCurrentScene], all =>
  all.slice(1),
)
export const getAllElementIdWithLayerViewOrder = createListSelector([getSceneStructure], ({ places }) =>
  [...places.keys()].slice(1),
)

/** The elements, by their ids, that no slot shows at present, but that come back with their layouts. */
export const getWaitingElements = createDocumentSelector(
  [getAllElementsWithLayerViewOrder],
  (all): ReadonlyMap<string, Element> =>
    new Map(
      all
        .filter(isElementComplicationSlot)
        .flatMap(getElementsOfOtherLayouts)
        .map(element => [element.id, element]),
    ),
)

/** The element; nothing when it is gone. */
export const findElementById = (state: WatchfaceState, id: string): Element | undefined =>
  findInIndex(getSceneIndex(state), id)
const getElementFunction = createDocumentSelector(
  [getSceneIndex],
  index => (id: string) => findInIndex(index, id) ?? throwMissingElement(id),
)
export const getElementById = (state: WatchfaceState, id: string): Element => getElementFunction(state)(id)

const getSelectedIds = (state: WatchfaceState): readonly string[] => getUnchanged(state).selectedElements

/** The selected elements, in selection order. */
export const getCurrentElements = createListSelector([getElementFunction, getSelectedIds], (get, ids) => ids.map(get))

/** The selected elements in layer order. */
export const sortWithLayerViewOrder = createListSelector(
  [getSceneStructure, getCurrentElements],
  ({ places }, selected) => {
    const getPlace = ({ id }: Element) => places.get(id) as number
    return [...new Set(selected)].sort((one, other) => getPlace(one) - getPlace(other))
  },
)

/** The containers above the element, the nearest first, the scene last. */
export const getParentPathById = (state: WatchfaceState, id: string): ContainerElement[] =>
  followParents(getSceneIndex(state), id)

/** The ids of all containers around selected elements, without the scene. */
export const getAllAncestorsOfSelectedElements = createListSelector([getSceneIndex, getSelectedIds], (index, ids) => [
  ...new Set(ids.flatMap(id => followParents(index, id).slice(0, -1)).map(({ id }) => id)),
])

/** The content of the selected containers, and the selected elements that are none. */
export const getAllDescendantsOfSelectedElements = createListSelector([getCurrentElements], elements =>
  elements.flatMap(element => (element.child ? getChildrenElements(element) : [element])),
)

export const getParentByChildId = (state: WatchfaceState, id: string): ContainerElement | undefined =>
  findParentInIndex(getSceneIndex(state), id)

/** The ids without those of elements that lie in another of them. */
export function dropDescentOfContainedParent(state: WatchfaceState, ids: readonly string[]): string[] {
  const given = new Set(ids)
  return ids.filter(id => !getParentPathById(state, id).some(parent => given.has(parent.id)))
}

function followParents(index: SceneIndex, id: string): ContainerElement[] {
  const path: ContainerElement[] = []
  for (let parent = findParentInIndex(index, id); parent; parent = findParentInIndex(index, parent.id)) {
    path.push(parent)
  }
  return path
}

/** Tells whether the watch or its always-on screen shows an element, with all containers around it. */
export const getIsEverShown = createDocumentSelector([getSceneIndex], index => (id: string) => {
  const path = [findInIndex(index, id), ...followParents(index, id)]
  return path.every(element => element?.visible) || path.every(element => element?.visibleOnAOD)
})

export function throwMissingElement(id: string): never {
  throw new Error(`failed to get element for ${id}`)
}

/** The state before the action, since memoised answers have to rest on records that stay as they are. */
export function getUnchanged(state: WatchfaceState): WatchfaceState {
  return isDraft(state) ? (original(state) as WatchfaceState) : state
}
