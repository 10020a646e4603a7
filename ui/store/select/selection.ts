import type { Element, ElementType } from '../../../share/types/element'
import {
  isComplicationComponent,
  isElementAnalogClock,
  isElementAnimation,
  isElementIcuDate,
  isElementImage,
  isElementMultimedia,
} from '../../model/elements/elementTypes'
import { createListSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getCurrentElements, sortWithLayerViewOrder } from '../watchface/sceneSelectors'
import { isShown } from './face'

/** The selected ids and elements, in selection order. */
export const getSelectedIds = (state: RootState): readonly string[] => state.watchface.present.selectedElements
export const getSelectedElements = (state: RootState): readonly Element[] => getCurrentElements(state.watchface.present)
/** The selected elements in the order of their layers, however they were picked. */
export const getSelectedElementsFromTop = (state: RootState): readonly Element[] =>
  sortWithLayerViewOrder(state.watchface.present)
export const hasSelection = (state: RootState): boolean => getSelectedIds(state).length > 0
export const hasOneSelectedComponent = (state: RootState): boolean => getSelectedIds(state).length === 1
export const isSelectedMultipleElements = (state: RootState): boolean => getSelectedIds(state).length > 1
export const isSelectedElement = (state: RootState, id: string): boolean => getSelectedIds(state).includes(id)

/** The selected element, as long as there is just one. */
export const getSingleElement = (state: RootState): Element | undefined =>
  hasOneSelectedComponent(state) ? getSelectedElements(state)[0] : undefined
/** Whether a part of a complication slot is selected. Its provider decides what it shows. */
export const isPartSelected = (state: RootState): boolean => getSelectedElements(state).some(isComplicationComponent)

export const currentElementsTypes = createListSelector([getSelectedElements], (elements): readonly ElementType[] =>
  elements.map(({ type }) => type),
)
/** The ids of the selected image sequences. */
export const getSelectedSequences = createListSelector([getSelectedElements], (elements): readonly string[] =>
  elements.filter(isElementAnimation).map(({ id }) => id),
)
export const isSomeSelectedElementVisible = (state: RootState): boolean =>
  getSelectedElements(state).some(element => isShown(state, element))
export const isEverySelectedElementIcuDate = (state: RootState): boolean =>
  getSelectedElements(state).every(isElementIcuDate)

/** Whether the one selected element shows a file that another one can replace. */
export function isSwapMediaPossible(state: RootState): boolean {
  const element = getSingleElement(state)
  return !!element && [isElementImage, isElementMultimedia, isElementAnalogClock].some(isKind => isKind(element))
}
