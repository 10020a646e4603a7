import type { PayloadAction } from '@reduxjs/toolkit'
import type { NamedPath, ReferenceInfo } from '../../../share/types/propertyValues'
import { updatePropertyInfo } from '../../model/edits/propertyUpdates'
import { getCurrentStyleValue, setResourceRefInfo } from '../../model/styles/elementStyles'
import { setActionDefaultThumbnail, setStyleDefaultThumbnail } from '../../model/styles/thumbnails'
import { createEdits, findElement, findSelectedElements } from './createEdits'
import { forSelected } from './propertyChanges'

/** Where the picture of an animation's first frame belongs: to an entry of the styles or of the tap action. */
export type ThumbnailPlace = { id: string; category: 'style' | 'action'; index?: number }
export type MultimediaThumbnailRequest = ThumbnailPlace & {
  type: 'StartCaptureMultimedia'
  option: { multimediaData: { path: string; width: number; height: number } }
}

/** Which picture or animation an element shows, and the small pictures that stand for it. */
const mediaEdits = createEdits({
  addTriggerDefaultThumbnailInfo(state, { payload: { id, name, path } }: PayloadAction<NamedPath & { id: string }>) {
    const thumbnail = findElement(state, id).categories.trigger?.properties.defaultThumbnail
    if (thumbnail) {
      thumbnail.value = { name, path }
    }
  },
  /** The one at 0 is that of the element itself. */
  removeTriggerThumbnailInfo(state, { payload: { index } }: PayloadAction<{ index: number }>) {
    for (const { categories } of findSelectedElements(state)) {
      const thumbnail = categories.trigger?.properties.thumbnail
      if (index === 0 && thumbnail) {
        thumbnail.value = { name: '', path: '' }
      }
      const style = index === 0 ? undefined : categories.style?.properties.images?.value[index]
      if (style) {
        delete style.thumbnail
      }
    }
  },
  setCurrentElementsTriggerPlayType: forSelected(updatePropertyInfo),
  /** A request: the canvas takes the picture. */
  setMultimediaDefaultThumbnail(_state, _action: PayloadAction<MultimediaThumbnailRequest>) {},
  setMultimediaDefaultThumbnailDone(
    state,
    { payload }: PayloadAction<ThumbnailPlace & { type?: string; value?: string }>,
  ) {
    const { id, category, index, value } = payload
    const element = findElement(state, id)
    if (value && category === 'style') {
      setStyleDefaultThumbnail(element, index ?? 0, value)
    } else if (value && category === 'action' && index !== undefined) {
      setActionDefaultThumbnail(element, index, value)
    }
  },
  /** What a tap no longer changes is shown as it was chosen before. */
  setCurrentElementsReferenceInfo(state) {
    for (const element of findSelectedElements(state)) {
      const { id, categories } = element
      if (categories.image) {
        const value = getCurrentStyleValue(categories.style)?.savedStyleIndex ?? -1
        setResourceRefInfo(element, { id, type: 'style', value })
      } else if (categories.multimedia) {
        setResourceRefInfo(element, { id, type: 'action', value: -1 })
      }
    }
  },
  setResourceReferenceInfo(state, { payload }: PayloadAction<ReferenceInfo & { id: string }>) {
    const element = findElement(state, payload.id)
    if (element.categories.image || element.categories.multimedia) {
      setResourceRefInfo(element, payload)
    }
  },
  setStyleInfo(state, { payload }: PayloadAction<{ id: string; index?: number; name?: string }>) {
    const styles = getCurrentStyleValue(findElement(state, payload.id).categories.style)?.value
    const style = styles?.[payload.index ?? -1]
    if (style && payload.name !== undefined) {
      style.name = payload.name
    }
  },
})

export const mediaReducer = mediaEdits.reducer
export const {
  addTriggerDefaultThumbnailInfo,
  removeTriggerThumbnailInfo,
  setCurrentElementsTriggerPlayType,
  setMultimediaDefaultThumbnail,
  setMultimediaDefaultThumbnailDone,
  setCurrentElementsReferenceInfo,
  setResourceReferenceInfo,
  setStyleInfo,
} = mediaEdits.actions
