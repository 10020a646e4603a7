import { createSlice, type PayloadAction } from '@reduxjs/toolkit'

/** The kind of copy: whole layers, or only their looks. */
type ClipboardType = 'Layer' | 'Style'
type Copied = PayloadAction<{ content: string; clipboardType: ClipboardType }>

export type StyleKey = 'color' | 'opacity' | 'stroke' | 'corner' | 'textAppearance'

export const defaultClipboardStyleType: Record<StyleKey, boolean> = {
  color: true,
  opacity: true,
  stroke: true,
  corner: true,
  textAppearance: true,
}

const initialState = {
  /** The copied elements as text, "" for none. */
  content: '',
  clipboardType: 'Layer' as ClipboardType,
  /** The parts of a style that are pasted. */
  styleCopyInfo: defaultClipboardStyleType,
}

const keep = (state: typeof initialState, { payload }: Copied): void => {
  state.content = payload.content
  state.clipboardType = payload.clipboardType
}

/** The copied layers. The reducers without a body are requests, which the flows answer. */
export const clipboardSlice = createSlice({
  name: 'clipboard',
  initialState,
  reducers: {
    initClipboardSlice: () => initialState,
    copySelected() {},
    copySelectedSuccess: keep,
    styleCopySelected() {},
    styleCopySelectedSuccess: keep,
    pasteSelected() {},
    pasteSelectedSuccess() {},
    duplicateSelected() {},
    duplicateSelectedSuccess() {},
    stylePasteSelected() {},
    stylePasteSelectedSuccess() {},
    toggleStyleCopyInfo(state, { payload }: PayloadAction<{ style: StyleKey }>) {
      state.styleCopyInfo[payload.style] = !state.styleCopyInfo[payload.style]
    },
  },
})

export const {
  initClipboardSlice,
  copySelected,
  copySelectedSuccess,
  styleCopySelected,
  styleCopySelectedSuccess,
  pasteSelected,
  pasteSelectedSuccess,
  duplicateSelected,
  duplicateSelectedSuccess,
  stylePasteSelected,
  stylePasteSelectedSuccess,
  toggleStyleCopyInfo,
} = clipboardSlice.actions
