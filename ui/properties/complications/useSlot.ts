/*
 * Reads the selected complication slot from the store and flattens it into one plain object: its
 * own settings, values from its preview category and the type that getShownType gives for it.
 * Without a selected slot the hook gives undefined.
 */
import type { ComplicationSlot } from '../../../share/types/element'
import { getShownType } from '../../model/complications/complicationSwitching'
import { useStateValue } from '../../store/hooks'
import { getSelectedSlot } from '../../store/select/complicationSlots'

/** The settings of a slot, without its place and its parts: a drag changes none of them. */
export type SlotSettings = Pick<
  ComplicationSlot,
  | 'complicationSlotType'
  | 'complicationSlotPosition'
  | 'complicationTypes'
  | 'complicationTypeOrder'
  | 'fixedComplicationType'
> &
  ReturnType<typeof getPreview>

/** The settings of the selected slot. */
export const useSlot = (): SlotSettings | undefined =>
  useStateValue(state => {
    // The selector builds a new object at every run, even when no setting has changed.
    const slot = getSelectedSlot(state)
    return (
      slot && {
        complicationSlotType: slot.complicationSlotType,
        complicationSlotPosition: slot.complicationSlotPosition,
        complicationTypes: slot.complicationTypes,
        complicationTypeOrder: slot.complicationTypeOrder,
        fixedComplicationType: slot.fixedComplicationType,
        ...getPreview(slot),
      }
    )
  })

/**
 * A slot without a preview counts as not fixed, with 'EMPTY' for both providers.
 */
function getPreview(slot: ComplicationSlot) {
  const preview = slot.categories.complicationSlotPreview?.properties
  return {
    isFixed: preview?.isFixed.value ?? false,
    defaultProvider: preview?.defaultProvider.value ?? 'EMPTY',
    fixedProvider: preview?.fixedProvider.value ?? 'EMPTY',
    shownType: getShownType(slot),
  }
}
