import { useEffect } from 'react'
import { TEXT_FIELD } from '../desktop/keepBrowserOut'
import { useAppStore } from '../store/hooks'
import { pressKey } from '../store/shortcuts'
import { areBracketsShifted, getKeyCode } from './keyCodes'

/** Shift, Control, Alt and Meta, which are no keys by themselves. */
const MODIFIERS = [16, 17, 18, 91]

/** Brings each key press to the one view that wants it. */
export function useKeyboardListener(): void {
  const store = useAppStore()
  useEffect(() => {
    let isShifted = false
    const readKeyboard = async () => {
      isShifted = await areBracketsShifted()
    }
    const onKeyDown = (event: KeyboardEvent) => {
      const { altKey, ctrlKey, metaKey, keyCode } = event
      // A control that has used the key cancels it.
      if (!event.defaultPrevented && !MODIFIERS.includes(keyCode) && !isWorkedBy(event)) {
        // Most keyboards need Shift for a plus.
        const shiftKey = event.shiftKey && event.key !== '+'
        const which = getKeyCode(event, isShifted)
        const isTaken = pressKey(store, { altKey, shiftKey, ctrlKey, metaKey, which, repeat: isHeld })
        const isTyped = (event.target as Element).matches(TEXT_FIELD)
        // The browser would also scroll the panel that was pressed last. After Enter, a dialog that the key has closed gives
        // the focus back, and the browser would press its new place.
        if ((isTaken && !isTyped && SCROLL_KEYS.test(event.key)) || event.key === 'Enter') {
          event.preventDefault()
        }
      }
    }
    const end = new AbortController()
    const { signal } = end
    void readKeyboard()
    // The designer can have chosen another keyboard meanwhile.
    window.addEventListener('focus', readKeyboard, { signal })
    // On the window, the browser's own keys are cancelled.
    document.addEventListener('keydown', onKeyDown, { signal })
    document.addEventListener('keydown', followKey, { signal, capture: true })
    document.addEventListener('keyup', followKey, { signal, capture: true })
    document.addEventListener('keydown', leaveToInputMethod, { signal, capture: true })
    document.addEventListener('keydown', dropHeldEnter, { signal, capture: true })
    document.addEventListener('keydown', keepInDialog, { signal, capture: true })
    document.addEventListener('focusin', keepInDialog, { signal })
    return () => end.abort()
  }, [store])
}

const SCROLL_KEYS = /^( |Arrow.*|Page.*|Home|End)$/

/** The code of every key that an input method has taken. */
const INPUT_METHOD_CODE = 229

/** An input method chooses characters with the arrow keys and Enter, which would work the list below the field too. */
function leaveToInputMethod(event: KeyboardEvent): void {
  if (event.isComposing && event.keyCode === INPUT_METHOD_CODE) {
    event.stopPropagation()
  }
}

/** The key that was released before the latest press, and whether that press belongs to a held key. */
let released = ''
let isHeld = false

/** Beside an input method, the browser also counts a quick second press as one of a held key. */
function followKey({ type, code, repeat }: KeyboardEvent): void {
  if (type === 'keyup') {
    released = code
  } else {
    isHeld = repeat && code !== released
    released = ''
  }
}

/** A held Enter would answer the question that its own press has brought, such as whether to overwrite a project. */
function dropHeldEnter(event: KeyboardEvent): void {
  if (isHeld && event.key === 'Enter') {
    event.preventDefault()
    event.stopPropagation()
  }
}

/** Milliseconds for a frame, on a busy machine. */
const FRAME_TIME = 500
let edgeReached = Number.NEGATIVE_INFINITY

/** The edge of a dialog sends the focus back at the next frame. A quick or held Tab would be out of it by then. */
function keepInDialog(event: KeyboardEvent | FocusEvent): void {
  const target = event.target as Element
  const isTab = (event as KeyboardEvent).key === 'Tab'
  const wasNowhere = isFromNowhere
  isFromNowhere = isTab && document.activeElement === document.body
  if (event.type === 'focusin' && wasNowhere && target.closest(BEHIND)) {
    const dialogs = [...document.querySelectorAll<HTMLElement>('[role="dialog"]')]
    dialogs.findLast(dialog => !dialog.closest(BEHIND))?.focus()
  }
  if (!target.matches?.('[data-base-ui-focus-guard]')) {
    return
  }
  if (event.type === 'focusin') {
    edgeReached = event.timeStamp
  } else if (isTab && event.timeStamp - edgeReached < FRAME_TIME) {
    event.preventDefault()
  }
}

/** Tab was pressed where a press with the pointer has left the focus. No edge lies between there and the page behind. */
let isFromNowhere = false
/** The page behind a dialog. */
const BEHIND = '[data-base-ui-inert][aria-hidden="true"]'

/** The keys with which the browser itself works a control that has the focus. They do nothing else. */
const OWN_KEYS: readonly { controls: string; keys: RegExp }[] = [
  { controls: 'button, a[href], select, [role="option"]', keys: /^(Enter| )$/ },
  { controls: 'input[type="checkbox"]', keys: /^ $/ },
  { controls: 'input[type="radio"]', keys: /^( |Arrow.*)$/ },
  { controls: 'input[type="range"]', keys: /^(Arrow.*|Home|End|Page.*)$/ },
]

function isWorkedBy({ target, key, altKey, ctrlKey, metaKey }: KeyboardEvent): boolean {
  const isCommand = altKey || ctrlKey || metaKey
  return !isCommand && OWN_KEYS.some(({ controls, keys }) => keys.test(key) && (target as Element).matches(controls))
}
