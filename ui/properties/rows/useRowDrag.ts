/*
 * Makes the rows of a list draggable and reports a move once the drag ends. One drag record
 * carries the state: the start sets the row it comes from, each hovered row sets the target, and
 * the end clears it and calls onMove. The caller spreads `list` on the container and `getRow(row)`
 * on each row, where the keys of useMoveKeys join in.
 */
import { type DragEvent, type KeyboardEvent, useState } from 'react'
import { acceptDropAnywhere, isDragCancelled } from '../../controls/dragAnywhere'
import { carryBelow, getDropPlace, getMovedPlace } from '../../controls/dropPlace'
import styles from './rowDrag.module.css'
import { useMoveKeys } from './useMoveKeys'

/** The row that is dragged, and where it would go. */
type RowDrag = { from: number; over?: { row: number; half: 'top' | 'bottom' }; isMarked?: boolean }

/** Moves the rows of a list by dragging. A row that is dropped beside the list moves, too. */
export function useRowDrag(onMove: (from: number, to: number) => void) {
  const [drag, setDrag] = useState<RowDrag>()
  const { spoken, moveByKey } = useMoveKeys(onMove)
  const end = (event: DragEvent) => {
    setDrag(undefined)
    // The target outlives leaving the list, so a drop beside it goes to the row hovered last. A
    // drag that never reached a row moves nothing.
    if (drag?.over && !isDragCancelled(event)) {
      const to = getMovedPlace(drag.from, drag.over.row, drag.over.half === 'bottom')
      if (to !== drag.from) {
        onMove(drag.from, to)
      }
    }
  }
  return {
    spoken,
    list: {
      onDragLeave: ({ currentTarget, clientX }: DragEvent) => {
        const { left, right } = currentTarget.getBoundingClientRect()
        // This event also bubbles up when the pointer passes between rows, so only leaving
        // sideways removes the mark.
        if (clientX <= left || clientX >= right) {
          setDrag(last => last && { ...last, isMarked: false })
        }
      },
    },
    getRow: (row: number) => ({
      className: styles.row,
      draggable: true,
      onKeyDown: (event: KeyboardEvent<HTMLElement>) => moveByKey(event, row),
      'data-dragged': drag?.from === row || undefined,
      'data-drop': drag?.isMarked && drag.over?.row === row ? drag.over.half : undefined,
      onDragStart: (event: DragEvent) => {
        event.dataTransfer.effectAllowed = 'move'
        acceptDropAnywhere(event)
        carryBelow(event)
        setDrag({ from: row })
      },
      onDragOver: (event: DragEvent) => {
        // A drag that began outside these rows has no record and is ignored.
        if (!drag) {
          return
        }
        const half = getDropPlace(event)
        // The event repeats while the pointer rests, so the state changes only with a new row,
        // half or mark.
        if (!drag.isMarked || drag.over?.row !== row || drag.over.half !== half) {
          setDrag({ ...drag, over: { row, half }, isMarked: true })
        }
      },
      onDragEnd: end,
    }),
  }
}
