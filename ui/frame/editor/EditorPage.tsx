import { Menu, Plus } from 'lucide-react'
import { Canvas } from '../../canvas/Canvas'
import { CaptureView } from '../../capture/CaptureView'
import { addMenu, keyCommands, mainMenu } from '../../command/menus'
import { IconButton } from '../../controls/Button'
import { CustomMenu } from '../../controls/menu/CustomMenu'
import { runLine } from '../../controls/menu/menuLine'
import { Shortcut } from '../../controls/Shortcut'
import { LayerPanel } from '../../panels/layers/LayerPanel'
import { PropertiesPanel } from '../../properties/PropertiesPanel'
import { useAppStore } from '../../store/hooks'
import styles from './EditorPage.module.css'
import { Footer } from './Footer'

/** What an open project is worked on with. */
export function EditorPage() {
  return (
    <div className={styles.page}>
      <GlobalShortcut />
      <CaptureView />
      <nav className={styles.toolbar}>
        <CustomMenu
          menuInfos={mainMenu}
          button={
            <IconButton label="Menu" size="large">
              <Menu className="icon s20" />
            </IconButton>
          }
        />
        <CustomMenu
          menuInfos={addMenu}
          button={
            <IconButton label="Add Component" size="large">
              <Plus className="icon s20" />
            </IconButton>
          }
        />
      </nav>
      <LayerPanel />
      <Canvas />
      <PropertiesPanel />
      <Footer />
    </div>
  )
}

function GlobalShortcut() {
  const store = useAppStore()
  const run = (name: string) => {
    const command = keyCommands.find(({ shortcut }) => shortcut?.name === name)
    if (command) {
      runLine(command, store)
    }
  }
  return (
    <Shortcut name="globalShortcut" shortcuts={keyCommands.flatMap(({ shortcut }) => shortcut ?? [])} callback={run} />
  )
}
