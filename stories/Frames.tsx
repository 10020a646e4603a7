/*
 * Shows the frames panel beside the dialogs, for faces named after one, three and three thousand
 * frames. WithFace is told to switch the multimedia view on first, because Panel draws FramePanel
 * only while the store says that this view is visible.
 */
import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { FramePanel } from '../ui/panels/frames/FramePanel'
import { useAppSelector } from '../ui/store/hooks'
import { setMultimediaViewVisibility } from '../ui/store/persistence'
import { getMultimediaPanelVisibility } from '../ui/store/select/panels'
import { WithFace } from './page/WithFace'

const show = (face: string) => (
  <WithFace face={face} selected={[0]} prepare={({ dispatch }) => dispatch(setMultimediaViewVisibility(true))}>
    <Panel />
  </WithFace>
)

function Panel() {
  const isShown = useAppSelector(getMultimediaPanelVisibility)
  return (
    <div style={{ display: 'grid', gridTemplateColumns: 'auto 1fr', height: '100vh' }}>
      {isShown && <FramePanel />}
      <DialogWrapperGroup />
    </div>
  )
}

export const Few = () => show('3-frames')
export const Many = () => show('3000-frames')
export const Single = () => show('1-frame')
