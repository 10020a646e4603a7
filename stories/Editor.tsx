import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { ErrorBoundary } from '../ui/frame/ErrorBoundary'
import { EditorPage } from '../ui/frame/editor/EditorPage'
import { useAppSelector } from '../ui/store/hooks'
import { setHorizontalGuidelines, setVerticalGuidelines } from '../ui/store/persistence'
import {
  toggleEnableSnapVisibility,
  toggleRulerGuidelinesVisibility,
  toggleRulerVisibility,
} from '../ui/store/preferences'
import type { AppStore } from '../ui/store/rootReducer'
import { getAllElements } from '../ui/store/select/face'
import { WholePage } from './page/WholePage'
import { WithFace } from './page/WithFace'

export const WithRectangles = () => (
  <WithFace face="rectangles" selected={[0]}>
    <Page />
  </WithFace>
)
export const Empty = () => (
  <WithFace>
    <Page />
  </WithFace>
)
/** Layers of every kind, whose edges catch on each other and on guides, to try all gestures of the pointer. */
export const Gestures = () => (
  <WithFace face="kinds" selected={[14]} prepare={showAids}>
    <Page />
  </WithFace>
)

/** A panel below the page that fails while there is a second layer. */
export const Failure = () => (
  <WithFace selected={[]}>
    <Page />
    <ErrorBoundary>
      <Fragile />
    </ErrorBoundary>
  </WithFace>
)

function Fragile() {
  const { length } = useAppSelector(getAllElements)
  if (length > 1) {
    throw new Error('There is a second layer')
  }
  return <p>{length} layers</p>
}

const Page = () => (
  <>
    <DialogWrapperGroup />
    <WholePage>
      <EditorPage />
    </WholePage>
  </>
)

function showAids({ dispatch }: AppStore): void {
  dispatch(toggleRulerVisibility())
  dispatch(toggleRulerGuidelinesVisibility())
  dispatch(toggleEnableSnapVisibility())
  dispatch(setHorizontalGuidelines({ guidelines: [225] }))
  dispatch(setVerticalGuidelines({ guidelines: [60, 225] }))
}
