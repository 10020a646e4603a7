import { useEffect } from 'react'
import { setCaptureResult } from '../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { getCaptureState } from '../store/select/editor'

/** Whoever asks for a picture of the face gets none yet, at once. */
export function CaptureView() {
  const dispatch = useAppDispatch()
  const request = useAppSelector(getCaptureState)
  useEffect(() => {
    if (request) {
      dispatch(setCaptureResult({ type: 'onError' }))
    }
  }, [request, dispatch])
  return null
}
