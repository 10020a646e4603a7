import { useEffect } from 'react'
import { useAppStore } from '../store/hooks'
import { pressKey } from '../store/shortcuts'

/** Shift, Control, Alt and Meta, which are no keys by themselves. */
const MODIFIERS = [16, 17, 18, 91]

/** Brings each key press to the one view that wants it. */
export function useKeyboardListener(): void {
  const store = useAppStore()
  useEffect(() => {
    const onKeyDown = (event: KeyboardEvent) => {
      const { altKey, shiftKey, ctrlKey, metaKey, keyCode: which } = event
      // A control that has used the key cancels it.
      if (!event.defaultPrevented && !MODIFIERS.includes(which)) {
        pressKey(store, { altKey, shiftKey, ctrlKey, metaKey, which })
      }
    }
    // Not on the window, where the browser's own keys are cancelled.
    document.addEventListener('keydown', onKeyDown)
    return () => document.removeEventListener('keydown', onKeyDown)
  }, [store])
}
