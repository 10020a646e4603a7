/*
 * Flattens the entries of the store into one list of rows and draws the part in sight. Rows handle
 * their own presses and picks, while this list takes what concerns all of them: a press on the
 * empty ground clears the selection, the arrow keys move the focus, and a right click opens the
 * menu. The selection is read here once and passed down to each row as isPicked.
 */
import { useVirtualizer } from '@tanstack/react-virtual'
import { type KeyboardEvent, type MouseEvent, type PointerEvent, useMemo, useRef } from 'react'
import type { StyleGroupEntry } from '../../../share/types/styleGroup'
import { getStyleGroupSetMenu } from '../../command/styleSetCommands'
import { ContextualMenu } from '../../controls/menu/ContextualMenu'
import { isMainPress } from '../../controls/modifiers'
import { isStyleGroupInfo } from '../../model/styles/styleGroups'
import { changeContextualMenuState } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { getStyleGroupRows, getStyleGroupSelectedElements } from '../../store/select/styleGroups'
import { clearStyleGroupSelectedElement } from '../../store/watchface/styleGroupSelection'
import { isWithin } from './pickRow'
import styles from './SetList.module.css'
import { ElementRow, EntryRow } from './SetRow'

const MENU_ID = 'styleGroupSetMenu'
/** The pixels of --row. */
const ROW_HEIGHT = 32
/** Pixels from the right edge, within which a press is meant for the scroll bar. */
const SCROLL_BAR = 10

/**
 * The sets and the theme colours in the order in which the wearer meets them, and the elements of each set. Only the
 * rows in sight and a few around them are drawn.
 */
export function SetList() {
  const dispatch = useAppDispatch()
  const list = useRef<HTMLDivElement>(null)
  const entries = useAppSelector(getStyleGroupRows)
  const rows = useMemo(() => entries.flatMap(listRows), [entries])
  const selected = new Set(useAppSelector(getStyleGroupSelectedElements).map(({ id }) => id))
  // Until the list has been measured it counts as 20 rows high, so that the first render already
  // has rows to draw.
  const virtual = useVirtualizer({
    count: rows.length,
    getScrollElement: () => list.current,
    // Rows are not measured, so the scroll height and every position rest on this number: 100 rows
    // make 3200 pixels. It has to change together with the style sheet.
    estimateSize: () => ROW_HEIGHT,
    initialRect: { width: 0, height: 20 * ROW_HEIGHT },
    overscan: 8,
  })
  // The drawn rows follow each other in normal flow, below a padding that stands for those left
  // out above. If the first one drawn has index 10, the padding is 320 pixels.
  const drawn = virtual.getVirtualItems()
  const pressGround = (event: PointerEvent) => {
    const { target, currentTarget, clientX } = event
    const isOnScrollBar = clientX >= currentTarget.getBoundingClientRect().right - SCROLL_BAR
    // A press on a row bubbles up to here with another target, and is left to that row.
    if (target === currentTarget && isMainPress(event) && !isOnScrollBar) {
      dispatch(clearStyleGroupSelectedElement())
    }
  }
  const openMenu = (event: MouseEvent) => {
    // The browser's own menu is held back even where the menu of the sets does not open.
    event.preventDefault()
    if (isWithin(event)) {
      dispatch(changeContextualMenuState({ id: MENU_ID, x: event.pageX, y: event.pageY }))
    }
  }
  return (
    <>
      <h3 className={styles.title}>STYLE SET</h3>
      <div
        ref={list}
        role="tree"
        aria-label="Style sets"
        aria-multiselectable
        tabIndex={0}
        className={styles.list}
        onPointerDown={pressGround}
        onKeyDown={reachNeighbour}
        onContextMenu={openMenu}
      >
        <div style={{ height: virtual.getTotalSize(), paddingTop: drawn[0]?.start }}>
          {drawn.map(({ index }) => {
            // The index stays below the count given to the virtualizer, which is the length of
            // rows, hence the cast.
            const { id, entry } = rows[index] as ListRow
            const isPicked = selected.has(id)
            return entry ? (
              <EntryRow key={id} entry={entry} isPicked={isPicked} />
            ) : (
              <ElementRow key={id} id={id} isPicked={isPicked} />
            )
          })}
        </div>
      </div>
      <ContextualMenu popupId={MENU_ID} menuInfos={getStyleGroupSetMenu} />
    </>
  )
}

/** A row without an entry is that of an element. */
type ListRow = { id: string; entry?: StyleGroupEntry }

/**
 * An open set with two elements gives three rows, a collapsed one gives one. Theme colours give
 * one too.
 */
const listRows = (entry: StyleGroupEntry): ListRow[] => [
  { id: entry.id, entry },
  ...(isStyleGroupInfo(entry) && !entry.collapse ? entry.elements : []).map(id => ({ id })),
]

/**
 * Moves the focus but not the selection. Rows are searched for in the page, so only drawn ones can
 * be reached, and the extra rows around the visible part supply the neighbour. Arrow keys in a
 * text input are left to the input.
 */
function reachNeighbour(event: KeyboardEvent<HTMLElement>): void {
  const step = { ArrowUp: -1, ArrowDown: 1 }[event.key]
  if (step && isWithin(event) && !(event.target instanceof HTMLInputElement)) {
    const rows = [...event.currentTarget.querySelectorAll<HTMLElement>('[role="treeitem"]')]
    // With the focus on the list itself indexOf gives -1, so arrow down reaches row 0, while arrow
    // up looks for -2 and finds nothing. Past either end the focus stays too.
    rows[rows.indexOf(event.target as HTMLElement) + step]?.focus()
    // Also at the ends, or the arrow key would scroll the list.
    event.preventDefault()
  }
}
