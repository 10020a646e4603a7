import type { RgbaColor } from '../../../share/types/color'
import type { Element, Scene } from '../../../share/types/element'
import { BackgroundElement } from '../../model/templates/documentTemplates'
import type { RootState } from '../rootReducer'
import * as scene from '../watchface/sceneSelectors'

export const getCurrentScene = (state: RootState): Scene => scene.getCurrentScene(state.watchface.present)
export const getCurrentSceneId = (state: RootState): string => getCurrentScene(state).id
export const getElementById = (state: RootState, id: string): Element =>
  scene.getElementById(state.watchface.present, id)

/** The front one first, without the scene. */
export const getAllElementIds = (state: RootState): readonly string[] =>
  scene.getAllElementIdWithLayerViewOrder(state.watchface.present)

/** The canvas colour of the mode that is shown. */
export function getSceneBackground({ watchface }: RootState): RgbaColor {
  const { background, currentScene, aodMode } = watchface.present
  return (background[currentScene] ?? BackgroundElement).categories[aodMode ? 'aodColor' : 'color'].properties.color
    .value
}
