import pond from '../resources/sample/image/background_pond.png?url'
import {
  IPC_MESSAGE_CHECK_VALID_WORKSPACE,
  IPC_MESSAGE_COPY_FILE,
  IPC_MESSAGE_OPEN_GENERAL_DIALOG,
} from '../share/constant/ipcMessages'
import { provideHost } from '../ui/desktop/hostMessages'
import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { PropertiesPanel } from '../ui/properties/PropertiesPanel'
import { setWorkspacePath } from '../ui/store/preferences'
import { WithFace } from './page/WithFace'

/** Each image that is chosen is the same one; pictures alone count as images. */
provideHost({
  [IPC_MESSAGE_CHECK_VALID_WORKSPACE]: () => true,
  [IPC_MESSAGE_OPEN_GENERAL_DIALOG]: () => ['/pictures/pulse.png'],
  [IPC_MESSAGE_COPY_FILE]: () => pond,
  'util:are-files-of-kind': (_kind, paths) => paths.map(path => path.endsWith('.png')),
  'desktop:path': key => `/pictures/${key}.png`,
})

/** The panel alone. "?face=Koi Pond&selected=2,5#Properties/Panel" shows it for other layers, "&selected=" for none. */
export const Panel = () => (
  <WithFace
    face="rectangles"
    selected={[0]}
    prepare={({ dispatch }) => dispatch(setWorkspacePath({ workspacePath: '/home' }))}
  >
    <div style={{ display: 'grid', width: 'var(--properties-width)', height: '100vh', marginLeft: 'auto' }}>
      <PropertiesPanel />
      <DialogWrapperGroup />
    </div>
  </WithFace>
)
