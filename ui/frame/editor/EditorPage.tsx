import { Canvas } from '../../canvas/Canvas'
import { CaptureView } from '../../capture/CaptureView'
import { LayerPanel } from '../../panels/layers/LayerPanel'
import { PropertiesPanel } from '../../properties/PropertiesPanel'
import styles from './EditorPage.module.css'
import { Footer } from './Footer'
import { GlobalShortcut } from './GlobalShortcut'
import { Toolbar } from './Toolbar'

/** What an open project is worked on with. */
export function EditorPage() {
  return (
    <div className={styles.page}>
      <GlobalShortcut />
      <CaptureView />
      <Toolbar />
      <LayerPanel />
      <Canvas />
      <PropertiesPanel />
      <Footer />
    </div>
  )
}
