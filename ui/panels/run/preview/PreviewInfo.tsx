import { useEffect, useEffectEvent, useState } from 'react'
import { IPC_MESSAGE_OPEN_FOLDER } from '../../../../share/constant/ipcMessages'
import { useOPRAnalysis, useOPRProgressing } from '../../../capture/LightViews'
import { getDataAt } from '../../../capture/lightMeter'
import { ButtonTextSmall, LinkButton } from '../../../controls/Button'
import { ProcessingDialog } from '../../../controls/dialog/ProcessingDialog'
import { ipcInvoke } from '../../../desktop/hostMessages'
import { togglePlayState } from '../../../store/editor/editor'
import { useAppSelector, useAppStore } from '../../../store/hooks'
import { getDialogVisibility, isOPRAnalyzingProcessing } from '../../../store/select/editor'
import { isAodMode } from '../../../store/select/face'
import { getDataSources } from '../../../store/select/watchData'
import { CurrentOPRValue, LitPercent } from '../LitPercent'
import styles from './PreviewWindow.module.css'
import type { BurnIn, Preview } from './usePreview'

/** Below the face: the place of its picture, how much of it is lit, or what it would burn in. */
export function PreviewInfo({ preview }: { preview: Preview }) {
  const { screenshot, burnIn, isOnDevice } = preview
  const isAlwaysOn = useAppSelector(isAodMode)
  if (burnIn) {
    return <BurnInResult {...burnIn} />
  }
  if (screenshot) {
    return <CaptureResult file={screenshot} />
  }
  return isAlwaysOn && !isOnDevice && <Analysis {...preview} />
}

const CaptureResult = ({ file }: { file: string }) => (
  <p className={styles.plate}>
    Image is saved to
    <LinkButton className={styles.file} onClick={() => ipcInvoke(IPC_MESSAGE_OPEN_FOLDER, file).catch(console.error)}>
      {file}
    </LinkButton>
  </p>
)

const BurnInResult = ({ minValue, maxValue }: BurnIn) => (
  <p className={styles.plate}>
    On Pixel Ratio
    <span>
      Min <LitPercent value={minValue} />
    </span>
    <span>
      Max <LitPercent value={maxValue} />
    </span>
  </p>
)

/** An analysis goes through a whole day, which the face above shows meanwhile. */
function Analysis({ setBurnIn, setMoment }: Preview) {
  const store = useAppStore()
  const [place, setPlace] = useState<HTMLElement | null>(null)
  const [tick, setTick] = useState(0)
  const isStarted = useAppSelector(isOPRAnalyzingProcessing)
  const isProgressing = useOPRProgressing()
  const analysis = useOPRAnalysis({
    onProgress(second) {
      setTick(second)
      setMoment(getDataAt(getDataSources(store.getState()), second))
    },
    onResult({ type, maxOPRInfo, checkCount = 0, burnInMap: map }) {
      setMoment(undefined)
      if (type === 'onSuccess' && maxOPRInfo && map) {
        setBurnIn({ ...maxOPRInfo, checkCount, map })
      }
    },
    onCancel: () => setMoment(undefined),
  })
  const start = () => {
    store.dispatch(togglePlayState({ mode: 'pause' }))
    analysis.start()
  }
  const leave = useEffectEvent(() => {
    const state = store.getState()
    if (isOPRAnalyzingProcessing(state)) {
      setMoment(undefined)
      // The check before publishing needs no preview to go on.
      if (!getDialogVisibility('CheckOffScreenAODDialog')(state)) {
        analysis.cancel()
      }
    }
  })
  useEffect(() => () => leave(), [])
  return (
    <div ref={setPlace} className={styles.plate}>
      <CurrentOPRValue />
      <ButtonTextSmall disabled={isStarted} onClick={start}>
        Analyze
      </ButtonTextSmall>
      {isProgressing && place && (
        <ProcessingDialog
          titleText="Always-On-Display Check"
          contentsText="Analyzing..."
          cancelable
          customTick={tick}
          container={place.ownerDocument.body}
          onClose={analysis.cancel}
        />
      )}
    </div>
  )
}
