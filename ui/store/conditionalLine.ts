import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { ConditionIndex } from '../../share/types/conditionalLine'
import type { ConditionalLineItem } from '../model/conditionalLines/conditionalLineBars'
import {
  type CopiedFrameBlock,
  type CopyRequest,
  type FrameBlock,
  type FrameRequest,
  handleCopyConditionalLineFrameBlock,
  updateSelectedConditionalLineFrames,
} from '../model/conditionalLines/conditionalLineFrames'

export type ConditionalLineState = {
  /** The selected bar; `pickerId` is its element's id, and an empty `barId` stands for none. */
  selectedConditionalLineItem: { conditionIndex: ConditionIndex; pickerId: string; barId: string }
  selectedConditionalLineFrameBlock: FrameBlock
  copiedConditionalLineFrameBlock: CopiedFrameBlock
}

export const conditionalLineInitialState: ConditionalLineState = {
  selectedConditionalLineItem: { conditionIndex: 'Time', pickerId: '', barId: '' },
  selectedConditionalLineFrameBlock: { frames: [], blockLength: 0 },
  copiedConditionalLineFrameBlock: { conditionIndex: 'Time', copiedFrames: [], blockLength: 0, interval: 0 },
}

/** The timeline's selection and copy buffer: editor state, which no undo touches. */
export const conditionalLineSlice = createSlice({
  name: 'conditionalLine',
  initialState: conditionalLineInitialState,
  reducers: {
    initConditionalLineSlice: () => conditionalLineInitialState,
    clearCurrentConditionalLineFrames(state) {
      state.selectedConditionalLineFrameBlock = conditionalLineInitialState.selectedConditionalLineFrameBlock
    },
    clearSelectedConditionalLineItem(state) {
      state.selectedConditionalLineItem.barId = ''
      state.selectedConditionalLineItem.pickerId = ''
    },
    clearCopiedConditionalLineFrameBlock(state) {
      state.copiedConditionalLineFrameBlock = conditionalLineInitialState.copiedConditionalLineFrameBlock
    },
    updateSelectedConditionalLineItem(
      state,
      { payload }: PayloadAction<{ conditionIndex: ConditionIndex; item: { id: string; barId: string } }>,
    ) {
      const { id: pickerId, barId } = payload.item
      state.selectedConditionalLineItem = { conditionIndex: payload.conditionIndex, pickerId, barId }
    },
    setSelectedConditionalLineFrames(state, { payload }: PayloadAction<FrameRequest>) {
      state.selectedConditionalLineFrameBlock = updateSelectedConditionalLineFrames(
        state.selectedConditionalLineFrameBlock,
        payload,
      )
    },
    copyConditionalLineItem(state, { payload }: PayloadAction<CopyRequest>) {
      state.copiedConditionalLineFrameBlock =
        handleCopyConditionalLineFrameBlock(state.selectedConditionalLineFrameBlock, payload) ??
        conditionalLineInitialState.copiedConditionalLineFrameBlock
    },
    // The following are requests, which the flows answer with one undoable change of the element.
    addConditionalLineItem(_state, _action: PayloadAction<ConditionalLineItem>) {},
    deleteConditionalLineItem() {},
    loopConditionalLineItem() {},
    unloopConditionalLineItem() {},
    /** Chooses the condition of an element: of the one whose bar is selected, where no id is given. */
    setActivatedConditionalLine(_state, _action: PayloadAction<{ id?: string; activatedCondition: ConditionIndex }>) {},
    pasteConditionalLineItem() {},
  },
})

export const ConditionalLineReducer = conditionalLineSlice.reducer
export const {
  initConditionalLineSlice,
  clearCurrentConditionalLineFrames,
  clearSelectedConditionalLineItem,
  clearCopiedConditionalLineFrameBlock,
  updateSelectedConditionalLineItem,
  setSelectedConditionalLineFrames,
  copyConditionalLineItem,
  addConditionalLineItem,
  deleteConditionalLineItem,
  loopConditionalLineItem,
  unloopConditionalLineItem,
  setActivatedConditionalLine,
  pasteConditionalLineItem,
} = conditionalLineSlice.actions
