import { dispatchUndoableEnd, dispatchUndoableStart } from '../../store/dispatchUndoable'
import { beginEditing } from '../../store/finishEditing'
import type { AppStore } from '../../store/rootReducer'

/** What the pointer does between its press and its release. */
export type Gesture = {
  /** The pointer's way since the press, in pixels of the screen. */
  move: (dx: number, dy: number, event: PointerEvent) => void
  end?: () => void
}

/**
 * Makes one undo step of a gesture. It ends once, whichever comes first: the release anywhere, a cancelled pointer, a
 * node that is gone, or a command.
 */
export function runGesture(store: AppStore, press: PointerEvent, node: Element, gesture: Gesture): void {
  const onMove = (event: Event) => {
    const pointer = event as PointerEvent
    gesture.move(pointer.clientX - press.clientX, pointer.clientY - press.clientY, pointer)
  }
  const finish = () => {
    stopEditing()
    node.removeEventListener('pointermove', onMove)
    node.removeEventListener('lostpointercapture', finish)
    if (node.hasPointerCapture(press.pointerId)) {
      node.releasePointerCapture(press.pointerId)
    }
    try {
      gesture.end?.()
    } finally {
      dispatchUndoableEnd(store.dispatch)
    }
  }
  // The selection may change within a gesture, as it does under a rubber band.
  const stopEditing = beginEditing({ reasons: ['command'], finish })
  dispatchUndoableStart(store.dispatch)
  node.setPointerCapture(press.pointerId)
  node.addEventListener('pointermove', onMove)
  node.addEventListener('lostpointercapture', finish)
}
