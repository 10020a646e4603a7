import { type DragEvent, useState } from 'react'
import { getDropPlace } from '../../controls/dropPlace'
import { isCancelled, takeEverywhere } from '../../controls/ownDrag'
import styles from './rowDrag.module.css'

/** The row that is dragged, and where it would go. */
type RowDrag = { from: number; over?: { row: number; half: Half }; isMarked?: boolean }
type Half = 'top' | 'bottom'

/** The place that the row gets in the list without it. */
export function getMovedPlace(from: number, { row, half }: { row: number; half: Half }): number {
  const gap = half === 'top' ? row : row + 1
  return from < gap ? gap - 1 : gap
}

/** For a list whose order the designer changes by dragging its rows. One that is dropped beside it moves, too. */
export function useRowDrag(onMove: (from: number, to: number) => void) {
  const [drag, setDrag] = useState<RowDrag>()
  const end = (event: DragEvent) => {
    const to = !isCancelled(event) && drag?.over ? getMovedPlace(drag.from, drag.over) : undefined
    setDrag(undefined)
    if (drag && to !== undefined && to !== drag.from) {
      onMove(drag.from, to)
    }
  }
  return {
    list: {
      onDragLeave: ({ currentTarget, clientX }: DragEvent) => {
        const { left, right } = currentTarget.getBoundingClientRect()
        if (clientX <= left || clientX >= right) {
          setDrag(last => last && { ...last, isMarked: false })
        }
      },
    },
    getRow: (row: number) => ({
      className: styles.row,
      draggable: true,
      'data-dragged': drag?.from === row || undefined,
      'data-drop': drag?.isMarked && drag.over?.row === row ? drag.over.half : undefined,
      onDragStart: (event: DragEvent) => {
        event.dataTransfer.effectAllowed = 'move'
        takeEverywhere(event)
        setDrag({ from: row })
      },
      onDragOver: (event: DragEvent) => {
        if (!drag) {
          return
        }
        event.preventDefault()
        const half = getDropPlace(event)
        if (!drag.isMarked || drag.over?.row !== row || drag.over.half !== half) {
          setDrag({ ...drag, over: { row, half }, isMarked: true })
        }
      },
      onDragEnd: end,
    }),
  }
}
