import type { DragEvent } from 'react'
import { carryBelow, getDropPlace, isControlHeld } from '../../controls/dropPlace'
import { useDropPlace } from '../../controls/useDropPlace'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { useAppDispatch, useAppStore } from '../../store/hooks'
import type { AppStore } from '../../store/rootReducer'
import { isSelectedItemDraggable, isSelectedItemDroppable } from '../../store/select/layers'
import { isSelectedElement } from '../../store/select/selection'
import { moveAfter, moveBefore, moveToRoot } from '../../store/watchface/layerTree'

/** Marks a drag that began in the list. Files, colours and frames are for others. */
const LAYERS = 'application/x-layers'

/** The selected layers are dragged by any of them, and go before or behind the row that they are dropped on. */
export function useLayerDrop(id: string, onDrag: (id?: string) => void) {
  const store = useAppStore()
  const handlers = useDropPlace(
    LAYERS,
    event => (isSelectedItemDroppable(store.getState(), id) ? getDropPlace(event) : undefined),
    event => {
      // The clipping shape of a mask takes what comes above it, though it shows no mark.
      if (getDropPlace(event) === 'top') {
        dispatchUndoable(store.dispatch, moveAfter({ target: id }))
      } else if (isSelectedItemDroppable(store.getState(), id)) {
        dispatchUndoable(store.dispatch, moveBefore({ target: id }))
      }
    },
  )
  return {
    ...handlers,
    onDragStart: (event: DragEvent) => {
      if (canDrag(store, id) && !isControlHeld(event)) {
        event.dataTransfer.setData(LAYERS, id)
        event.dataTransfer.effectAllowed = 'move'
        carryBelow(event)
        onDrag(id)
      } else {
        event.preventDefault()
      }
    },
    onDragEnd: () => onDrag(undefined),
  }
}

const canDrag = ({ getState }: AppStore, id: string): boolean =>
  isSelectedElement(getState(), id) && isSelectedItemDraggable(getState(), id)

/** Layers that are dropped below the last row go to the bottom of the scene. */
export function useDropBelow() {
  const dispatch = useAppDispatch()
  return useDropPlace(
    LAYERS,
    () => 'top',
    () => dispatchUndoable(dispatch, moveToRoot({ order: 'last' })),
  )
}
