import type { PayloadAction } from '@reduxjs/toolkit'
import type { RgbaColor } from '../../../share/types/color'
import type { PropertyUpdateInfo } from '../../../share/types/property'
import { updateFont, updateTextSize } from '../../model/edits/fontUpdates'
import { updateTextPropertyInfo } from '../../model/edits/textUpdates'
import { isElementText } from '../../model/elements/elementTypes'
import { setStyleRes } from '../../model/styles/elementStyles'
import { updateFontHeight } from '../../model/texts/fontHeight'
import { createEdits, findElement, findScene, findSelectedElements } from './createEdits'
import { forSelected, updateFields } from './propertyChanges'

/** `type` is the field of the effect that is meant. */
type EffectUpdate = PayloadAction<PropertyUpdateInfo & { type: string }>

/** What texts say and the letters that they say it in. */
const textEdits = createEdits({
  setTextProperty(state, { payload }: PayloadAction<PropertyUpdateInfo>) {
    updateTextPropertyInfo(findScene(state), payload)
  },
  setCurrentElementsTextProperty: forSelected(updateTextPropertyInfo),
  setTextEffectProperty(state, { payload: { type, ...info } }: EffectUpdate) {
    updateFields(state, info, () => ({ [type]: info.propValue }))
  },
  setTextEffectAlphaProperty(state, { payload: { type, ...info } }: EffectUpdate) {
    updateFields(state, info, effect => {
      const color = effect[type] as RgbaColor | undefined
      return color ? { [type]: { ...color, a: info.propValue } } : {}
    })
  },
  refreshFontHeight(state, { payload }: PayloadAction<string>) {
    const element = findElement(state, payload)
    if (isElementText(element)) {
      updateFontHeight(element)
    }
  },
  setTextSizeProperty: forSelected(updateTextSize),
  setFontProperty: forSelected(updateFont),
  /** One more font to choose from. */
  setFontStyleProperty(state, { payload }: PayloadAction<{ name: string; file?: string; value?: string }>) {
    const { name, file, value = '' } = payload
    for (const element of findSelectedElements(state)) {
      setStyleRes(element, { name, path: file || value })
    }
  },
  setBitmapFontApplySize(state, { payload }: PayloadAction<{ value: boolean }>) {
    for (const { categories } of findSelectedElements(state).filter(isElementText)) {
      if (categories.textAppearance) {
        categories.textAppearance.properties.applyBitmapFontSize.value = payload.value
      }
    }
  },
})

export const textReducer = textEdits.reducer
export const {
  setTextProperty,
  setCurrentElementsTextProperty,
  setTextEffectProperty,
  setTextEffectAlphaProperty,
  refreshFontHeight,
  setTextSizeProperty,
  setFontProperty,
  setFontStyleProperty,
  setBitmapFontApplySize,
} = textEdits.actions
