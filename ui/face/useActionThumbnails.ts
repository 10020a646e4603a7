import { useEffect } from 'react'
import type { Element } from '../../share/types/element'
import type { MediaOption } from '../../share/types/propertyValues'
import { isElementMultimedia } from '../model/elements/elementTypes'
import { getPlacement } from '../model/geometry/elementMatrices'
import { useAppStore } from '../store/hooks'
import { getCaptureState } from '../store/select/editor'
import { getSelectedElements } from '../store/select/selection'
import { setMultimediaDefaultThumbnail } from '../store/watchface/media'

/** Has the first frames drawn of the files that a tap on the selected animation changes to, one after the other. */
export function useActionThumbnails(files: readonly MediaOption[] | undefined): void {
  const { dispatch, getState } = useAppStore()
  useEffect(() => {
    const elements: readonly Element[] = getSelectedElements(getState())
    const [first] = elements
    const file = files?.find(({ defaultThumbnail }) => !defaultThumbnail)
    const isBusy = getCaptureState(getState()) === 'StartCaptureMultimedia'
    if (first && file && !isBusy && elements.every(isElementMultimedia)) {
      const { width, height } = getPlacement(first)
      const option = { multimediaData: { path: file.path, width, height } }
      dispatch(
        setMultimediaDefaultThumbnail({ id: first.id, category: 'action', type: 'StartCaptureMultimedia', option }),
      )
    }
  }, [files, dispatch, getState])
}
