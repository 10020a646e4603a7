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

/** The always-on view is shown. */
export const isAodMode = (state: RootState): boolean => state.watchface.present.aodMode

export const getElementById = (state: RootState, id: string): Element =>
  scene.getElementById(state.watchface.present, id)
/** Nothing for an element that is gone. */
export const findElementById = (state: RootState, id = ''): Element | undefined =>
  scene.findElementById(state.watchface.present, id)
/** Nothing for the scene itself and for what is not in it. */
export const getParentOf = (state: RootState, id: string): ContainerElement | undefined =>
  scene.getParentByChildId(state.watchface.present, id)

/** The ids, followed by those of all containers around them up to the scene. An id may come several times. */
export const getAllParentPathIds = (state: RootState, ids: readonly string[]): string[] => [
  ...ids,
  ...ids.flatMap(id => scene.getParentPathById(state.watchface.present, id)).map(container => container.id),
]

/** The ids that do not lie in another of them: a container stands for what it holds. */
export const dropDescentOfContainedParent = (state: RootState, ids: readonly string[]): string[] =>
  scene.dropDescentOfContainedParent(state.watchface.present, ids)

/** The front one first, without the scene. */
export const getAllElements = (state: RootState): readonly Element[] =>
  scene.getAllElementsWithLayerViewOrder(state.watchface.present)
export const getAllElementIds = (state: RootState): readonly string[] =>
  scene.getAllElementIdWithLayerViewOrder(state.watchface.present)
/** By their ids, the elements that no slot shows at present, but that come back with their layouts. */
export const getWaitingElements = (state: RootState): ReadonlyMap<string, Element> =>
  scene.getWaitingElements(state.watchface.present)

/** What the layer search finds, in the order of the layers. */
export const searchTree = createListSelector([getAllElements, getLayerSearchText], (elements, text) => {
  const wanted = foldLetters(text)
  return elements.filter(({ name }) => foldLetters(name).includes(wanted)).map(({ id }) => id)
})

/** Slots that the watch or its always-on screen shows. */
export function getComplicationCount(state: RootState): number {
  const isEverShown = scene.getIsEverShown(state.watchface.present)
  return getAllElements(state).filter(element => isElementComplicationSlot(element) && isEverShown(element.id)).length
}

/** In the mode that is shown, whatever the containers around the element are. */
export const isShown = (state: RootState, element: Pick<Element, 'visible' | 'visibleOnAOD'>): boolean =>
  isAodMode(state) ? element.visibleOnAOD : element.visible

/** Complications are always shown, so the timeline offers them no conditions. */
export function getNotSupportedConditionalLine(state: RootState, id: string): boolean {
  const element = getElementById(state, id)
  return (
    isElementComplicationSlot(element) || isComplicationSlotBound(element) || isElementComplicationSlotGroup(element)
  )
}

/** The element or a container around it is hidden in the mode, or in the one that is shown. */
export function getDimState(state: RootState, id: string, aodMode = isAodMode(state)): boolean {
  const flag = aodMode ? 'visibleOnAOD' : 'visible'
  const containers = scene.getParentPathById(state.watchface.present, id).slice(0, -1)
  return !getElementById(state, id)[flag] || containers.some(container => !container[flag])
}

const getBackground = ({ watchface }: RootState): Background =>
  watchface.present.background[watchface.present.currentScene] ?? BackgroundElement
/** The canvas colour of the mode, or of the one that is shown. */
export const getSceneBackground = (state: RootState, aodMode = isAodMode(state)): RgbaColor =>
  getBackground(state).categories[aodMode ? 'aodColor' : 'color'].properties.color.value
export const getBgOpacityValue = (state: RootState, aodMode?: boolean): number =>
  convertOpacity(getSceneBackground(state, aodMode).a)
export const getBgIsExpandedValue = (state: RootState): boolean => getBackground(state).categories.color.isExpanded
