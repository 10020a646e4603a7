import { useEffect, useEffectEvent, useState } from 'react'
import { getOffScreenWindowName } from '../../share/constant/windowNames'
import { getMinuteAt } from '../data/time/timeOfDay'
import { setOPRAnalysisRequest, setOPRAnalysisResult, setRunPreviewOPRValue } from '../store/editor/editor'
import type { OPRAnalysisInfo, Shape } from '../store/editor/state'
import { useAppDispatch, useAppSelector, useAppStore } from '../store/hooks'
import {
  getOPRAnalysisFrameName,
  getOPRAnalysisRequest,
  getOPRAnalysisResult,
  getRunPreviewWindowVisibility,
  isOPRAnalyzingProcessing,
} from '../store/select/editor'
import { isAodMode } from '../store/select/face'
import { getRunViewVisibility } from '../store/select/panels'
import { analyseDay, observeLight } from './lightMeter'

/** The map of the last finished analysis, which is too large for the state, by the name that stands there. */
const burnInMaps = new Map<string, Float32Array>()
const FRAME_NAME = getOffScreenWindowName('OPRCapture')

/** Views that measure the always-on face. They draw nothing in the page itself. */
export const LightViews = () => (
  <>
    <LightAnalysis />
    <LightObserver />
  </>
)

/** Answers the request to measure the always-on face over a day. Any other request cancels it. */
function LightAnalysis() {
  const store = useAppStore()
  const request = useAppSelector(getOPRAnalysisRequest)
  useEffect(() => {
    if (request?.type !== 'StartAnalysis') {
      return
    }
    const abort = new AbortController()
    const tell = (result: Parameters<typeof setOPRAnalysisResult>[0]) =>
      abort.signal.aborted || store.dispatch(setOPRAnalysisResult(result))
    burnInMaps.clear()
    analyseDay(store, request, value => tell({ type: 'onProgress', value }), abort.signal)
      .then(day => {
        if (day) {
          const { burnInMap, ...result } = day
          burnInMaps.set(FRAME_NAME, burnInMap)
          tell({ type: 'onSuccess', ...result, frameName: FRAME_NAME })
        }
      })
      .catch(error => {
        console.error('failed to analysis OPR', error)
        tell({ type: 'onError', value: 'failed to OPR analyzing.' })
      })
    return () => abort.abort()
  }, [request, store])
  return null
}

/** Keeps the lit share up to date that the run panel and the window of the run preview show in the always-on mode. */
function LightObserver() {
  const store = useAppStore()
  const isOn = useAppSelector(
    state =>
      isAodMode(state) &&
      (getRunViewVisibility(state) || getRunPreviewWindowVisibility(state) === 'open') &&
      !isOPRAnalyzingProcessing(state),
  )
  useEffect(() => {
    if (!isOn) {
      return
    }
    const abort = new AbortController()
    observeLight(store, opr => store.dispatch(setRunPreviewOPRValue(opr)), abort.signal).catch(console.error)
    return () => abort.abort()
  }, [isOn, store])
  return null
}

type Result = NonNullable<OPRAnalysisInfo['oprAnalysisResult']> & { burnInMap?: Float32Array }
type AnalysisOptions = {
  interval?: number
  shape?: Shape
  /** Gets the measured part of the day, in whole minutes given as seconds. */
  onProgress?: (second: number) => void
  /** Gets the result, with the map of the pixels that may burn in. */
  onResult: (result: Result) => void
  /** The analysis was cancelled, also by another view. */
  onCancel?: () => void
}

/**
 * Starts an analysis and follows it, also one that another view has started: there is only one. With a `shape` it
 * begins anew, because the running one may measure another shape, and has measured a part before the last edits.
 */
export function useOPRAnalysis({ interval, shape, onProgress, onResult, onCancel }: AnalysisOptions) {
  const store = useAppStore()
  const dispatch = useAppDispatch()
  const result = useAppSelector(getOPRAnalysisResult)
  const tell = useEffectEvent((news: NonNullable<typeof result>) => {
    if (news.type === 'onProgress' && typeof news.value === 'number') {
      onProgress?.(getMinuteAt(news.value))
    } else if (news.type === 'onSuccess' || news.type === 'onError') {
      onResult({ ...news, burnInMap: burnInMaps.get(getOPRAnalysisFrameName(store.getState()) ?? '') })
    } else if (getOPRAnalysisRequest(store.getState())?.type === 'CancelAnalysis') {
      onCancel?.()
    }
  })
  // The result of an analysis that ended before this view was there is no news.
  const [first] = useState(result)
  useEffect(() => {
    if (result && result !== first) {
      tell(result)
    }
  }, [result, first])
  return {
    start() {
      if (shape || !isOPRAnalyzingProcessing(store.getState())) {
        dispatch(setOPRAnalysisRequest({ type: 'StartAnalysis', interval, shape }))
      }
    },
    cancel: () => dispatch(setOPRAnalysisRequest({ type: 'CancelAnalysis' })),
  }
}

export const useOPRProgressing = (): boolean => useAppSelector(getOPRAnalysisResult)?.type === 'onProgress'
