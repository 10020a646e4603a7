import {
  type ChangeEvent,
  type DragEvent,
  type FocusEvent,
  type KeyboardEvent,
  type MouseEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'
import { beginEditing } from '../../store/finishEditing'
import { getHistoryKey } from './useOwnUndo'

type Typing = {
  /** The text to edit, without unit or "Mixed". */
  text: string
  /** The first letter joins the text. Else it takes the place of all that is there. */
  keepsText?: boolean
  /** Gets what was typed, once it is meant: when the field is left, or when something else is done. */
  onCommit: (typed: string) => void
  /** Called before a text that is meant is handed on; a dropped one never is. */
  onLeave?: (text: string, isDropped: boolean) => void
  /** The field has been left. */
  onLeft?: (text: string) => void
  /** Called after Enter, when the field has been left. With `false` for an answer it has the focus again. */
  onEnter?: (text: string) => unknown
}

/** The part that all fields share: a text, while it is typed. */
export function useTyping({ text, keepsText = false, onCommit, onLeave, onLeft, onEnter }: Typing) {
  const input = useRef<HTMLInputElement>(null)
  const [isEdited, setIsEdited] = useState(false)
  const { typed, type, commit, clear, readLatest, canUseKey } = useTypedText(input, text, onCommit)
  const isDropped = useRef(false)
  /** The designer is in another window. */
  const isAway = useRef(false)
  /** Gives the focus up, and keeps or drops what was typed. */
  const leave = (drops = false) => {
    isDropped.current = drops
    input.current?.blur()
    isDropped.current = false
  }

  const onFocus = () => {
    setIsEdited(true)
    if (keepsText || isAway.current) {
      // The typing goes on where it was. With all of the text selected, the next letter would take its place.
      isAway.current = false
      return
    }
    // The text that is edited has yet to take the place of the shown one. Where the focus has been sent on meanwhile, as an
    // open dialog does, a selection would take it back.
    queueMicrotask(() => input.current?.matches(':focus') && input.current.select())
  }
  const end = () => {
    const last = readLatest()
    onLeave?.(last, isDropped.current)
    if (isDropped.current) {
      type(undefined)
    } else {
      commit()
    }
    setIsEdited(false)
    onLeft?.(last)
  }
  const onBlur = ({ currentTarget }: FocusEvent) => {
    const page = currentTarget.ownerDocument
    if (page.activeElement !== currentTarget) {
      end()
      return
    }
    // Only the window has lost the focus, and gives it back to the field. What is half typed can't be meant yet.
    isAway.current = true
    const onReturn = () => {
      // A dialog may have taken the focus meanwhile, of which the browser tells nobody.
      if (page.activeElement !== currentTarget && currentTarget.isConnected) {
        isAway.current = false
        end()
      }
    }
    page.defaultView?.addEventListener('focus', onReturn, { once: true })
  }
  const leaveForOthers = useEffectEvent(() => leave())
  useEffect(() => {
    if (isEdited) {
      return beginEditing({ reasons: ['selection'], finish: () => leaveForOthers() })
    }
  }, [isEdited])
  const onKeyDown = (event: KeyboardEvent) => {
    const key = getHistoryKey(event)
    if (key && !canUseKey(key)) {
      // The browser would go on with what was typed before, also in other fields, whose old texts would count as new.
      leave()
    }
    // An Enter can also end a syllable.
    if ((event.key === 'Enter' || event.key === 'Escape') && !event.nativeEvent.isComposing) {
      // The key is used up: the dialog around the field stays.
      event.preventDefault()
      const last = readLatest()
      leave(event.key === 'Escape')
      if (event.key === 'Enter' && onEnter?.(last) === false) {
        input.current?.focus()
      }
    }
  }
  // The browser would put the caret where the pointer is, and undo the selection.
  const onMouseDown = (event: MouseEvent<HTMLInputElement>) => {
    if (!isEdited) {
      event.preventDefault()
      event.currentTarget.focus()
    }
  }
  return {
    isEdited,
    /** The text in the field while it is edited. */
    text: typed ?? text,
    type,
    read: (event: ChangeEvent<HTMLInputElement>) => type(event.currentTarget.value),
    clear,
    commit,
    leave,
    inputProps: { ref: input, ...PLAIN_INPUT, onMouseDown, onFocus, onBlur, onKeyDown },
  }
}

/** The typed text, until it is meant or dropped. */
function useTypedText(input: RefObject<HTMLInputElement | null>, text: string, onCommit: (typed: string) => void) {
  /** Undefined until something is typed. */
  const [typed, setTyped] = useState<string>()
  // The field can be left before it is drawn again.
  const latest = useRef<string>(undefined)
  /** The text before it was edited. An owner may store each letter, so `text` itself does not tell. */
  const start = useRef(text)
  const type = (next: string | undefined) => {
    start.current = latest.current === undefined ? text : start.current
    latest.current = next
    setTyped(next)
  }
  const commit = () => {
    const meant = latest.current
    type(undefined)
    if (meant !== undefined && meant !== start.current) {
      onCommit(meant)
    }
  }
  /** Begins anew with an empty text. */
  const clear = () => {
    type('')
    start.current = ''
  }

  /** Undo and Redo are for the letters that were typed since the field was entered, and for the layers without any. */
  const canUseKey = (key: 'undo' | 'redo') =>
    latest.current !== undefined && (key === 'redo' || latest.current !== start.current)

  const finish = useEffectEvent(commit)
  const isTyped = typed !== undefined
  // A field that goes away takes its text along.
  useEffect(() => {
    if (isTyped) {
      return beginEditing({ node: input.current?.closest('label') ?? input.current, finish: () => finish() })
    }
  }, [isTyped, input])
  return { typed, type, commit, clear, readLatest: () => latest.current ?? text, canUseKey }
}

const refuse = (event: DragEvent) => event.preventDefault()
/** An input without the browser's help, which gets in the way. The first letter tells from which side it is read. */
const PLAIN_INPUT = {
  dir: 'auto',
  draggable: false,
  autoComplete: 'off',
  spellCheck: false,
  onDragStart: refuse,
  onDrop: refuse,
}
