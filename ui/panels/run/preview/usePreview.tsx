import { useEffect, useRef, useState } from 'react'
import type { ScreenshotType } from '../../../../share/constant/screenshots'
import type { DataSources } from '../../../../share/types/dataSources'
import { useOPRProgressing } from '../../../capture/LightViews'
import { takeScreenshot } from '../../../capture/screenshot'
import type { SurfaceOptions } from '../../../face/surface'
import { useAppSelector, useAppStore } from '../../../store/hooks'
import { getRunPreviewDeviceShapeType, isOPRAnalyzingProcessing } from '../../../store/select/editor'
import { getProfileType } from '../../../store/select/settings'

/** These choices outlive the window. */
const keptChoices = { isOnDevice: false, deviceIndex: 0 }

export type BurnIn = { map: Float32Array; minValue: number; maxValue: number; checkCount: number }
export type Preview = ReturnType<typeof usePreview>

/** The state of one opening of the window. */
export function usePreview() {
  const store = useAppStore()
  const [wantsDevice, setWantsDevice] = useState(keptChoices.isOnDevice)
  const [deviceIndex, setDeviceIndex] = useState(keptChoices.deviceIndex)
  const [screenshotTypes, setScreenshotTypes] = useState<readonly ScreenshotType[]>(['MaskedScreenshot'])
  const [isCapturing, setIsCapturing] = useState(false)
  const [screenshot, setScreenshot] = useState<string>()
  const [burnIn, setBurnIn] = useState<BurnIn>()
  /** The moment that an analysis has reached, in place of the simulated one. */
  const [moment, setMoment] = useState<DataSources>()
  const isAnalysing = useAppSelector(isOPRAnalyzingProcessing)
  useEffect(() => {
    if (isAnalysing) {
      // Map and picture take the place of the analysis.
      setBurnIn(undefined)
      setScreenshot(undefined)
    }
  }, [isAnalysing])
  const isBlocked = useOPRProgressing() || burnIn !== undefined
  const hasDevice = useAppSelector(
    state => getProfileType(state) === 'watch' && getRunPreviewDeviceShapeType(state) !== 'rectangle',
  )
  // `PreviewInfo` follows an analysis only below a face that has no watch around it. The analysis of a face with too
  // much light ends at once, so the watch goes as soon as one begins.
  const isOnDevice = wantsDevice && !isAnalysing && !isBlocked && hasDevice
  useEffect(() => {
    Object.assign(keptChoices, { isOnDevice, deviceIndex })
    if (!isOnDevice) {
      setWantsDevice(false)
    }
  }, [isOnDevice, deviceIndex])

  const [playbacks] = useState<NonNullable<SurfaceOptions['playbacks']>>(() => new Map())
  const abort = useRef<AbortController>(undefined)
  useEffect(() => () => abort.current?.abort(), [])
  const capture = async () => {
    abort.current = new AbortController()
    const { signal } = abort.current
    setIsCapturing(true)
    const file = await takeScreenshot(store, screenshotTypes, playbacks, signal)
    if (!signal.aborted) {
      setScreenshot(isOPRAnalyzingProcessing(store.getState()) ? undefined : file)
      setIsCapturing(false)
    }
  }
  return {
    ...{ isBlocked, hasDevice, isOnDevice, setIsOnDevice: setWantsDevice, deviceIndex, setDeviceIndex },
    ...{ screenshotTypes, setScreenshotTypes, isCapturing, capture, screenshot, setScreenshot },
    ...{ burnIn, setBurnIn, moment, setMoment, playbacks },
  }
}
