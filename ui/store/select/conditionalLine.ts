import type { CopiedFrameBlock, FrameBlock } from '../../model/conditionalLines/conditionalLineFrames'
import type { ConditionalLineState } from '../conditionalLine'
import type { RootState } from '../rootReducer'

// The selected and copied parts of the timeline.

export const getSelectedConditionalLineItem = (state: RootState): ConditionalLineState['selectedConditionalLineItem'] =>
  state.conditionalLine.selectedConditionalLineItem

export const getSelectedConditionalLineFrameBlock = (state: RootState): FrameBlock =>
  state.conditionalLine.selectedConditionalLineFrameBlock
export const getSelectedConditionalLineFrames = (state: RootState): FrameBlock['frames'] =>
  getSelectedConditionalLineFrameBlock(state).frames

export const getCopiedConditionalLineFrameBlock = (state: RootState): CopiedFrameBlock =>
  state.conditionalLine.copiedConditionalLineFrameBlock
