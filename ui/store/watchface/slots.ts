import type { PayloadAction } from '@reduxjs/toolkit'
import type { ComplicationSlot } from '../../../share/types/element'
import type { PropertyChange } from '../../../share/types/propertyChange'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { changeComplicationSlotSupportedTypesListOrder } from '../../model/complications/complicationSlots'
import {
  changeFixedComplicationType,
  settleShownType,
  switchComplicationSlotLayout,
  switchComplicationSlotSelectedType,
  validateDefaultProvider,
} from '../../model/complications/complicationSwitching'
import { isElementComplicationSlot } from '../../model/elements/elementTypes'
import { createEdits, findScene, findSelectedElements } from './createEdits'
import type { WatchfaceState } from './state'

type TypeUpdate = PayloadAction<PropertyChange<'complicationSlotPreview', 'selectedComplicationType'>>
type LayoutUpdate = PayloadAction<PropertyChange<'complicationSlotPreview', 'layout'>>

/** Edits of the types and layouts that the selected complication slots offer and show. */
const slotEdits = createEdits({
  changeComplicationSlotFixedType(state, { payload }: PayloadAction<{ type?: ComplicationType }>) {
    for (const slot of findSelectedSlots(state)) {
      changeFixedComplicationType(findScene(state), slot, payload.type)
    }
  },
  changeComplicationSlotActivatedType(
    state,
    { payload }: PayloadAction<{ type: ComplicationType; activated: boolean }>,
  ) {
    for (const slot of findSelectedSlots(state)) {
      const info = slot.complicationTypes[payload.type]
      if (info) {
        info.activated = payload.activated
      }
      if (info && !payload.activated) {
        validateDefaultProvider(slot)
      }
    }
  },
  /** Shows a type, which then is offered too. */
  changeComplicationSlotSelectedType(state, { payload: { propValue } }: TypeUpdate) {
    for (const slot of findSelectedSlots(state)) {
      switchComplicationSlotSelectedType(findScene(state), slot.id, propValue)
      const info = slot.complicationTypes[propValue]
      if (info) {
        info.activated = true
      }
    }
  },
  changeComplicationSlotLayout(state, { payload: { propValue } }: LayoutUpdate) {
    for (const slot of findSelectedSlots(state)) {
      switchComplicationSlotLayout(findScene(state), slot.id, propValue)
    }
  },
  changeComplicationSlotSupportedTypesOrder(
    state,
    { payload: { originalIndex, targetIndex } }: PayloadAction<{ originalIndex: number; targetIndex: number }>,
  ) {
    for (const slot of findSelectedSlots(state)) {
      const order = slot.complicationTypeOrder
      slot.complicationTypeOrder = changeComplicationSlotSupportedTypesListOrder(order, originalIndex, targetIndex)
    }
  },
  /** Offers a layout no longer. A slot without another one goes on showing it. */
  deleteComplicationSlotLayout(state, { payload: { propValue } }: LayoutUpdate) {
    for (const slot of findSelectedSlots(state)) {
      const shown = settleShownType(slot)
      const layout = shown?.layouts[propValue]
      if (!layout) {
        continue
      }
      layout.activated = false
      const next = Object.keys(shown.layouts).find(name => shown.layouts[name]?.activated)
      if (next && propValue === shown.currentLayout) {
        switchComplicationSlotLayout(findScene(state), slot.id, next)
      }
    }
  },
})

const findSelectedSlots = (state: WatchfaceState): ComplicationSlot[] =>
  findSelectedElements(state).filter(isElementComplicationSlot)

export const slotReducer = slotEdits.reducer
export const {
  changeComplicationSlotFixedType,
  changeComplicationSlotActivatedType,
  changeComplicationSlotSelectedType,
  changeComplicationSlotLayout,
  changeComplicationSlotSupportedTypesOrder,
  deleteComplicationSlotLayout,
} = slotEdits.actions
