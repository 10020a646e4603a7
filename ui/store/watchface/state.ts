import type { Scene } from '../../../share/types/element'
import type { Size } from '../../../share/types/geometry'
import type { Background, BitmapFonts } from '../../../share/types/projectDocument'
import type { StyleGroupState, ThemeColors } from '../../../share/types/styleGroup'
import { newScene } from '../../model/scene/sceneTree'
import { BackgroundElement, DefaultStyleGroup, DefaultThemeColor } from '../../model/templates/documentTemplates'

/** The open document, and the parts of the editor's state that travel with it through undo and redo. */
export type WatchfaceState = {
  scenes: Scene[]
  /** The index of the scene that is shown. Backgrounds are indexed alike. */
  currentScene: number
  /** Ids in the order that the last selection gave them. */
  selectedElements: string[]
  themeColor: ThemeColors
  /** The id at which a range selection in the layer list starts; "" for none. */
  selectionStart: string
  /** Whether the always-on view is shown. */
  aodMode: boolean
  background: Background[]
  styleGroup: StyleGroupState
  /** The bitmap fonts of this undo step. The settings, which hold those in use, have no history. */
  bitmapFonts: BitmapFonts
}

export function getWatchfaceInitialState(size?: Size): WatchfaceState {
  return {
    scenes: [newScene(size?.w, size?.h)],
    currentScene: 0,
    selectedElements: [],
    themeColor: DefaultThemeColor,
    selectionStart: '',
    aodMode: false,
    background: [BackgroundElement],
    styleGroup: DefaultStyleGroup,
    bitmapFonts: {},
  }
}

export const WATCHFACE_INITIAL_STATE = getWatchfaceInitialState()
