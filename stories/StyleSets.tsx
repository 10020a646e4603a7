import { openStyleSetEditor } from '../ui/command/styleSetCommands'
import { ButtonMediumSecondary } from '../ui/controls/Button'
import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { useAppStore } from '../ui/store/hooks'
import { WithFace } from './page/WithFace'

/** The address can name another face, such as "?face=30-sets". */
export const Editor = () => (
  <WithFace face="styles" prepare={openStyleSetEditor}>
    <DialogWrapperGroup />
  </WithFace>
)
export const Empty = () => (
  <WithFace prepare={openStyleSetEditor}>
    <DialogWrapperGroup />
  </WithFace>
)

/** The editor still closed: measurements open it by a press. */
export const Closed = () => (
  <WithFace face="30-sets">
    <ClosedPage />
  </WithFace>
)
function ClosedPage() {
  const store = useAppStore()
  return (
    <>
      <ButtonMediumSecondary onClick={() => openStyleSetEditor(store)}>Open</ButtonMediumSecondary>
      <DialogWrapperGroup />
    </>
  )
}
