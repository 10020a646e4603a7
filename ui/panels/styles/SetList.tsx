import { BringToFront, type LucideIcon, Merge, SendToBack, Split } from 'lucide-react'
import { Fragment, type KeyboardEvent, type PointerEvent } from 'react'
import type { Command } from '../../command/command'
import {
  backwardSetCommand,
  divideSetCommand,
  forwardSetCommand,
  getStyleGroupSetMenu,
  mergeSetCommand,
} from '../../command/styleSetCommands'
import { IconButton } from '../../controls/Button'
import { ContextualMenu } from '../../controls/menu/ContextualMenu'
import { runLine } from '../../controls/menu/menuLine'
import { isStyleGroupInfo } from '../../model/styles/styleGroups'
import { changeContextualMenuState } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks'
import { getStyleGroupRows, getStyleGroupSelectedElements } from '../../store/select/styleGroups'
import { clearStyleGroupSelectedElement } from '../../store/watchface/styleGroupSelection'
import styles from './SetList.module.css'
import { ElementRow, EntryRow } from './SetRow'

const MENU_ID = 'styleGroupSetMenu'
/** So close to the right edge a press is meant for the scroll bar. */
const SCROLL_BAR = 10

/** The sets and the theme colours in the order in which the wearer meets them, and the elements of each set. */
export function SetList() {
  const dispatch = useAppDispatch()
  const rows = useAppSelector(getStyleGroupRows)
  const selected = new Set(useAppSelector(getStyleGroupSelectedElements).map(({ id }) => id))
  const pressGround = ({ target, currentTarget, button, clientX }: PointerEvent) => {
    if (
      target === currentTarget &&
      button === 0 &&
      clientX < currentTarget.getBoundingClientRect().right - SCROLL_BAR
    ) {
      dispatch(clearStyleGroupSelectedElement())
    }
  }
  return (
    <>
      <h3 className={styles.title}>STYLE SET</h3>
      <div
        role="tree"
        aria-label="Style sets"
        aria-multiselectable
        tabIndex={0}
        className={styles.list}
        onPointerDown={pressGround}
        onKeyDown={reachNeighbour}
        onContextMenu={event => {
          event.preventDefault()
          dispatch(changeContextualMenuState({ id: MENU_ID, x: event.pageX, y: event.pageY }))
        }}
      >
        {rows.map(entry => (
          <Fragment key={entry.id}>
            <EntryRow entry={entry} isPicked={selected.has(entry.id)} />
            {isStyleGroupInfo(entry) &&
              !entry.collapse &&
              entry.elements.map(id => <ElementRow key={id} id={id} isPicked={selected.has(id)} />)}
          </Fragment>
        ))}
      </div>
      <footer className={styles.foot}>
        <CommandButton command={mergeSetCommand} icon={Merge} />
        <CommandButton command={divideSetCommand} icon={Split} />
        <span className="spacer" />
        <CommandButton command={forwardSetCommand} icon={BringToFront} />
        <CommandButton command={backwardSetCommand} icon={SendToBack} />
      </footer>
      <ContextualMenu popupId={MENU_ID} menuInfos={getStyleGroupSetMenu} />
    </>
  )
}

function CommandButton({ command, icon: Icon }: { command: Command; icon: LucideIcon }) {
  const store = useAppStore()
  const isEnabled = useAppSelector(state => command.isEnabled?.(state) ?? true)
  return (
    <IconButton size="small" label={command.name ?? ''} disabled={!isEnabled} onClick={() => runLine(command, store)}>
      <Icon className="icon s14" />
    </IconButton>
  )
}

function reachNeighbour(event: KeyboardEvent<HTMLElement>): void {
  const step = { ArrowUp: -1, ArrowDown: 1 }[event.key]
  if (step) {
    const rows = [...event.currentTarget.querySelectorAll<HTMLElement>('[role="treeitem"]')]
    rows[rows.indexOf(event.target as HTMLElement) + step]?.focus()
    event.preventDefault()
  }
}
