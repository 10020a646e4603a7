import type { PayloadAction } from '@reduxjs/toolkit'
import type { Element } from '../../../share/types/element'
import type { PropertyChange, PropertyPlace, PropertyUpdateInfo } from '../../../share/types/propertyChange'
import { updatePropertyInfo } from '../../model/edits/propertyUpdates'
import { getProperty } from '../../model/elements/elementProperties'
import { findElement, findScene } from './createEdits'
import type { WatchfaceState } from './state'

/** Makes the reducer that applies an edit of the model to each selected element in turn. */
export const forSelected =
  <Info extends PropertyUpdateInfo>(update: (scene: Element, info: Info) => void) =>
  (state: WatchfaceState, { payload }: PayloadAction<PropertyChange<Info['category'], Info['propName']>>): void => {
    for (const id of state.selectedElements) {
      update(findScene(state), { ...(payload as PropertyChange), id } as Info)
    }
  }

/** Sets a property to its present value with some of its fields replaced. */
export function updateFields<Value extends object>(
  state: WatchfaceState,
  { id, category, propName }: { id: string } & PropertyPlace,
  getFields: (value: Value) => object,
): void {
  const value = getProperty(findElement(state, id), category, propName)?.value as Value | undefined
  if (value) {
    const propValue = { ...value, ...getFields(value) }
    updatePropertyInfo(findScene(state), { id, category, propName, propValue } as PropertyUpdateInfo)
  }
}
