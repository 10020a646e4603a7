import type { RgbaColor } from '../../../share/types/color'
import type { ContainerElement, Element, Scene } from '../../../share/types/element'
import type { Background } from '../../../share/types/projectDocument'
import { convertOpacity } from '../../../share/util/colors'
import { foldLetters } from '../../../share/util/text'
import {
  isComplicationSlotBound,
  isElementComplicationSlot,
  isElementComplicationSlotGroup,
} from '../../model/elements/elementTypes'
import { BackgroundElement } from '../../model/templates/documentTemplates'
import { createListSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import * as scene from '../watchface/sceneSelectors'
import { getLayerSearchText } from './editor'

export const getScenes = (state: RootState): readonly Scene[] => state.watchface.present.scenes
export const getCurrentScene = (state: RootState): Scene => scene.getCurrentScene(state.watchface.present)
export const getCurrentSceneId = (state: RootState): string => getCurrentScene(state).id

/** Whether the always-on view is shown. */
export const isAodMode = (state: RootState): boolean => state.watchface.present.aodMode

export const getElementById = (state: RootState, id: string): Element =>
  scene.getElementById(state.watchface.present, id)
/** The element; nothing when it is gone. */
export const findElementById = (state: RootState, id = ''): Element | undefined =>
  scene.findElementById(state.watchface.present, id)
/** The container of an element; nothing for the scene itself and for an element that is not in it. */
export const getParentOf = (state: RootState, id: string): ContainerElement | undefined =>
  scene.getParentByChildId(state.watchface.present, id)

/** The ids, followed by those of all containers around them up to the scene. An id may come several times. */
export const getAllParentPathIds = (state: RootState, ids: readonly string[]): string[] => [
  ...ids,
  ...ids.flatMap(id => scene.getParentPathById(state.watchface.present, id)).map(container => container.id),
]

/** The ids without those of elements that lie in another of them: a container stands for its content. */
export const dropDescentOfContainedParent = (state: RootState, ids: readonly string[]): string[] =>
  scene.dropDescentOfContainedParent(state.watchface.present, ids)

/** All elements without the scene, the front one first. */
export const getAllElements = (state: RootState): readonly Element[] =>
  scene.getAllElementsWithLayerViewOrder(state.watchface.present)
export const getAllElementIds = (state: RootState): readonly string[] =>
  scene.getAllElementIdWithLayerViewOrder(state.watchface.present)
/** The elements, by their ids, that no slot shows at present, but that come back with their layouts. */
export const getWaitingElements = (state: RootState): ReadonlyMap<string, Element> =>
  scene.getWaitingElements(state.watchface.present)

/** The layers that the search finds, in their order. */
export const searchTree = createListSelector([getAllElements, getLayerSearchText], (elements, text) => {
  const wanted = foldLetters(text)
  return elements.filter(({ name }) => foldLetters(name).includes(wanted)).map(({ id }) => id)
})

/** The number of slots that the watch or its always-on screen shows. */
export function getComplicationCount(state: RootState): number {
  const isEverShown = scene.getIsEverShown(state.watchface.present)
  return getAllElements(state).filter(element => isElementComplicationSlot(element) && isEverShown(element.id)).length
}

/** Whether the element itself is visible in the mode that is shown, whatever its containers are. */
export const isShown = (state: RootState, element: Pick<Element, 'visible' | 'visibleOnAOD'>): boolean =>
  isAodMode(state) ? element.visibleOnAOD : element.visible

/** Whether an element has no conditions on the timeline. Complications have none, because they are always shown. */
export function getNotSupportedConditionalLine(state: RootState, id: string): boolean {
  const element = getElementById(state, id)
  return (
    isElementComplicationSlot(element) || isComplicationSlotBound(element) || isElementComplicationSlotGroup(element)
  )
}

/** Whether the element or a container around it is hidden in the mode, by default the one that is shown. */
export function getDimState(state: RootState, id: string, aodMode = isAodMode(state)): boolean {
  const flag = aodMode ? 'visibleOnAOD' : 'visible'
  const containers = scene.getParentPathById(state.watchface.present, id).slice(0, -1)
  return !getElementById(state, id)[flag] || containers.some(container => !container[flag])
}

const getBackground = ({ watchface }: RootState): Background =>
  watchface.present.background[watchface.present.currentScene] ?? BackgroundElement
/** The canvas colour of the mode, by default the one that is shown. */
export const getSceneBackground = (state: RootState, aodMode = isAodMode(state)): RgbaColor =>
  getBackground(state).categories[aodMode ? 'aodColor' : 'color'].properties.color.value
export const getBgOpacityValue = (state: RootState, aodMode?: boolean): number =>
  convertOpacity(getSceneBackground(state, aodMode).a)
export const getBgIsExpandedValue = (state: RootState): boolean => getBackground(state).categories.color.isExpanded
