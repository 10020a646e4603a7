/*
 * Asks for a password twice and then starts the export of a protected copy of the open project. If
 * the host reports such a copy in the target folder, the question about overwriting comes first,
 * and agreeing swaps in the password form. Declining or cancelling at either step closes the
 * dialog without an export.
 */
import { useRef, useState } from 'react'
import { IPC_MESSAGE_CHECK_PROJECT_EXISTENCE } from '../../../share/constant/ipcMessages'
import { EncryptProjectFilePostfix } from '../../../share/util/projectNames'
import { Popup } from '../../controls/dialog/Popup'
import { Warning } from '../../controls/dialog/Warning'
import { Fault } from '../../controls/fields/Fault'
import { TextField } from '../../controls/fields/TextField'
import { ipcSendSync } from '../../desktop/hostMessages'
import type { DialogProps } from '../../store/dialogs'
import { useAppDispatch, useAppStore } from '../../store/hooks'
import { exportEncryptedProject } from '../../store/projects'
import type { RootState } from '../../store/rootReducer'
import { getCopyFolder, getProjectName } from '../../store/select/projects'
import styles from './Project.module.css'

/** Makes a copy of the open project that only a password opens. */
export function ExportEncryptedDialog({ onClose }: DialogProps<'ExportEncryptedDialog'>) {
  const { getState } = useAppStore()
  // The function form asks the host once, on mounting, rather than on each render. Agreeing merely
  // clears this flag; no file is touched at that point.
  const [isTaken, setIsTaken] = useState(() => hasLockedCopy(getState()))
  return isTaken ? (
    <Warning
      cancelable
      message="Same name project exist already. Do you want to overwrite it?"
      onClose={isConfirmed => (isConfirmed ? setIsTaken(false) : onClose())}
    />
  ) : (
    <Passwords onClose={onClose} />
  )
}

/**
 * Without an answer from the host the copy counts as absent, and the question is skipped.
 */
const hasLockedCopy = (state: RootState): boolean =>
  ipcSendSync(
    IPC_MESSAGE_CHECK_PROJECT_EXISTENCE,
    getCopyFolder(state),
    getProjectName(state) + EncryptProjectFilePostfix,
    false,
  ) ?? false

function Passwords({ onClose }: { onClose: () => void }) {
  const dispatch = useAppDispatch()
  const [passwd, setPasswd] = useState('')
  const [confirmation, setConfirmation] = useState('')
  const [isRefused, setIsRefused] = useState(false)
  const content = useRef<HTMLDivElement>(null)
  // Equality is left out on purpose of `isReady`: 'abc' and 'abd' leave "OK" enabled, and `submit`
  // then refuses them with a visible fault.
  const isReady = passwd !== '' && confirmation !== '' && !isRefused
  // Builds the change handler of one field from its setter and its present text. A real change in
  // either field lifts the refusal, as the fault belongs to the pair.
  const type = (set: (text: string) => void, known: string) => (text: string) => {
    set(text)
    if (text !== known) {
      setIsRefused(false)
    }
  }
  const submit = () => {
    // The fields can submit without the "OK" button, so its disabled state does not cover this.
    // Two empty fields are equal, yet must be refused.
    if (passwd === confirmation && passwd !== '') {
      onClose()
      dispatch(exportEncryptedProject({ passwd }))
    } else {
      setIsRefused(true)
      // Finds the second field by its `name`, so the two texts have to stay the same.
      content.current?.querySelector<HTMLElement>('[name="confirmation"]')?.focus()
    }
  }
  const fault = isRefused ? 'Confirm Password not matched' : undefined
  const field = {
    type: 'password',
    clearButton: true,
    fault,
    onSubmit: submit,
    onCancel: onClose,
  } as const
  return (
    <Popup
      title="Export Encrypted Password"
      size="medium"
      cancelable
      okDisabled={!isReady}
      content={
        <div ref={content} className={styles.passwords}>
          <TextField
            {...field}
            autoFocus
            title="New Password"
            values={[passwd]}
            onChangeDynamic={type(setPasswd, passwd)}
          />
          <TextField
            {...field}
            title="Confirm Password"
            name="confirmation"
            values={[confirmation]}
            onChangeDynamic={type(setConfirmation, confirmation)}
          />
          <Fault className={styles.failure} text={fault} />
        </div>
      }
      onClose={isConfirmed => (isConfirmed ? submit() : onClose())}
    />
  )
}
