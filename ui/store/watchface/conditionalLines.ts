/*
 * Stores visibility conditions on the element whose id the payload carries, either as a whole
 * record or one bar at a time, and fails if that element is not in the scene.
 */
import type { PayloadAction } from '@reduxjs/toolkit'
import type { ConditionalLine, ConditionalLineBar, ConditionIndex } from '../../../share/types/conditionalLine'
import { handleUpdateConditionalLineItem } from '../../model/conditionalLines/conditionalLineBars'
import { createEdits, findElement } from './createEdits'

/** Edits of the conditions under which elements are visible. */
const conditionalLineEdits = createEdits({
  updateConditionalLineToElement(state, { payload }: PayloadAction<ConditionalLine>) {
    // Replaces the whole record without merging, so the payload must hold every condition that is
    // to remain.
    findElement(state, payload.id).conditionalLine = payload
  },
  updateConditionalLineItemToElement(
    state,
    { payload }: PayloadAction<{ conditionIndex: ConditionIndex; item: ConditionalLineBar }>,
  ) {
    handleUpdateConditionalLineItem(findElement(state, payload.item.id), payload)
  },
})

export const conditionalLineReducer = conditionalLineEdits.reducer
export const { updateConditionalLineToElement, updateConditionalLineItemToElement } = conditionalLineEdits.actions
