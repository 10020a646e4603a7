import { type KeyboardEvent, useState } from 'react'
import { flushSync } from 'react-dom'

/**
 * Moves the rows of a list that can also be dragged: Alt with an arrow key does it from within a row, and `spoken` tells
 * where that has brought it.
 * @param first the rows before it stay in their places
 */
export function useMoveKeys(onMove: (from: number, to: number) => void, first = 0) {
  const [spoken, setSpoken] = useState('')
  const moveByKey = (event: KeyboardEvent<HTMLElement>, from: number) => {
    const step = event.altKey && STEPS[event.key]
    const rows = event.currentTarget.parentElement?.children
    const place = getControls(event.currentTarget).indexOf(event.target as HTMLElement)
    // A menu of the row is none of its controls.
    if (!step || !rows || place < 0) {
      return
    }
    event.preventDefault()
    const to = from + step
    if (from >= first && to >= first && to < rows.length) {
      flushSync(() => {
        onMove(from, to)
        setSpoken(`${to + 1} of ${rows.length}`)
      })
      // The focus goes along with the row.
      getControls(rows[to])[place]?.focus()
    }
  }
  return { spoken, moveByKey }
}

const STEPS: Readonly<Record<string, number>> = { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 }
const getControls = (row: Element | undefined) => [...(row?.querySelectorAll<HTMLElement>('button, input') ?? [])]
