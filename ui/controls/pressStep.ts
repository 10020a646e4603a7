import { type PointerEvent, useEffect, useRef } from 'react'
import { dispatchUndoableEnd, dispatchUndoableStart } from '../store/dispatchUndoable'
import { useAppDispatch } from '../store/hooks'

/**
 * Makes one undo step of all that is changed between the press of the pointer and its release, such as a slider that is
 * dragged. Give what comes back to the root of a panel. It holds for the panel's lists and popovers as well.
 */
export function usePressStep(): { onPointerDownCapture: (event: PointerEvent) => void } {
  const dispatch = useAppDispatch()
  const close = useRef<() => void>(undefined)
  useEffect(() => () => close.current?.(), [])
  return {
    onPointerDownCapture: event => {
      close.current?.()
      // The release of another button can go to the menu that it has opened.
      if (event.button !== 0) {
        return
      }
      const page = event.currentTarget.ownerDocument.defaultView
      const stop = new AbortController()
      close.current = () => {
        close.current = undefined
        stop.abort()
        dispatchUndoableEnd(dispatch)
      }
      const { signal } = stop
      // The window hears of a release wherever the pointer is by then, and first, so that nobody can keep it back.
      page?.addEventListener('pointerup', () => close.current?.(), { signal, capture: true })
      page?.addEventListener('pointercancel', () => close.current?.(), { signal, capture: true })
      page?.addEventListener('blur', () => close.current?.(), { signal })
      dispatchUndoableStart(dispatch)
    },
  }
}
