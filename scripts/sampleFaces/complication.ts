import type { ComplicationField } from '../../share/types/category'
import type { ComplicationType } from '../../share/types/propertyValues'
import { hexToRgba } from '../../share/util/colors'
import type { ComplicationLayoutName } from '../../ui/model/complications/complicationLayoutParts'
import type { ComplicationProvider } from '../../ui/model/complications/complicationProviders'
import type { AppStore } from '../../ui/store/rootReducer'
import { getSingleElement } from '../../ui/store/select/selection'
import { setCurrentElementsColorInfo } from '../../ui/store/watchface/colors'
import { setCircularProgressBarThickness } from '../../ui/store/watchface/curves'
import { addComplicationSlot } from '../../ui/store/watchface/newLayers'
import { changeCurrentElements } from '../../ui/store/watchface/selection'
import {
  changeComplicationSlotLayout,
  changeComplicationSlotSelectedType,
  changeComplicationSlotSupportedTypesOrder,
} from '../../ui/store/watchface/slots'
import { type Letters, type Look, set, settle, write } from './layers'

type PartLook = Letters & { color?: string; thickness?: number }
type Parts = Partial<Record<ComplicationField, PartLook>>
type Complication = {
  provider: ComplicationProvider
  type: ComplicationType
  layout: ComplicationLayoutName
  parts: Parts
}

/**
 * Adds a round slot, whose parts stay where the layout puts them. The wearer may choose other data, so the other
 * layouts get the same look, except for the sizes of texts.
 */
export function addCircleComplication(store: AppStore, look: Look, { provider, type, layout, parts }: Complication) {
  store.dispatch(addComplicationSlot({ type: 'circle' }))
  settle(store, { ...look, isAlwaysOn: true })
  set(store, 'complicationSlotPreview', { defaultProvider: provider })
  const slot = getSingleElement(store.getState())
  for (const [otherType, { layouts, currentLayout }] of Object.entries(slot?.complicationTypes ?? {})) {
    // Each type goes on with the layout that it began with.
    for (const other of [...Object.keys(layouts), currentLayout]) {
      showLayout(store, otherType as ComplicationType, other)
      changeParts(store, parts, ({ size: _size, ...part }) => part)
    }
  }
  showLayout(store, type, layout)
  changeParts(store, parts, part => part)
  // The watch begins with the first type in which the provider has data.
  const originalIndex = slot?.complicationTypeOrder?.indexOf(type) ?? 0
  store.dispatch(changeComplicationSlotSupportedTypesOrder({ originalIndex, targetIndex: 0 }))
}

function showLayout({ dispatch }: AppStore, type: ComplicationType, layout: string): void {
  const category = 'complicationSlotPreview'
  dispatch(changeComplicationSlotSelectedType({ category, propName: 'selectedComplicationType', propValue: type }))
  dispatch(changeComplicationSlotLayout({ category, propName: 'layout', propValue: layout }))
}

/** Gives the parts of the shown layout their looks. The slot stays selected. */
function changeParts(store: AppStore, parts: Parts, choose: (part: PartLook) => PartLook): void {
  const slot = getSingleElement(store.getState())
  for (const { id, complicationField: field } of slot?.child ?? []) {
    const part = field && field !== 'clipper' && parts[field]
    if (part) {
      store.dispatch(changeCurrentElements({ elements: [id] }))
      changePart(store, choose(part))
    }
  }
  store.dispatch(changeCurrentElements({ elements: slot ? [slot.id] : [] }))
}

function changePart(store: AppStore, { color, thickness, ...letters }: PartLook): void {
  write(store, letters)
  if (color) {
    store.dispatch(setCurrentElementsColorInfo(hexToRgba(color)))
  }
  if (thickness) {
    const place = { category: 'dimension', propName: 'thickness' } as const
    store.dispatch(setCircularProgressBarThickness({ ...place, propValue: thickness }))
  }
}
