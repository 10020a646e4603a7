import { type KeyboardEvent, useEffect, useRef } from 'react'
import { RedoShortcut, UndoShortcut } from '../../store/shortcutRecords'
import { isCtrl } from '../modifiers'

/** The change that a key makes to the text of a field. Browsers also redo by Shift with the key that undoes. */
export function getHistoryKey(event: KeyboardEvent): 'undo' | 'redo' | undefined {
  if (isCtrl(event) && event.keyCode === UndoShortcut.keyCode) {
    return event.shiftKey ? 'redo' : 'undo'
  }
  return isCtrl(event) && event.keyCode === RedoShortcut.keyCode ? 'redo' : undefined
}

/** Undo and Redo end with what was typed here. The browser would go on in the field that was typed in before. */
export function useOwnUndo(text: string) {
  const start = useRef(text)
  const wasEdited = useRef(false)
  useEffect(() => {
    wasEdited.current ||= text !== start.current
  }, [text])
  return {
    /** Called when the field is entered, or has a text that nobody typed. */
    begin(from = text) {
      start.current = from
      wasEdited.current = false
    },
    onKeyDown(event: KeyboardEvent) {
      const key = getHistoryKey(event)
      if ((key === 'undo' && text === start.current) || (key === 'redo' && !wasEdited.current)) {
        event.preventDefault()
      }
    },
  }
}
