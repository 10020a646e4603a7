import { Dialog } from '@base-ui/react/dialog'
import {
  type CSSProperties,
  type MouseEventHandler,
  type ReactNode,
  type RefObject,
  useCallback,
  useEffect,
  useRef,
  useState,
} from 'react'
import type { DialogSize } from '../../store/dialogs'
import { finishEditing } from '../../store/finishEditing'
import { EnterKeyShortcut, EscapeKeyShortcut } from '../../store/shortcutRecords'
import { classes } from '../classes'
import { Shortcut } from '../Shortcut'
import { BottomButton } from './BottomButton'
import { makeDraggable } from './makeDraggable'
import styles from './Popup.module.css'
import { useFocusReturn } from './useFocusReturn'

type PopupProps = {
  title?: string
  /** The name for screen readers, where no title is shown. */
  label?: string
  /** Content beside the title. */
  titleContent?: ReactNode
  titleStyle?: CSSProperties
  content: ReactNode
  /** The content reaches the edges, and brings the title along. */
  isFilled?: boolean
  /** Buttons in place of Cancel and OK. */
  bottom?: ReactNode
  size?: DialogSize
  /** The style for the size "custom", which else is the small one. */
  paperStyle?: CSSProperties
  cancelable?: boolean
  /** OK overwrites or gives up something, so an Enter that was meant for what was there before does not count. */
  isRisky?: boolean
  hideOKButton?: boolean
  /** Enter does nothing then, either. */
  okDisabled?: boolean
  /** Escape does not close it. */
  ESCBlockable?: boolean
  /** A press outside closes it, unless that is on something that carries `data-keeps-dialog`. */
  backdropAutoClose?: boolean
  /** The dialog itself takes the focus, and not its first field. */
  focusesFrame?: boolean
  /** The dialog is moved by its title and its buttons, and what lies behind it can be used. */
  draggable?: boolean
  /** The element in which a dialog of another window is drawn. */
  container?: HTMLElement
  onClick?: MouseEventHandler
  /** Gets true for OK and Enter, false for Cancel, Escape and a press outside. */
  onClose?: (isConfirmed: boolean) => void
}

/** Milliseconds until a question counts as read. */
const READING_TIME = 500

/** The frame of every dialog. It is open for as long as it is drawn. */
export function Popup(props: PopupProps) {
  const { title, label, titleContent, titleStyle, content, isFilled, bottom, size = 'small', paperStyle } = props
  const { draggable = false, okDisabled, ESCBlockable, backdropAutoClose, focusesFrame } = props
  const { container, isRisky, onClick, onClose } = props
  const [shownAt] = useState(() => performance.now())
  const frame = useRef<HTMLDivElement>(null)
  const noteFrame = useFocusReturn(container?.ownerDocument ?? document)
  // One function for all drawings: with a new one, the frame would go and come back each time.
  const setFrame = useCallback(
    (node: HTMLDivElement | null) => {
      frame.current = node
      noteFrame(node)
    },
    [noteFrame],
  )
  const answer = (isConfirmed: boolean) => {
    if (isConfirmed && okDisabled) {
      return
    }
    // The value typed last counts.
    finishEditing('command')
    onClose?.(isConfirmed)
  }
  const onKey = (key: string) => {
    const isEnter = key === EnterKeyShortcut.name
    if (!isEnter || !isRisky || performance.now() - shownAt > READING_TIME) {
      answer(isEnter)
    }
  }
  const onOpenChange = (_isOpen: boolean, details: Dialog.Root.ChangeEventDetails) => {
    details.cancel()
    if (details.reason === 'escape-key' && container) {
      // Keys of other windows come here alone.
      answer(false)
    } else if (details.reason === 'escape-key') {
      // The key goes on to whoever takes it: what is being edited in the dialog, else the dialog itself.
      details.allowPropagation()
    } else if (details.reason === 'outside-press' && !isKeeper(details.event.target)) {
      answer(false)
    }
  }
  return (
    <Dialog.Root open modal={!draggable} disablePointerDismissal={!backdropAutoClose} onOpenChange={onOpenChange}>
      <Dialog.Portal container={container}>
        {/* A press beside the dialog leaves the focus in its field. */}
        {!draggable && (
          <Dialog.Backdrop data-backdrop="" className={styles.backdrop} onMouseDown={event => event.preventDefault()} />
        )}
        <Dialog.Popup
          ref={setFrame}
          aria-label={label}
          className={classes(styles.dialog, styles[size], draggable && styles.draggable)}
          style={size === 'custom' ? paperStyle : undefined}
          initialFocus={() => (focusesFrame ? frame.current : findField(frame.current))}
          finalFocus={false}
          onClick={onClick}
        >
          {/* No other key reaches what lies behind the dialog. */}
          <Shortcut
            shortcuts={ESCBlockable ? [EnterKeyShortcut] : [EnterKeyShortcut, EscapeKeyShortcut]}
            callback={onKey}
            preventDefault
          />
          {draggable && <Draggable frame={frame} />}
          {title && (
            <div className={styles.title} style={titleStyle} data-handle="">
              <Dialog.Title>{title}</Dialog.Title>
              {titleContent}
            </div>
          )}
          <div className={classes(styles.content, !title && styles.untitled, isFilled ? styles.filled : 'fading')}>
            {content}
          </div>
          {bottom === undefined ? <BottomButton {...props} onClose={answer} /> : bottom}
        </Dialog.Popup>
      </Dialog.Portal>
    </Dialog.Root>
  )
}

/** A view within the frame, because that comes to the page later than the dialog's own view. */
function Draggable({ frame }: { frame: RefObject<HTMLElement | null> }) {
  useEffect(() => (frame.current ? makeDraggable(frame.current) : undefined), [frame])
  return null
}

const isKeeper = (target: EventTarget | null): boolean =>
  target instanceof Element && target.closest('[data-keeps-dialog]') !== null

/** The first thing to fill in, else the dialog itself: a focused "Cancel" would take Enter for itself. */
const findField = (frame: HTMLElement | null): HTMLElement | null =>
  frame?.querySelector(FIELD) ?? findLongText(frame) ?? frame
/** The keys scroll it, also where a link in it would keep it from taking the focus. */
function findLongText(frame: HTMLElement | null): HTMLElement | undefined {
  const content = frame?.querySelector<HTMLElement>(`.${styles.content}`)
  if (!content || content.scrollHeight <= content.clientHeight) {
    return undefined
  }
  content.tabIndex = 0
  return content
}
const FIELD = 'textarea:enabled, input:enabled:not([type="checkbox"], [type="radio"], [type="range"])'
