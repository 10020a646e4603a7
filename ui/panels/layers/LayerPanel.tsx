/*
 * Lays out the layer panel: tabs, search and commands on top, the tree in the middle, more
 * commands at the foot, and the timeline as a second column when it is switched on. Widths, mode
 * and search text live in the store, so the parts read and change them there and pass little to
 * each other. The one local state is the panel's own element, which the timeline needs.
 */
import { BringToFront, Eye, Group, Palette, SendToBack, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { dropFiles } from '../../command/droppedFiles'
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
import { useFileDrop } from '../../controls/useDropPlace'
import { changeLayerViewWidth, setLayerSearchText } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks'
import { getConditionalLineViewWidth, getLayerSearchText, getLayerViewWidth } from '../../store/select/editor'
import { isAodMode } from '../../store/select/face'
import { getConditionalLineViewVisibility } from '../../store/select/panels'
import { GlobalShortcutName, rebaseKeyboard } from '../../store/shortcuts'
import { setIsAodEnabled } from '../../store/watchface/layerStates'
import { clearCurrentElements } from '../../store/watchface/selection'
import { Timeline } from '../timeline/Timeline'
import styles from './LayerPanel.module.css'
import { LayerTree } from './LayerTree'

/** The layers of the face as a tree, with their most used commands, and beside them the times when each shows. */
export function LayerPanel() {
  const store = useAppStore()
  const { dispatch } = store
  // The timeline writes to the panel from the start, so that has to be there first.
  const [panel, setPanel] = useState<HTMLElement | null>(null)
  // Kept in the store, this width sets the first grid column and is handed to the tree as well, so
  // the two agree.
  const width = useAppSelector(getLayerViewWidth)
  const isAod = useAppSelector(isAodMode)
  const hasTimeline = useAppSelector(getConditionalLineViewVisibility)
  const timelineWidth = useAppSelector(getConditionalLineViewWidth)
  // A size out of range is dropped, not cut to the limit: with 400 pixels, a drag to 420 leaves
  // 400.
  const drag = (size: number) => {
    if (size >= MIN_WIDTH && size <= MAX_WIDTH) {
      dispatch(changeLayerViewWidth({ size }))
    }
  }
  // The layers take the keys before the search field takes the focus.
  const takeKeys = () => dispatch(rebaseKeyboard(GlobalShortcutName))
  // The first render has no element yet, so the timeline joins in the one that setPanel causes.
  // Its grid column is there from the start. Top, tree and foot take the keys on a press, while
  // the resize strip and the timeline are given no such handler.
  return (
    <aside
      ref={setPanel}
      aria-label="Layer"
      className={classes(styles.panel, isAod && styles.aod)}
      style={{ gridTemplateColumns: hasTimeline ? `${width}px ${timelineWidth}px` : `${width}px` }}
      {...useFileDrop(files => void dropFiles(store, files))}
    >
      <div className={styles.top} onPointerDown={takeKeys}>
        <LayerTab isAod={isAod} />
        <LayerHeader />
      </div>
      <LayerTree width={width} hasTimeline={hasTimeline} onPointerDown={takeKeys} />
      <LayerFooter onPointerDown={takeKeys} />
      <div className={styles.edge}>
        <ResizeStrip onDrag={drag} />
      </div>
      {hasTimeline && panel && <Timeline panel={panel} />}
    </aside>
  )
}

/**
 * Declared below the component, yet set in time, because the drag handler reads them only when it
 * is called.
 */
const MIN_WIDTH = 280
const MAX_WIDTH = 416

/**
 * The tabs hold no state of their own: a click changes the mode in the store, and the selected tab
 * follows from there.
 */
function LayerTab({ isAod }: { isAod: boolean }) {
  const dispatch = useAppDispatch()
  return (
    <Tabs>
      <Tab label="NORMAL" isSelected={!isAod} onClick={() => dispatch(setIsAodEnabled({ value: false }))} />
      <Tab label="ALWAYS-ON" isSelected={isAod} onClick={() => dispatch(setIsAodEnabled({ value: true }))} />
    </Tabs>
  )
}

/**
 * Focusing the search field clears the selection of elements, even before anything is typed.
 */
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

/**
 * The spacer stands between the commands that delete and group and those that change the stacking
 * order.
 */
const LayerFooter = ({ onPointerDown }: { onPointerDown: () => void }) => (
  <footer className={styles.foot} onPointerDown={onPointerDown}>
    <CommandButton command={deleteCommand} icon={Trash2} />
    <CommandButton command={groupCommand} icon={Group} />
    <span className="spacer" />
    <CommandButton command={forwardButton} icon={BringToFront} />
    <CommandButton command={backwardButton} icon={SendToBack} />
  </footer>
)
