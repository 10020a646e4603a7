import { useEffect, useRef } from 'react'
import type { Element } from '../../share/types/element'
import type { MediaOption } from '../../share/types/propertyValues'
import { isElementMultimedia } from '../model/elements/elementTypes'
import { getPlacement } from '../model/geometry/elementMatrices'
import { useAppSelector, useAppStore } from '../store/hooks'
import { getCaptureState } from '../store/select/editor'
import { getSelectedElements } from '../store/select/selection'
import { setMultimediaDefaultThumbnail } from '../store/watchface/media'

/**
 * Has the first frames drawn of the files that a tap on the selected animation changes to, one after the other. A file
 * that can't be read is passed over.
 */
export function useActionThumbnails(files: readonly MediaOption[] | undefined): void {
  const { dispatch, getState } = useAppStore()
  const isBusy = useAppSelector(state => getCaptureState(state) === 'StartCaptureMultimedia')
  const asked = useRef(new Set<string>())
  useEffect(() => {
    for (const { path, defaultThumbnail } of files ?? []) {
      // An undo can take the picture away again.
      if (defaultThumbnail) {
        asked.current.delete(path)
      }
    }
    const elements: readonly Element[] = getSelectedElements(getState())
    const [first] = elements
    const file = files?.find(({ path, defaultThumbnail }) => !defaultThumbnail && !asked.current.has(path))
    if (first && file && !isBusy && elements.every(isElementMultimedia)) {
      asked.current.add(file.path)
      const { width, height } = getPlacement(first)
      const option = { multimediaData: { path: file.path, width, height } }
      dispatch(
        setMultimediaDefaultThumbnail({ id: first.id, category: 'action', type: 'StartCaptureMultimedia', option }),
      )
    }
  }, [files, isBusy, dispatch, getState])
}
