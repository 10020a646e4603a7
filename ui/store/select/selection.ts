import type { Element } from '../../../share/types/element'
import type { RootState } from '../rootReducer'
import { getCurrentElements } from '../watchface/sceneSelectors'

/** In selection order. */
export const getSelectedIds = (state: RootState): readonly string[] => state.watchface.present.selectedElements
export const getSelectedElements = (state: RootState): readonly Element[] => getCurrentElements(state.watchface.present)
export const hasSelection = (state: RootState): boolean => getSelectedIds(state).length > 0
