import { type KeyboardEvent, useState } from 'react'
import { flushSync } from 'react-dom'
import { isCtrl } from '../../controls/modifiers'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { getSelectedConditionalLineItem } from '../../store/select/conditionalLine'
import { findElementById, getNotSupportedConditionalLine } from '../../store/select/face'
import type { LayerRow } from '../../store/select/layerRows'
import { getSelectedIds } from '../../store/select/selection'
import { getShownFrames, getTimelineScale, getTimelineWindow } from '../../store/select/timeline'
import { showCell } from './cellScroll'
import { holdKeys, isAnythingPicked, pickByKey } from './pickCell'

/**
 * Tab leads to one cell, best to a picked one, and from there the arrow keys to all others. Space or Enter picks, with
 * Ctrl and Shift as a click does. Escape leaves the cells, and the arrow keys move the layers on the canvas again.
 */
export function useCellKeys(rows: readonly LayerRow[]) {
  const store = useAppStore()
  const picked = useAppSelector(state => getSelectedConditionalLineItem(state).pickerId)
  const [selected] = useAppSelector(getSelectedIds)
  const [focused, setFocused] = useState<{ id: string; cell: number }>()
  const hasCells = ({ id }: LayerRow) =>
    findElementById(store.getState(), id) !== undefined && !getNotSupportedConditionalLine(store.getState(), id)
  const findRow = (id: string | undefined) => rows.find(row => row.id === id && hasCells(row))
  const reached = findRow(focused?.id) ?? findRow(picked || selected) ?? rows.find(hasCells)
  const cell = reached && reached.id === focused?.id ? focused.cell : undefined

  const goTo = (row: LayerRow | undefined, next: number, view: HTMLElement) => {
    if (row) {
      // The cell of a row out of sight comes to the page only now.
      flushSync(() => setFocused({ id: row.id, cell: next }))
      showCell(view, store.getState(), next)
      view.querySelector<HTMLElement>('[role="slider"]')?.focus()
    }
  }
  const onFocus = ({ currentTarget }: { currentTarget: HTMLElement }) => {
    if (reached && cell === undefined) {
      const state = store.getState()
      const frame = getShownFrames(state).find(({ pickerId }) => pickerId === reached.id)
      goTo(reached, frame?.index ?? getTimelineWindow(state).first, currentTarget)
    }
  }
  const onBlur = () => {
    // Another window leaves the keyboard where it is.
    if (document.hasFocus()) {
      setFocused(undefined)
      if (!isAnythingPicked(store.getState())) {
        holdKeys(store, false)
      }
    }
  }
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    if (!reached || cell === undefined) {
      return
    }
    // Delete is meant for a range, even if none is picked yet.
    holdKeys(store, true)
    const { key, currentTarget } = event
    const last = getTimelineScale(store.getState()).cells - 1
    const at = rows.indexOf(reached)
    const pick = () => pickByKey(store, reached.id, cell, event)
    const actions: Record<string, () => void> = {
      ArrowLeft: () => goTo(reached, Math.max(cell - 1, 0), currentTarget),
      ArrowRight: () => goTo(reached, Math.min(cell + 1, last), currentTarget),
      ArrowUp: () => goTo(rows.slice(0, at).findLast(hasCells), cell, currentTarget),
      ArrowDown: () => goTo(rows.slice(at + 1).find(hasCells), cell, currentTarget),
      Home: () => goTo(reached, 0, currentTarget),
      End: () => goTo(reached, last, currentTarget),
      Enter: pick,
      ' ': pick,
      Escape: () => (event.target as HTMLElement).blur(),
    }
    const act = actions[key]
    if (act && !event.altKey && (act === pick || !isCtrl(event))) {
      event.preventDefault()
      act()
    }
  }
  return { reached: reached?.id, cell, handlers: { onFocus, onBlur, onKeyDown } }
}
