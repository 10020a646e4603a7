import { useEffect, useRef, useState } from 'react'
import { Environment } from '../../share/constant/environment'
import { IPC_MESSAGE_SET_TITLE } from '../../share/constant/ipcMessages'
import { CloseButton, MaximizeButton, MinimizeButton } from '../controls/WindowButtons'
import { ipcSendSync } from '../desktop/hostMessages'
import { dragBy, isFrameless } from '../desktop/windows'
import { useAppSelector } from '../store/hooks'
import { getIsOpening, getProjectName } from '../store/select/projects'
import styles from './TitleBar.module.css'

/** The title bar of a window without a frame. Where the system draws one, the title stands in that. */
export function TitleBar() {
  const bar = useRef<HTMLElement>(null)
  const title = useTitle()
  useEffect(() => (bar.current ? dragBy(bar.current) : undefined), [])
  return (
    <header ref={bar} className={styles.bar} data-keeps-dialog="">
      <span dir="auto" className={styles.title}>
        {isFrameless() && title}
      </span>
      {isFrameless() && (
        <div className={styles.buttons}>
          <MinimizeButton />
          <MaximizeButton />
          <CloseButton />
        </div>
      )}
    </header>
  )
}

/** The open project's name, once that is there. The system's list of windows shows it as well. */
function useTitle(): string {
  const [title, setTitle] = useState<string>(Environment.packageName)
  const isOpening = useAppSelector(getIsOpening)
  const current = useAppSelector(getProjectName) || Environment.packageName
  if (!isOpening && current !== title) {
    setTitle(current)
  }
  useEffect(() => void ipcSendSync(IPC_MESSAGE_SET_TITLE, title), [title])
  return title
}
