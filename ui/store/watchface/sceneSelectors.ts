import { isDraft, original, weakMapMemoize } from '@reduxjs/toolkit'
import type { ContainerElement, Element, Scene } from '../../../share/types/element'
import { getChildrenElements } from '../../model/tree/sceneLookup'
import { createDocumentSelector, createListSelector } from '../createDocumentSelector'
import type { WatchfaceState } from './state'

// Finds elements, parents and the layer order of the current scene, for reducers and for `select/`, which all others ask
// with the root state. These selectors take the document's state. A reducer may hand over its working copy: the answer
// then is the document as it was before the action, to be read only.

/** The scene and everything in it, by the order of the layer list and by ids. */
export type TreeInfo = {
  /** The scene first, then what lies on top. */
  layerTreeViewOrder: readonly Element[]
  idToElementMap: Readonly<Record<string, Element>>
  /** Without the scene, which has no parent. */
  idToParentMap: Readonly<Record<string, ContainerElement>>
}

export const getCurrentScene = (state: WatchfaceState): Scene => {
  const { scenes, currentScene } = getUnchanged(state)
  return scenes[currentScene] as Scene
}

export function traverseCurrentSceneTree(scene: Scene): TreeInfo {
  const layerTreeViewOrder: Element[] = [scene]
  const idToElementMap: Record<string, Element> = { [scene.id]: scene }
  const idToParentMap: Record<string, ContainerElement> = makeIdToParentMap(scene)
  const stack = [...scene.child]
  for (let element = stack.pop(); element; element = stack.pop()) {
    if (element.child) {
      stack.push(...element.child)
      Object.assign(idToParentMap, makeIdToParentMap(element as ContainerElement))
    }
    layerTreeViewOrder.push(element)
    idToElementMap[element.id] = element
  }
  return { layerTreeViewOrder, idToElementMap, idToParentMap }
}

export const makeIdToParentMap = (container: ContainerElement): Record<string, ContainerElement> =>
  Object.fromEntries(container.child.map(child => [child.id, container]))

export const getCurrentSceneTreeInfo = createDocumentSelector([getCurrentScene], traverseCurrentSceneTree)
export const getAllParentElementItemsOfCurrentScene = (state: WatchfaceState) =>
  getCurrentSceneTreeInfo(state).idToParentMap
export const getIdToElementMap = (state: WatchfaceState) => getCurrentSceneTreeInfo(state).idToElementMap
export const getAllElementItemsOfCurrentScene = (state: WatchfaceState) =>
  getCurrentSceneTreeInfo(state).layerTreeViewOrder

/** Without the scene. */
export const getAllElementsWithLayerViewOrder = createListSelector([getAllElementItemsOfCurrentScene], all =>
  all.slice(1),
)
export const getAllElementIdWithLayerViewOrder = createListSelector([getAllElementsWithLayerViewOrder], all =>
  all.map(element => element.id),
)

export const getElementFunction = createDocumentSelector(
  [getIdToElementMap],
  elements => (id: string) => elements[id] ?? throwMissingElement(id),
)
export const getElementById = (state: WatchfaceState, id: string): Element => getElementFunction(state)(id)
export const getElementsWithIds = (state: WatchfaceState, ids: readonly string[]): Element[] =>
  ids.map(getElementFunction(state))

const getSelectedIds = (state: WatchfaceState): readonly string[] => getUnchanged(state).selectedElements

/** In selection order. */
export const getCurrentElements = createListSelector([getElementFunction, getSelectedIds], (get, ids) => ids.map(get))

/** The selected elements in layer order. */
export const sortWithLayerViewOrder = createListSelector(
  [getAllElementItemsOfCurrentScene, getCurrentElements],
  (all, selected) => {
    const wanted = new Set(selected)
    return all.filter(element => wanted.has(element))
  },
)

/** The containers above the element, the nearest first, the scene last. */
export const getParentPathById = createDocumentSelector(
  [getAllParentElementItemsOfCurrentScene, (_state: WatchfaceState, id: string) => id],
  followParents,
  // One answer for each id, for as long as the scene is the latest.
  { memoize: weakMapMemoize },
)

/** Ids, without that of the scene. */
export const getAllAncestorsOfSelectedElements = createListSelector(
  [getAllParentElementItemsOfCurrentScene, getSelectedIds],
  (parents, ids) => [...new Set(ids.flatMap(id => followParents(parents, id).slice(0, -1)).map(({ id }) => id))],
)

/** What lies in the selected containers, and the selected elements that are none. */
export const getAllDescendantsOfSelectedElements = createListSelector([getCurrentElements], elements =>
  elements.flatMap(element => (element.child ? getChildrenElements(element) : [element])),
)

export const getParentByChildId = (state: WatchfaceState, id: string): ContainerElement | undefined =>
  getAllParentElementItemsOfCurrentScene(state)[id]

const NO_CHILDREN: readonly Element[] = []
export const getChildById = (state: WatchfaceState, id: string): readonly Element[] =>
  getElementById(state, id).child ?? NO_CHILDREN

/** The ids that do not lie in another of them. */
export function dropDescentOfContainedParent(state: WatchfaceState, ids: readonly string[]): string[] {
  const given = new Set(ids)
  return ids.filter(id => !getParentPathById(state, id).some(parent => given.has(parent.id)))
}

function followParents(parents: TreeInfo['idToParentMap'], id: string): ContainerElement[] {
  const path: ContainerElement[] = []
  for (let parent = parents[id]; parent; parent = parents[parent.id]) {
    path.push(parent)
  }
  return path
}

export function throwMissingElement(id: string): never {
  throw new Error(`failed to get element for ${id}`)
}

/** Memoised answers have to rest on records that stay as they are. */
export function getUnchanged(state: WatchfaceState): WatchfaceState {
  return isDraft(state) ? (original(state) as WatchfaceState) : state
}
