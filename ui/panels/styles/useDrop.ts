import type { DragEvent } from 'react'
import { getDropPlace } from '../../controls/dropPlace'
import { moveStyleGroupSelectedElements } from '../../store/watchface/styleGroups'
import { useDropPlace } from '../useDropPlace'

/** Marks a drag that began in the list. */
const SETS = 'application/x-style-sets'

/** What is selected goes before or behind the row that it is dropped on. */
export function useDrop(id: string, isPicked: boolean) {
  return {
    ...useDropPlace(SETS, getDropPlace, event =>
      moveStyleGroupSelectedElements({ targetId: id, dropPosition: getDropPlace(event) }),
    ),
    onDragStart: (event: DragEvent) => {
      if (isPicked) {
        event.dataTransfer.setData(SETS, id)
      } else {
        event.preventDefault()
      }
    },
  }
}
