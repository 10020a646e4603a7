/*
 * Asks for a password while the store names a protected project to open, and loads that project
 * once the host accepts the password. The wrapper mounts the dialog just while `open` is set, so a
 * new request starts with an empty field. A refused password becomes a fault, which blocks "OK"
 * until the text changes. Cancelling and success both reset the request in the store.
 */
import { useRef, useState } from 'react'
import { IPC_MESSAGE_CHECK_ENCRYPTED_PROJECT_PASSWORD } from '../../../share/constant/ipcMessages'
import { Popup } from '../../controls/dialog/Popup'
import { Fault } from '../../controls/fields/Fault'
import { TextField } from '../../controls/fields/TextField'
import { ipcSendSync } from '../../desktop/hostMessages'
import { setDecryptedDialogInfo } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { loadProject } from '../../store/projects'
import { getDecryptedDialogInfo } from '../../store/select/editor'
import styles from './Project.module.css'

const WRONG_MSG = 'Wrong password. Please try again'
const UNKNOWN_MSG =
  'This project was protected by an earlier version and can only be opened there, or its file is damaged.'

/** Asks for the password of a protected project before it is loaded. */
export function DecryptedDialogWrapper() {
  const { open, projectDir, projectName } = useAppSelector(getDecryptedDialogInfo)
  // Another project can come from outside meanwhile, whose password is not the one that was typed.
  return open && <DecryptedDialog key={`${projectDir}/${projectName}`} />
}

function DecryptedDialog() {
  const dispatch = useAppDispatch()
  const { projectName, projectDir: dirPath } = useAppSelector(getDecryptedDialogInfo)
  const [password, setPassword] = useState('')
  const [fault, setFault] = useState<string>()
  const content = useRef<HTMLDivElement>(null)
  const close = () => dispatch(setDecryptedDialogInfo({ open: false, projectName: '', projectDir: '' }))
  // A report of unchanged text keeps the fault, which still holds for that password.
  const type = (text: string) => {
    setPassword(text)
    if (text !== password) {
      setFault(undefined)
    }
  }
  const submit = () => {
    // With a fault standing, submitting from the field does not ask the host about the same
    // password again; like an empty field, it just gets the focus back.
    if (password !== '' && !fault) {
      const answer = ipcSendSync(IPC_MESSAGE_CHECK_ENCRYPTED_PROJECT_PASSWORD, { dirPath, projectName }, password)
      // Compared with true because the answer can also be 'unknown', a truthy text that must not
      // load the project. No answer counts as a wrong password.
      if (answer === true) {
        // This empties the name and folder in the store, but the load below still has both as
        // constants of this render.
        close()
        // The open project keeps its own password until the new one is there.
        dispatch(loadProject({ password, dirPath, projectName }))
        return
      }
      setFault(answer === 'unknown' ? UNKNOWN_MSG : WRONG_MSG)
    }
    content.current?.querySelector('input')?.focus()
  }
  return (
    <Popup
      title="Input Project Password"
      size="medium"
      cancelable
      okDisabled={password === '' || fault !== undefined}
      content={
        <div ref={content}>
          <TextField
            autoFocus
            clearButton
            type="password"
            title="Password"
            values={[password]}
            fault={fault}
            onChangeDynamic={type}
            onSubmit={submit}
            onCancel={close}
          />
          <Fault className={styles.failure} text={fault} />
        </div>
      }
      onClose={isConfirmed => (isConfirmed ? submit() : close())}
    />
  )
}
