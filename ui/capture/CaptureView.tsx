import { useEffect } from 'react'
import { setCaptureResult } from '../store/editor/editor'
import { useAppSelector, useAppStore } from '../store/hooks'
import { faceCaptures } from './faceCaptures'

/** Answers each request for a picture of the face once, also when the project is closed meanwhile. */
export function CaptureView() {
  const store = useAppStore()
  const request = useAppSelector(state => state.editor.captureInfo)
  useEffect(() => {
    const { captureRequest, captureRequestOption = {} } = request
    if (!captureRequest) {
      return
    }
    const abort = new AbortController()
    const answer = (value: string | undefined) => {
      // Another request, or a new project, may have taken the place of this one.
      if (store.getState().editor.captureInfo === request) {
        const isTaken = value !== undefined
        store.dispatch(
          setCaptureResult(isTaken ? { type: 'onSuccess', value } : { type: 'onError', value: 'screenshot failure' }),
        )
      }
    }
    faceCaptures[captureRequest](store, captureRequestOption, abort.signal)
      .catch(error => {
        console.error(`failed to take a picture (${captureRequest}):`, error)
        return undefined
      })
      .then(value => !abort.signal.aborted && answer(value || undefined))
    return () => {
      abort.abort()
      answer(undefined)
    }
  }, [request, store])
  return null
}
