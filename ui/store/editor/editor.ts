import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { clamp, toFixedNumber } from '../../../share/util/math'
import type { DialogInfo, DialogName } from '../dialogs'

export type EditorState = {
  /** 1 shows a pixel of the face as one of the screen. */
  zoomLevel: number
  isMaximizedWindow: boolean
  dialogInfos: { [Name in DialogName]?: DialogInfo<Name> }
}

type Zoom = { level: number; min: number; max: number }

const initialState: EditorState = { zoomLevel: 1, isMaximizedWindow: false, dialogInfos: {} }

/** How the editor looks at the open document. Each project begins with it anew. */
export const editorSlice = createSlice({
  name: 'editor',
  initialState,
  reducers: {
    initEditorSlice: () => initialState,
    changeZoomLevel(state, { payload: { level, min, max } }: PayloadAction<Zoom>) {
      state.zoomLevel = clamp(toFixedNumber(level, 100), min, max)
    },
    changeZoomLevelByOffset(state, { payload: { level, min, max } }: PayloadAction<Zoom>) {
      state.zoomLevel = clamp(toFixedNumber(state.zoomLevel + level, 100), min, max)
    },
    setIsMaximizedWindow(state, { payload }: PayloadAction<boolean>) {
      state.isMaximizedWindow = payload
    },
    updateDialogInfo(state, { payload }: PayloadAction<DialogInfo>) {
      const { [payload.dialog]: before, ...others } = state.dialogInfos
      // The one opened last stands last, and so on top.
      const isOpening = payload.visibility && !before?.visibility
      state.dialogInfos = { ...(isOpening ? others : state.dialogInfos), [payload.dialog]: payload }
    },
  },
})

export const { initEditorSlice, changeZoomLevel, changeZoomLevelByOffset, setIsMaximizedWindow, updateDialogInfo } =
  editorSlice.actions
