import { type KeyboardEvent, useEffect, useRef } from 'react'
import { RedoShortcut, UndoShortcut } from '../../store/shortcutRecords'
import { isCtrl } from '../modifiers'

/** Undo and Redo end with what was typed here. The browser would go on in the field that was typed in before. */
export function useOwnUndo(text: string) {
  const start = useRef(text)
  const wasEdited = useRef(false)
  useEffect(() => {
    wasEdited.current ||= text !== start.current
  }, [text])
  return {
    /** The field is entered, or has a text that nobody typed. */
    begin(from = text) {
      start.current = from
      wasEdited.current = false
    },
    onKeyDown(event: KeyboardEvent) {
      const isLast = event.keyCode === UndoShortcut.keyCode && text === start.current
      const isFirst = event.keyCode === RedoShortcut.keyCode && !wasEdited.current
      if (isCtrl(event) && (isLast || isFirst)) {
        event.preventDefault()
      }
    },
  }
}
