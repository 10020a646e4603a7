import { type ComponentType, useEffect } from 'react'
import { Canvas } from '../../canvas/Canvas'
import { CaptureView } from '../../capture/CaptureView'
import { LightViews } from '../../capture/LightViews'
import { Shortcut } from '../../controls/Shortcut'
import { FramePanel } from '../../panels/frames/FramePanel'
import { LayerPanel } from '../../panels/layers/LayerPanel'
import { RunPanel } from '../../panels/run/RunPanel'
import { TimeBar } from '../../panels/run/TimeBar'
import { PropertiesPanel } from '../../properties/PropertiesPanel'
import { setAlignInWindow } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { setConditionalLineViewVisibility, setMultimediaViewVisibility } from '../../store/persistence'
import { loadProjectList } from '../../store/projects'
import type { RootState } from '../../store/rootReducer'
import {
  getLayerViewVisibility,
  getMultimediaPanelVisibility,
  getPropertyViewVisibility,
  getRunViewVisibility,
} from '../../store/select/panels'
import { getIsOpening } from '../../store/select/projects'
import { ErrorBoundary } from '../ErrorBoundary'
import styles from './EditorPage.module.css'
import { Footer } from './Footer'
import { GlobalShortcut } from './GlobalShortcut'
import { LeftTabs, RightTabs } from './SideTabs'
import { Toolbar } from './Toolbar'

/** The panels and the canvas for an open project. */
export function EditorPage() {
  // An edit that is made after another project has been chosen would be lost with this one.
  const isLeft = useAppSelector(getIsOpening)
  useFirstPanels()
  return (
    <div className={styles.page} inert={isLeft}>
      <GlobalShortcut />
      {isLeft && <Shortcut shortcuts={[]} callback={() => {}} preventDefault />}
      <CaptureView />
      <LightViews />
      <Toolbar />
      {/* The order of the parts is also that of the Tab key. */}
      <PagePart place="layers" View={LayerPanel} isShown={getLayerViewVisibility} />
      <PagePart place="frames" View={FramePanel} isShown={getMultimediaPanelVisibility} />
      <LeftTabs />
      <ErrorBoundary className={styles.canvas}>
        <Canvas />
      </ErrorBoundary>
      <PagePart place="time" View={TimeBar} />
      <RightTabs />
      <PagePart place="run" View={RunPanel} isShown={getRunViewVisibility} />
      <PagePart place="properties" View={PropertiesPanel} isShown={getPropertyViewVisibility} />
      <Footer />
    </div>
  )
}

type PagePartProps = {
  /** The place in the grid. */
  place: 'layers' | 'frames' | 'time' | 'run' | 'properties'
  View: ComponentType
  /** Always, when absent. */
  isShown?: (state: RootState) => boolean
}

function PagePart({ place, View, isShown }: PagePartProps) {
  const isThere = useAppSelector(state => isShown?.(state) ?? true)
  return (
    isThere && (
      <div className={styles[place]}>
        <ErrorBoundary>
          <View />
        </ErrorBoundary>
      </div>
    )
  )
}

/** The timeline and the frames of a sequence always begin closed; the other panels are as the designer left them. */
function useFirstPanels(): void {
  const dispatch = useAppDispatch()
  useEffect(() => {
    dispatch(setConditionalLineViewVisibility(false))
    dispatch(setAlignInWindow(true))
    dispatch(setMultimediaViewVisibility(false))
    dispatch(loadProjectList())
    return () => void dispatch(setMultimediaViewVisibility(false))
  }, [dispatch])
}
