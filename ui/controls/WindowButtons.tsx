/*
 * Draws the title buttons of a window, which act by a synchronous message or by a callback of the
 * owner. Each exported button hands its label, icon and action to one shared inner button, which
 * adds the tooltip and runs the action. Whether the window is maximized comes from the store and
 * changes only the look: the message is the same both ways.
 */
import { Copy, Minus, Square, X } from 'lucide-react'
import type { ReactNode } from 'react'
import * as channel from '../../share/constant/ipcMessages'
import { ipcSendSync } from '../desktop/hostMessages'
import { useAppSelector } from '../store/hooks'
import { getIsMaxmizedWindow } from '../store/select/editor'
import { PlainButton } from './Button'
import { Tooltip } from './Tooltip'
import styles from './WindowButtons.module.css'

// The buttons of windows without a frame of the system. "Minimize" also serves windows beside the main one.

export const MinimizeButton = () => (
  <WindowButton label="Minimize" message={channel.IPC_MESSAGE_MINIMIZE_EVENT}>
    <Minus className="icon s14" />
  </WindowButton>
)

export function MaximizeButton() {
  // Label and icon follow the store rather than the click, so they change once the state there
  // does.
  const isMaximized = useAppSelector(getIsMaxmizedWindow)
  const Icon = isMaximized ? Copy : Square
  return (
    <WindowButton label={isMaximized ? 'Unmaximize' : 'Maximize'} message={channel.IPC_MESSAGE_MAXIMIZE_EVENT}>
      <Icon className="icon s12" />
    </WindowButton>
  )
}

export const CloseButton = () => (
  <WindowButton label="Close" message={channel.IPC_MESSAGE_CLOSE_EVENT}>
    <X className="icon s14" />
  </WindowButton>
)

/** The main window's button closes the application. */
export const CloseChildButton = ({ onClick }: { onClick: () => void }) => (
  <WindowButton label="Close" onClick={onClick}>
    <X className="icon s14" />
  </WindowButton>
)

type WindowButtonProps = {
  label: string
  message?:
    | typeof channel.IPC_MESSAGE_MINIMIZE_EVENT
    | typeof channel.IPC_MESSAGE_MAXIMIZE_EVENT
    | typeof channel.IPC_MESSAGE_CLOSE_EVENT
  onClick?: () => void
  children: ReactNode
}

function WindowButton({ label, message, onClick, children }: WindowButtonProps) {
  return (
    <Tooltip title={label}>
      <PlainButton
        tabIndex={-1} // as in a frame of the system
        className={styles.button}
        aria-label={label}
        onMouseDown={event => event.preventDefault()} // the focus stays, as in an open dialog
        onClick={() => {
          // The callback runs before the message. Without a message nothing is sent, and closing
          // is up to the owner.
          onClick?.()
          if (message) {
            ipcSendSync(message)
          }
        }}
      >
        {children}
      </PlainButton>
    </Tooltip>
  )
}
