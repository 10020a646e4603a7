import { Dialog } from '@base-ui/react/dialog'
import { type ReactNode, useRef } from 'react'
import { finishEditing } from '../../store/finishEditing'
import { EnterKeyShortcut } from '../../store/shortcutRecords'
import { Button } from '../Button'
import { classes } from '../classes'
import { Shortcut } from '../Shortcut'
import styles from './Popup.module.css'

type PopupProps = {
  title: string
  content: ReactNode
  size?: 'small' | 'medium' | 'large' | 'max'
  cancelable?: boolean
  okDisabled?: boolean
  /** True for OK and Enter, false for Cancel and Escape. */
  onClose: (isConfirmed: boolean) => void
}

/** The frame of every dialog. It is open for as long as it is drawn. */
export function Popup({ title, content, size = 'small', cancelable, okDisabled, onClose }: PopupProps) {
  const frame = useRef<HTMLDivElement>(null)
  const confirm = () => {
    if (!okDisabled) {
      // The value typed last counts.
      finishEditing('command')
      onClose(true)
    }
  }
  return (
    <Dialog.Root open disablePointerDismissal onOpenChange={() => onClose(false)}>
      <Dialog.Portal>
        <Dialog.Backdrop className={styles.backdrop} />
        <Dialog.Popup
          ref={frame}
          className={classes(styles.dialog, styles[size])}
          initialFocus={() => findField(frame.current)}
        >
          {/* No other key reaches what lies behind the dialog. */}
          <Shortcut shortcuts={[EnterKeyShortcut]} callback={confirm} preventDefault />
          <Dialog.Title className={styles.title}>{title}</Dialog.Title>
          <div className={styles.content}>{content}</div>
          <footer className={styles.buttons}>
            {cancelable && <Button onClick={() => onClose(false)}>Cancel</Button>}
            <Button primary disabled={okDisabled} onClick={confirm}>
              OK
            </Button>
          </footer>
        </Dialog.Popup>
      </Dialog.Portal>
    </Dialog.Root>
  )
}

/** The first thing to fill in, else the dialog itself: a focused "Cancel" would take Enter for itself. */
const findField = (frame: HTMLElement | null): HTMLElement | null => frame?.querySelector('input, textarea') ?? frame
