import { useEffect, useRef } from 'react'
import type { Element } from '../../../share/types/element'
import type { MediaOption } from '../../../share/types/propertyValues'
import { isElementMultimedia } from '../../model/elements/elementTypes'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getCaptureState } from '../../store/select/editor'
import { getSelectedElements } from '../../store/select/selection'
import { setMultimediaDefaultThumbnail } from '../../store/watchface/media'

/**
 * Has the first frames drawn of the files that a tap on the selected animation changes to, one after the other. A file
 * that can't be read is passed over.
 */
export function useActionThumbnails(files: readonly MediaOption[] | undefined): void {
  const { dispatch, getState } = useAppStore()
  const isBusy = useAppSelector(state => getCaptureState(state) === 'StartCaptureMultimedia')
  const asked = useRef(new Set<string>())
  useEffect(() => {
    // The same file can be there twice, and an undo can take a picture away again.
    const missing = files?.filter(({ defaultThumbnail }) => !defaultThumbnail).map(({ path }) => path) ?? []
    asked.current = new Set(missing.filter(path => asked.current.has(path)))
    const elements: readonly Element[] = getSelectedElements(getState())
    const [first] = elements
    const file = missing.find(path => !asked.current.has(path))
    if (first && file && !isBusy && elements.every(isElementMultimedia)) {
      asked.current.add(file)
      const { width, height } = getPlacement(first)
      const option = { multimediaData: { path: file, width, height } }
      dispatch(
        setMultimediaDefaultThumbnail({ id: first.id, category: 'action', type: 'StartCaptureMultimedia', option }),
      )
    }
  }, [files, isBusy, dispatch, getState])
}
