import type { DragEvent } from 'react'
import { carryBelow, getDropPlace } from '../../controls/dropPlace'
import { useDropPlace } from '../../controls/useDropPlace'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { useAppDispatch } from '../../store/hooks'
import { moveStyleGroupSelectedElements } from '../../store/watchface/styleGroups'

/** Marks a drag that began in the list. */
const SETS = 'application/x-style-sets'

/** The selected rows go before or behind the row that they are dropped on. */
export function useSetDrop(id: string, isPicked: boolean) {
  const dispatch = useAppDispatch()
  return {
    ...useDropPlace(SETS, getDropPlace, event =>
      dispatchUndoable(dispatch, moveStyleGroupSelectedElements({ targetId: id, dropPosition: getDropPlace(event) })),
    ),
    onDragStart: (event: DragEvent) => {
      if (isPicked) {
        event.dataTransfer.setData(SETS, id)
        carryBelow(event)
      } else {
        event.preventDefault()
      }
    },
  }
}
