import type { PayloadAction } from '@reduxjs/toolkit'
import type { NamedPath, ReferenceInfo } from '../../../share/types/propertyValues'
import { updatePropertyInfo } from '../../model/edits/propertyUpdates'
import { getCurrentStyleValue, setResourceRefInfo } from '../../model/styles/elementStyles'
import { setActionDefaultThumbnails, setStyleDefaultThumbnails } from '../../model/styles/thumbnails'
import { createEdits, findElement, findRemainingElements, findSelectedElements } from './createEdits'
import { forSelected } from './propertyChanges'

/** A file whose first frame is to be drawn, among the element's styles or among the media to which a tap changes. */
export type MultimediaThumbnailRequest = {
  id: string
  category: 'style' | 'action'
  type: 'StartCaptureMultimedia'
  option: { multimediaData: { path: string; width: number; height: number } }
}
/** `path` is the animated file, `value` its picture. */
type MultimediaThumbnail = Pick<MultimediaThumbnailRequest, 'id' | 'category'> & { path: string; value: string }

/** Edits of the picture or animation that an element shows, and of the small pictures that stand for it. */
const mediaEdits = createEdits({
  addTriggerDefaultThumbnailInfo(state, { payload: { id, name, path } }: PayloadAction<NamedPath & { id: string }>) {
    const thumbnail = findElement(state, id).categories.trigger?.properties.defaultThumbnail
    if (thumbnail) {
      thumbnail.value = { name, path }
    }
  },
  /** Removes the small picture of a style. The one at 0 is that of the element itself. */
  removeTriggerThumbnailInfo(state, { payload: { index } }: PayloadAction<{ index: number }>) {
    for (const { categories } of findSelectedElements(state)) {
      const thumbnail = categories.trigger?.properties.thumbnail
      if (index === 0 && thumbnail) {
        thumbnail.value = { name: '', path: '' }
      }
      // The element's own animation can have kept the picture that it had as a later style.
      const style = categories.style?.properties.images?.value[index]
      if (style) {
        delete style.thumbnail
      }
    }
  },
  setCurrentElementsTriggerPlayType: forSelected(updatePropertyInfo),
  /** A request: the canvas takes the picture. */
  setMultimediaDefaultThumbnail(_state, _action: PayloadAction<MultimediaThumbnailRequest>) {},
  setMultimediaDefaultThumbnailDone(state, { payload }: PayloadAction<MultimediaThumbnail>) {
    const { id, category, path, value } = payload
    const setThumbnails = category === 'style' ? setStyleDefaultThumbnails : setActionDefaultThumbnails
    for (const element of findRemainingElements(state, [id])) {
      setThumbnails(element, path, value)
    }
  },
  /** Shows the selected elements in their chosen style again, where a tap no longer changes them. */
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
