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

/** Asks for the password of a protected project before it is loaded. */
export function DecryptedDialogWrapper() {
  const { open, projectDir, projectName } = useAppSelector(getDecryptedDialogInfo)
  // Another project can come from outside meanwhile, and what was typed is not its password.
  return open && <DecryptedDialog key={`${projectDir}/${projectName}`} />
}

function DecryptedDialog() {
  const dispatch = useAppDispatch()
  const { projectName, projectDir: dirPath } = useAppSelector(getDecryptedDialogInfo)
  const [password, setPassword] = useState('')
  const [isWrong, setIsWrong] = useState(false)
  const content = useRef<HTMLDivElement>(null)
  const close = () => dispatch(setDecryptedDialogInfo({ open: false, projectName: '', projectDir: '' }))
  const type = (text: string) => {
    setPassword(text)
    if (text !== password) {
      setIsWrong(false)
    }
  }
  const submit = () => {
    const isNew = password !== '' && !isWrong
    if (isNew && ipcSendSync(IPC_MESSAGE_CHECK_ENCRYPTED_PROJECT_PASSWORD, { dirPath, projectName }, password)) {
      close()
      // The open project keeps its own until this one is there.
      dispatch(loadProject({ password, dirPath, projectName }))
      return
    }
    setIsWrong(password !== '')
    content.current?.querySelector('input')?.focus()
  }
  const fault = isWrong ? 'Wrong password. Please try again' : undefined
  return (
    <Popup
      title="Input Project Password"
      size="medium"
      cancelable
      okDisabled={password === '' || isWrong}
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
