import type { PayloadAction } from '@reduxjs/toolkit'
import type { Element } from '../../../share/types/element'
import type { PropertyUpdateInfo } from '../../../share/types/property'
import { updatePropertyInfo } from '../../model/edits/propertyUpdates'
import { getProperty } from '../../model/elements/elementProperties'
import { findElement, findScene } from './createEdits'
import type { WatchfaceState } from './state'

/** One change for all selected elements. */
export type SelectionUpdate = Omit<PropertyUpdateInfo, 'id'>

/** The reducer that applies an edit of the model to each selected element in turn. */
export const forSelected =
  (update: (scene: Element, info: PropertyUpdateInfo) => void) =>
  (state: WatchfaceState, { payload }: PayloadAction<SelectionUpdate>): void => {
    for (const id of state.selectedElements) {
      update(findScene(state), { ...payload, id })
    }
  }

/** Sets a property to its present value with some of its fields replaced. */
export function updateFields(
  state: WatchfaceState,
  info: PropertyUpdateInfo,
  getFields: (value: Record<string, unknown>) => object,
): void {
  const value = getProperty(findElement(state, info.id), info.category, info.propName)?.value
  if (value) {
    const record = value as Record<string, unknown>
    updatePropertyInfo(findScene(state), { ...info, propValue: { ...record, ...getFields(record) } })
  }
}
