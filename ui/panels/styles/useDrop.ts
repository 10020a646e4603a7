import { type DragEvent, useState } from 'react'
import { getDropPlace } from '../../controls/dropPlace'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { useAppDispatch } from '../../store/hooks'
import { moveStyleGroupSelectedElements } from '../../store/watchface/styleGroups'

/** What is selected goes before or behind the row that it is dropped on. */
export function useDrop(id: string, isPicked: boolean) {
  const dispatch = useAppDispatch()
  const [place, setPlace] = useState<'top' | 'bottom'>()
  return {
    'data-drop': place,
    onDragStart: (event: DragEvent) => {
      if (!isPicked) {
        event.preventDefault()
      }
    },
    onDragOver: (event: DragEvent) => {
      event.preventDefault()
      setPlace(getDropPlace(event))
    },
    onDragLeave: () => setPlace(undefined),
    onDrop: (event: DragEvent) => {
      event.preventDefault()
      setPlace(undefined)
      dispatchUndoable(dispatch, moveStyleGroupSelectedElements({ targetId: id, dropPosition: getDropPlace(event) }))
    },
  }
}
