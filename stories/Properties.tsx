import { DialogWrapperGroup } from '../ui/frame/dialogViews'
import { useKeyboardListener } from '../ui/frame/useKeyboardListener'
import { PropertiesPanel } from '../ui/properties/PropertiesPanel'
import { WithFace } from './page/WithFace'

/** The panel alone. "?face=Koi Pond&selected=2,5#Properties/Panel" shows it for other layers, "&selected=" for none. */
export const Panel = () => (
  <WithFace face="rectangles" selected={[0]}>
    <Page />
  </WithFace>
)

function Page() {
  useKeyboardListener()
  return (
    <div style={{ display: 'grid', width: 'var(--properties-width)', height: '100vh', marginLeft: 'auto' }}>
      <PropertiesPanel />
      <DialogWrapperGroup />
    </div>
  )
}
