import { BringToFront, Eye, Group, Palette, SendToBack, Trash2 } from 'lucide-react'
import { deleteCommand } from '../../command/editCommands'
import {
  applyThemeColorCommand,
  backwardButton,
  changeVisibilityCommand,
  forwardButton,
  groupCommand,
} from '../../command/layerCommands'
import { classes } from '../../controls/classes'
import { SearchField } from '../../controls/fields/SearchField'
import { CommandButton } from '../../controls/menu/CommandButton'
import { ResizeStrip } from '../../controls/ResizeStrip'
import { Tab, Tabs } from '../../controls/Tabs'
import { changeLayerViewWidth, setLayerSearchText } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { getLayerSearchText, getLayerViewWidth } from '../../store/select/editor'
import { isAodMode } from '../../store/select/face'
import { GlobalShortcutName, rebaseKeyboard } from '../../store/shortcuts'
import { variables } from '../../store/variables'
import { setIsAodEnabled } from '../../store/watchface/layerStates'
import { clearCurrentElements } from '../../store/watchface/selection'
import styles from './LayerPanel.module.css'
import { LayerTree } from './LayerTree'

/** The layers of the face as a tree, and what is done with them most. */
export function LayerPanel() {
  const dispatch = useAppDispatch()
  const width = useAppSelector(getLayerViewWidth)
  const isAod = useAppSelector(isAodMode)
  const drag = (x: number) => {
    if (x >= LAYER_MIN_WIDTH + variables.leftNaviBarWidth && x <= MAX_X) {
      dispatch(changeLayerViewWidth({ size: x - variables.leftNaviBarWidth }))
    }
  }
  return (
    <aside
      className={classes(styles.panel, isAod && styles.aod)}
      style={{ width }}
      // Before the search field takes the focus and, with it, the keys.
      onPointerDown={() => dispatch(rebaseKeyboard(GlobalShortcutName))}
    >
      <LayerTab isAod={isAod} />
      <LayerHeader />
      <LayerTree />
      <LayerFooter />
      <ResizeStrip onDrag={drag} />
    </aside>
  )
}

const LAYER_MIN_WIDTH = 280
/** How far to the right in the window the panel's edge can be dragged. */
const MAX_X = 450

function LayerTab({ isAod }: { isAod: boolean }) {
  const dispatch = useAppDispatch()
  return (
    <Tabs>
      <Tab label="NORMAL" isSelected={!isAod} onClick={() => dispatch(setIsAodEnabled({ value: false }))} />
      <Tab label="ALWAYS-ON" isSelected={isAod} onClick={() => dispatch(setIsAodEnabled({ value: true }))} />
    </Tabs>
  )
}

function LayerHeader() {
  const dispatch = useAppDispatch()
  return (
    <header className={styles.head}>
      <SearchField
        value={useAppSelector(getLayerSearchText)}
        placeHolder="Enter Name to Search"
        style={{ flex: 1 }}
        onChange={info => dispatch(setLayerSearchText({ info }))}
        onFocus={() => dispatch(clearCurrentElements())}
      />
      <CommandButton command={changeVisibilityCommand} icon={Eye} size="mini" />
      <CommandButton command={applyThemeColorCommand} icon={Palette} size="mini" />
    </header>
  )
}

const LayerFooter = () => (
  <footer className={styles.foot}>
    <CommandButton command={deleteCommand} icon={Trash2} />
    <CommandButton command={groupCommand} icon={Group} />
    <span className="spacer" />
    <CommandButton command={forwardButton} icon={BringToFront} />
    <CommandButton command={backwardButton} icon={SendToBack} />
  </footer>
)
