import { type KeyboardEvent, useEffect, useRef, useState } from 'react'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getElementById } from '../../store/select/face'
import type { LayerRow } from '../../store/select/layerRows'
import { getSelectedIds } from '../../store/select/selection'
import { GlobalShortcutName, rebaseKeyboard } from '../../store/shortcuts'
import { updateCollapseChild } from '../../store/watchface/layerStates'
import { useReachedFocus } from '../useReachedFocus'
import { pressLayer, releaseLayer } from './pickLayer'

/**
 * Tab leads to one row, best to a picked one, and from there the arrow keys pick the others. Escape leaves the rows, and
 * the arrow keys move the layers on the canvas again.
 */
export function useRowKeys(rows: readonly LayerRow[]) {
  const store = useAppStore()
  const selected = useAppSelector(getSelectedIds)
  const [focused, setFocused] = useState<string>()
  const place = rows.findIndex(({ id }) => id === focused)
  const lastPlace = useRef(0)
  const { moveFocus, focusHandlers } = useReachedFocus('treeitem')
  const isGone = focused !== undefined && place < 0
  const next = isGone ? Math.min(lastPlace.current, rows.length - 1) : 0
  const reached = rows[place] ?? rows.find(({ id }) => selected.includes(id)) ?? rows[next]
  useEffect(() => {
    if (place >= 0) {
      lastPlace.current = place
    }
  }, [place])

  const goTo = (row: LayerRow | undefined, event: KeyboardEvent<HTMLElement>) => {
    if (row) {
      pressLayer(store, row.id, event)
      releaseLayer(store, row.id, event)
      moveFocus(() => setFocused(row.id))
    }
  }
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    // A row that was pressed has the focus until the release, and no keys.
    const row = focused && (event.target as HTMLElement).role === 'treeitem' ? reached : undefined
    if (row) {
      // The range that was picked in the timeline before has no more claim to the keys.
      store.dispatch(rebaseKeyboard(GlobalShortcutName))
    }
    if (!row || event.ctrlKey || event.metaKey || event.altKey) {
      return
    }
    const at = rows.indexOf(row)
    const { child, collapse } = getElementById(store.getState(), row.id)
    const fold = () => store.dispatch(updateCollapseChild(row.id))
    const actions: Record<string, () => void> = {
      ArrowUp: () => goTo(rows[at - 1], event),
      ArrowDown: () => goTo(rows[at + 1], event),
      Home: () => goTo(rows[0], event),
      End: () => goTo(rows.at(-1), event),
      ArrowRight: () => child && collapse && fold(),
      ArrowLeft: () =>
        child && !collapse
          ? fold()
          : goTo(
              rows.slice(0, at).findLast(({ level }) => level < row.level),
              event,
            ),
      // The layer is picked again: the search field, through which Tab leads here, lets go of it.
      Enter: () => goTo(row, event),
      ' ': () => goTo(row, event),
      Escape: () => (event.target as HTMLElement).blur(),
    }
    const act = actions[event.key]
    if (act) {
      event.preventDefault()
      act()
    }
  }
  return { reached: reached?.id, setFocused, keyHandlers: { onKeyDown, ...focusHandlers } }
}
