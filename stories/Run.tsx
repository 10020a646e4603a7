import { EditorPage } from '../ui/frame/editor/EditorPage'
import { PreviewContent } from '../ui/panels/run/preview/PreviewWindow'
import { setOPRAnalysisRequest, setOPRAnalysisResult } from '../ui/store/editor/editor'
import { toggleRunViewVisibility } from '../ui/store/persistence'
import type { AppStore } from '../ui/store/rootReducer'
import { setProfile } from '../ui/store/setting'
import { setIsAodEnabled } from '../ui/store/watchface/layerStates'
import { WithFace } from './page/WithFace'

const show = (prepare: (store: AppStore) => void, view = <PreviewContent />) => (
  <WithFace face="Blue Hour" prepare={prepare}>
    {view}
  </WithFace>
)

/** Beside the canvas, with the bar below it. */
export const Panel = () => show(({ dispatch }) => dispatch(toggleRunViewVisibility()), <EditorPage />)

/** What a phone does not tell is missing. */
export const PhonePanel = () =>
  show(
    ({ dispatch }) => {
      dispatch(setProfile('mobile'))
      dispatch(toggleRunViewVisibility())
    },
    <EditorPage />,
  )

/** At 600x734, as all that follow. */
export const Window = () => show(() => {})
export const PhoneWindow = () => show(({ dispatch }) => dispatch(setProfile('mobile')))
export const AlwaysOn = () => show(({ dispatch }) => dispatch(setIsAodEnabled({ value: true })))
export const Analysis = () =>
  show(({ dispatch }) => {
    dispatch(setIsAodEnabled({ value: true }))
    dispatch(setOPRAnalysisRequest({ type: 'StartAnalysis' }))
    dispatch(setOPRAnalysisResult({ type: 'onProgress', value: 60 }))
  })
