import { useState } from 'react'
import {
  IPC_MESSAGE_READ_OPEN_SOURCE_FILE,
  IPC_MESSAGE_READ_TERMS_OF_SERVICE_FILE,
} from '../../../share/constant/ipcMessages'
import { Popup } from '../../controls/dialog/Popup'
import { ipcSendSync } from '../../desktop/hostMessages'
import type { DialogProps } from '../../store/dialogs'
import styles from './Information.module.css'

/** The licences of the packages inside the application. */
export function OpenSourceDialog({ onClose }: DialogProps<'OpenSourceDialog'>) {
  const [text] = useState(() => ipcSendSync(IPC_MESSAGE_READ_OPEN_SOURCE_FILE))
  return <TextDialog title="Open Source Licenses" size="max" text={text} onClose={onClose} />
}

export function TermsOfServiceDialog({ onClose }: DialogProps<'TermsOfServiceDialog'>) {
  const [text] = useState(() => ipcSendSync(IPC_MESSAGE_READ_TERMS_OF_SERVICE_FILE))
  return <TextDialog title="Terms of service" size="large" text={text} onClose={onClose} />
}

type TextDialogProps = { title: string; size: 'large' | 'max'; text?: string; onClose: () => void }

const TextDialog = ({ text = '', ...frame }: TextDialogProps) => (
  <Popup {...frame} content={<p className={styles.text}>{text}</p>} />
)
