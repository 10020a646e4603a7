import { Copy, Minus, Square, X } from 'lucide-react'
import { useEffect, useRef } from 'react'
import {
  IPC_MESSAGE_CLOSE_EVENT,
  IPC_MESSAGE_MAXIMIZE_EVENT,
  IPC_MESSAGE_MINIMIZE_EVENT,
} from '../../share/constant/ipcMessages'
import { ipcSendSync } from '../desktop/hostMessages'
import { dragBy, isFrameless } from '../desktop/windows'
import styles from './TitleBar.module.css'

/** Stands in for the frame that the window does not have. */
export function TitleBar({ title, isMaximized }: { title: string; isMaximized: boolean }) {
  const bar = useRef<HTMLElement>(null)
  useEffect(() => (bar.current ? dragBy(bar.current) : undefined), [])
  return (
    <header ref={bar} className={styles.bar}>
      <span className={styles.title} title={title}>
        {title}
      </span>
      {isFrameless() && (
        <div className={styles.buttons}>
          <button type="button" aria-label="Minimize" onClick={() => ipcSendSync(IPC_MESSAGE_MINIMIZE_EVENT)}>
            <Minus className="icon s14" />
          </button>
          <button
            type="button"
            aria-label={isMaximized ? 'Unmaximize' : 'Maximize'}
            onClick={() => ipcSendSync(IPC_MESSAGE_MAXIMIZE_EVENT)}
          >
            {isMaximized ? <Copy className="icon s12" /> : <Square className="icon s12" />}
          </button>
          <button type="button" aria-label="Close" onClick={() => ipcSendSync(IPC_MESSAGE_CLOSE_EVENT)}>
            <X className="icon s14" />
          </button>
        </div>
      )}
    </header>
  )
}
