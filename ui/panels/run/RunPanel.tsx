import { PictureInPicture2 } from 'lucide-react'
import { useOPRAnalysis } from '../../capture/LightViews'
import { ButtonTextSmall, IconButton } from '../../controls/Button'
import { FacePreview } from '../../face/FacePreview'
import { togglePlayState } from '../../store/editor/editor'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { isAodMode } from '../../store/select/face'
import { getProfileType } from '../../store/select/settings'
import { CurrentOPRValue } from './LitPercent'
import { showPreviewWindow } from './preview/showPreviewWindow'
import styles from './RunPanel.module.css'
import { ShapeList } from './ShapeList'
import { usePreviewShapes } from './usePreviewShapes'
import { WatchData } from './WatchData'

/** The face as it runs, and the data that it may meet. */
export const RunPanel = () => (
  <section className={styles.panel} aria-label="Run">
    <h2 className={styles.title}>RUN</h2>
    <div className={styles.top}>
      <div className={styles.line}>
        <div className={styles.shape}>
          <ShapeList />
        </div>
        <ShowPreviewButton />
      </div>
      <Preview />
      <LitShare />
    </div>
    <div className={styles.data}>
      <WatchData />
    </div>
  </section>
)

function ShowPreviewButton() {
  const store = useAppStore()
  const isWatch = useAppSelector(state => getProfileType(state) === 'watch')
  return (
    <IconButton label={isWatch ? 'Preview Watch Face' : 'Preview window'} onClick={() => showPreviewWindow(store)}>
      <PictureInPicture2 className="icon" />
    </IconButton>
  )
}

const PREVIEW_WIDTH = 208

const Preview = () => <FacePreview width={PREVIEW_WIDTH} {...usePreviewShapes()} hasRing isTappable />

function LitShare() {
  const store = useAppStore()
  const isAlwaysOn = useAppSelector(isAodMode)
  const { start } = useOPRAnalysis({ onResult: () => {} })
  const analyse = () => {
    store.dispatch(togglePlayState({ mode: 'pause' }))
    start()
    showPreviewWindow(store)
  }
  return (
    isAlwaysOn && (
      <>
        <CurrentOPRValue />
        <ButtonTextSmall className={styles.analyse} onClick={analyse}>
          Analyze
        </ButtonTextSmall>
      </>
    )
  )
}
