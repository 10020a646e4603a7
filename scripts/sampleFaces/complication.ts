import type { ComplicationField } from '../../share/types/category'
import type { ComplicationType } from '../../share/types/element'
import { hexToRgba } from '../../share/util/colors'
import type { ComplicationLayoutName } from '../../ui/model/complications/complicationLayoutParts'
import type { ComplicationProvider } from '../../ui/model/complications/complicationProviders'
import type { AppStore } from '../../ui/store/rootReducer'
import { getSingleElement } from '../../ui/store/select/selection'
import { setCurrentElementsColorInfo } from '../../ui/store/watchface/colors'
import { setCircularProgressBarThickness } from '../../ui/store/watchface/curves'
import { addComplicationSlot } from '../../ui/store/watchface/newLayers'
import { changeCurrentElements } from '../../ui/store/watchface/selection'
import { changeComplicationSlotLayout, changeComplicationSlotSelectedType } from '../../ui/store/watchface/slots'
import { type Letters, type Look, set, settle, write } from './layers'

type PartLook = Partial<Letters> & { color?: string; thickness?: number }
type Complication = {
  provider: ComplicationProvider
  type: ComplicationType
  layout: ComplicationLayoutName
  parts: Partial<Record<ComplicationField, PartLook>>
}

/** Its parts stay where the layout puts them. */
export function addCircleComplication(store: AppStore, look: Look, { provider, type, layout, parts }: Complication) {
  const { dispatch, getState } = store
  const category = 'complicationSlotPreview'
  dispatch(addComplicationSlot({ type: 'circle' }))
  settle(store, { ...look, isAlwaysOn: true })
  dispatch(changeComplicationSlotSelectedType({ category, propName: 'selectedComplicationType', propValue: type }))
  dispatch(changeComplicationSlotLayout({ category, propName: 'layout', propValue: layout }))
  set(store, category, { defaultProvider: provider })
  for (const { id, complicationField } of getSingleElement(getState())?.child ?? []) {
    const part = complicationField && complicationField !== 'clipper' && parts[complicationField]
    if (part) {
      dispatch(changeCurrentElements({ elements: [id] }))
      changePart(store, part)
    }
  }
}

function changePart(store: AppStore, { font, size, color, thickness }: PartLook): void {
  const { dispatch } = store
  if (font && size) {
    write(store, { font, size })
  }
  if (color) {
    dispatch(setCurrentElementsColorInfo(hexToRgba(color)))
  }
  if (thickness) {
    dispatch(setCircularProgressBarThickness({ category: 'dimension', propName: 'thickness', propValue: thickness }))
  }
}
