import { useEffect } from 'react'
import { Canvas } from '../../canvas/Canvas'
import { CaptureView } from '../../capture/CaptureView'
import { LightViews } from '../../capture/LightViews'
import { Shortcut } from '../../controls/Shortcut'
import { setAlignInWindow } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { setConditionalLineViewVisibility, setMultimediaViewVisibility } from '../../store/persistence'
import { loadProjectList } from '../../store/projects'
import { getIsOpening } from '../../store/select/projects'
import { ErrorBoundary } from '../ErrorBoundary'
import styles from './EditorPage.module.css'
import { Footer } from './Footer'
import { GlobalShortcut } from './GlobalShortcut'
import { HeardSave } from './HeardSave'
import { pageParts } from './parts'
import { LeftTabs, RightTabs } from './SideTabs'
import { Toolbar } from './Toolbar'

/** What an open project is worked on with. */
export function EditorPage() {
  // What is done after another project has been chosen would be lost with this one.
  const isLeft = useAppSelector(getIsOpening)
  useFirstPanels()
  return (
    <div className={styles.page} inert={isLeft}>
      <GlobalShortcut />
      {isLeft && <Shortcut shortcuts={[]} callback={() => {}} preventDefault />}
      <CaptureView />
      <LightViews />
      <Toolbar />
      {/* In the order in which they lie, which is also that of the Tab key. */}
      <PageParts places={['layers', 'frames']} />
      <LeftTabs />
      <ErrorBoundary className={styles.canvas}>
        <Canvas />
      </ErrorBoundary>
      <PageParts places={['time']} />
      <RightTabs />
      <PageParts places={['run', 'properties']} />
      <Footer />
      <HeardSave />
    </div>
  )
}

const PageParts = ({ places }: { places: readonly (typeof pageParts)[number]['place'][] }) =>
  pageParts.map(part => places.includes(part.place) && <PagePart key={part.place} {...part} />)

function PagePart({ View, isShown, place }: (typeof pageParts)[number]) {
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
