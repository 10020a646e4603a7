/*
 * Reorders the styles of one element by drag or by key and tells each cell what to draw meanwhile.
 * A drag start notes the origin, each drag over a cell updates the target and the mark, and the
 * drag end dispatches a single undoable change. The keys end in the same changeOrder. Cell 0 never
 * takes a mark, which keeps drops off the own style.
 */
import { type DragEvent, type KeyboardEvent, useRef, useState } from 'react'
import { acceptDropAnywhere, isDragCancelled } from '../../controls/dragAnywhere'
import { getMovedPlace, hasDragLeft } from '../../controls/dropPlace'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { useAppDispatch } from '../../store/hooks'
import { changeStyleOrder } from '../../store/watchface/styleChoices'
import { useMoveKeys } from '../rows/useMoveKeys'

/** Marks a drag that began in the grid. Files are for others. */
const STYLE = 'application/x-style'

/** A dragged style goes to the last mark that was shown, also when it is let go elsewhere. */
export function useStyleDrag(id: string) {
  const dispatch = useAppDispatch()
  // A ref rather than state, so that each drag event reads what the one before it wrote without
  // waiting for a render.
  const move = useRef<{ from: number; to: number }>(undefined)
  const [dragged, setDragged] = useState<number>()
  const [mark, setMark] = useState<{ index: number; side: 'before' | 'after' }>()
  const changeOrder = (from: number, to: number) => dispatchUndoable(dispatch, changeStyleOrder({ id, from, to }))
  const { spoken, moveByKey } = useMoveKeys(changeOrder, 1)
  const getCellHandlers = (index: number) => ({
    isDragged: dragged === index,
    mark: mark?.index === index ? mark.side : undefined,
    onKeyDown: (event: KeyboardEvent<HTMLElement>) => moveByKey(event, index),
    onDragStart: (event: DragEvent) => {
      // The data can stay empty, because the drag over asks only for the type; browsers let a page
      // see the types during a drag, but not the data.
      event.dataTransfer.setData(STYLE, '')
      event.dataTransfer.effectAllowed = 'move'
      acceptDropAnywhere(event)
      // Both places start equal, so a drag that reaches no other cell ends without a change and
      // without an undo step.
      move.current = { from: index, to: index }
      setDragged(index)
    },
    onDragOver: (event: DragEvent) => {
      if (move.current && index > 0 && event.dataTransfer.types.includes(STYLE)) {
        const side = isInLeftHalf(event) ? 'before' : 'after'
        setMark({ index, side })
        move.current.to = getMovedPlace(move.current.from, index, side === 'after')
      }
    },
    onDragEnd: (event: DragEvent) => {
      // With no drag under way both fall back to 0, which the next check takes for no move.
      const { from, to } = move.current ?? { from: 0, to: 0 }
      if (from !== to && !isDragCancelled(event)) {
        changeOrder(from, to)
      }
      // Also done after a cancelled drag, so nothing of it reaches the next one.
      move.current = undefined
      setDragged(undefined)
      setMark(undefined)
    },
  })
  /** Called for the whole grid: the mark stands between two cells. */
  const onDragLeave = (event: DragEvent) => {
    if (hasDragLeft(event)) {
      setMark(undefined)
    }
  }
  return { spoken, getCellHandlers, onDragLeave }
}

function isInLeftHalf({ clientX, currentTarget }: DragEvent): boolean {
  const { left, right } = currentTarget.getBoundingClientRect()
  // For a cell from 100 to 200, clientX 149 gives 49 < 51, the left half. At 150 both distances
  // are 50, so the exact middle counts as right.
  return clientX - left < right - clientX
}
