/*
 * Replaces large pieces of the document at once: the whole state, its scenes, backgrounds, theme
 * colours, bitmap fonts or style sets. Numbering of new elements is kept outside the store, so
 * opening a document has to bring it in line. Initialising clears it and loading scenes fills it
 * from the current scene, so the scenes must be loaded after the initialisation.
 */
import type { PayloadAction } from '@reduxjs/toolkit'
import type { Scene } from '../../../share/types/element'
import type { Background, BitmapFonts } from '../../../share/types/projectDocument'
import type { StyleGroupState, ThemeColors } from '../../../share/types/styleGroup'
import { keepMembers } from '../../model/styles/styleGroups'
import { clearElementIndex, loadElementIndex } from '../../model/templates/newElement'
import { createEdits } from './createEdits'
import { getIdToElementMap, getWaitingElements } from './sceneSelectors'
import { WATCHFACE_INITIAL_STATE, type WatchfaceState } from './state'

const documentEdits = createEdits({
  initWatchfaceSlice(state, { payload }: PayloadAction<WatchfaceState | undefined>) {
    clearElementIndex()
    Object.assign(state, payload ?? WATCHFACE_INITIAL_STATE)
  },
  loadScene(state, { payload }: PayloadAction<Scene[]>) {
    state.scenes = payload
    const scene = payload[state.currentScene]
    if (scene) {
      loadElementIndex(scene)
    }
  },
  /** Removes a scene, unless it is the only one. */
  removeScene(state, { payload }: PayloadAction<{ currentScene: number }>) {
    if (state.scenes.length > 1) {
      state.scenes.splice(payload.currentScene, 1)
    }
  },
  setThemeColors(state, { payload }: PayloadAction<ThemeColors>) {
    state.themeColor = payload
  },
  setBackgrounds(state, { payload }: PayloadAction<Background[]>) {
    state.background = payload
  },
  noteBitmapFonts(state, { payload }: PayloadAction<BitmapFonts>) {
    state.bitmapFonts = payload
  },
  setStyleGroup(state, { payload }: PayloadAction<StyleGroupState>) {
    const elements = getIdToElementMap(state)
    const waiting = getWaitingElements(state)
    // Members stay if they are in the scene or still waiting to be added. Asking for own keys
    // keeps an id from matching something inherited, such as `constructor`.
    const styleGroups = keepMembers(payload.styleGroups, id => Object.hasOwn(elements, id) || waiting.has(id))
    state.styleGroup = { ...payload, styleGroups }
  },
})

export const documentReducer = documentEdits.reducer
export const {
  initWatchfaceSlice,
  loadScene,
  removeScene,
  setThemeColors,
  setBackgrounds,
  noteBitmapFonts,
  setStyleGroup,
} = documentEdits.actions
