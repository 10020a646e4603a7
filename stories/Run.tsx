import { EditorPage } from '../ui/frame/editor/EditorPage'
import { PreviewContent } from '../ui/panels/run/preview/PreviewWindow'
import { setOPRAnalysisRequest, setOPRAnalysisResult, setRunPreviewOPRValue } from '../ui/store/editor/editor'
import { toggleRunViewVisibility } from '../ui/store/persistence'
import type { AppStore } from '../ui/store/rootReducer'
import { setProfile } from '../ui/store/setting'
import { setIsAodEnabled } from '../ui/store/watchface/layerStates'
import { WholePage } from './page/WholePage'
import { WithFace } from './page/WithFace'

const show = (prepare: (store: AppStore) => void, view = <PreviewContent />) => (
  <WithFace face="Blue Hour" prepare={prepare}>
    {view}
  </WithFace>
)

/** The run panel beside the canvas, with the bar below it. */
export const Panel = () =>
  show(
    ({ dispatch }) => dispatch(toggleRunViewVisibility()),
    <WholePage>
      <EditorPage />
    </WholePage>,
  )

/** The panel without the data that a phone lacks. */
export const PhonePanel = () =>
  show(
    ({ dispatch }) => {
      dispatch(setProfile('mobile'))
      dispatch(toggleRunViewVisibility())
    },
    <WholePage>
      <EditorPage />
    </WholePage>,
  )

/** The window of the run preview. It and all that follow are drawn at 600x734. */
export const Window = () => show(() => {})
export const PhoneWindow = () => show(({ dispatch }) => dispatch(setProfile('mobile')))
export const AlwaysOn = () =>
  show(({ dispatch }) => {
    dispatch(setIsAodEnabled({ value: true }))
    dispatch(setRunPreviewOPRValue(4.4))
  })
export const Analysis = () =>
  show(({ dispatch }) => {
    dispatch(setIsAodEnabled({ value: true }))
    dispatch(setOPRAnalysisRequest({ type: 'StartAnalysis' }))
    dispatch(setOPRAnalysisResult({ type: 'onProgress', value: 60 }))
  })
