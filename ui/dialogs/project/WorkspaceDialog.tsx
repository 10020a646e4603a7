import { useEffect, useState } from 'react'
import {
  IPC_MESSAGE_CHECK_VALID_WORKSPACE,
  IPC_MESSAGE_GET_INITIAL_WORKSPACE_PATH,
  IPC_MESSAGE_GET_PATH_SEPARATER,
  IPC_MESSAGE_OPEN_WORKSPACE_DIALOG,
} from '../../../share/constant/ipcMessages'
import { invalidWorkspacePathMsg } from '../../../share/util/projectNames'
import { ButtonTextSmall } from '../../controls/Button'
import { Popup } from '../../controls/dialog/Popup'
import { Fault } from '../../controls/fields/Fault'
import { TextField } from '../../controls/fields/TextField'
import { ipcSendSync } from '../../desktop/hostMessages'
import { setBuildDataFromWorkSpace } from '../../store/build'
import { useAppSelector, useAppStore } from '../../store/hooks'
import { setWorkspacePath } from '../../store/preferences'
import { loadProjectListSuccess, setSaveLocation, setWorkspaceDialogVisibility } from '../../store/projects'
import { getWorkspacePath } from '../../store/select/preferences'
import { getProjectName } from '../../store/select/projects'
import styles from './Project.module.css'

const START_WITH_DRIVE_LETTER = /^[a-z]:\\/i

/** Stays until the application has a folder that it can use. */
export function WorkspaceDialog() {
  const { dispatch, getState } = useAppStore()
  const stored = useAppSelector(getWorkspacePath)
  const [first] = useState(() => stored || (ipcSendSync(IPC_MESSAGE_GET_INITIAL_WORKSPACE_PATH) ?? ''))
  const [path, setPath] = useState(first)
  const isValid = useValidFolder(path)
  const fault = isValid || path === '' ? undefined : invalidWorkspacePathMsg
  const take = () => {
    // The last letters may have come just now.
    if (!isValidFolder(path)) {
      return false
    }
    // The application may have been started with a project from elsewhere, which stays there.
    if (getProjectName(getState()) === '') {
      dispatch(setSaveLocation({ workspacePath: path }))
    }
    dispatch(setWorkspacePath({ workspacePath: path }))
    dispatch(loadProjectListSuccess({ projectList: [], pageInfo: 'workspace' }))
    dispatch(setBuildDataFromWorkSpace({ workspacePath: path }))
    dispatch(setWorkspaceDialogVisibility(false))
    return true
  }
  const browse = () => {
    const chosen = ipcSendSync(IPC_MESSAGE_OPEN_WORKSPACE_DIALOG, path)
    if (chosen) {
      setPath(chosen.fullPath)
    }
  }
  return (
    <Popup
      title="Select a workspace"
      size="large"
      ESCBlockable
      okDisabled={!isValid}
      content={
        <>
          <div className={styles.path}>
            <TextField
              autoFocus
              clearButton
              title="Current workspace"
              values={[path]}
              isWrong={!isValid}
              fault={fault}
              onChangeDynamic={text => setPath(trimFolder(text))}
              onBlur={text => setPath(trimFolder(text) || first)}
              onSubmit={take}
            />
            <ButtonTextSmall onClick={browse}>Browse</ButtonTextSmall>
          </div>
          <Fault className={styles.failure} text={fault} />
        </>
      }
      onClose={take}
    />
  )
}

/** The host looks at the folder once the designer rests. */
function useValidFolder(path: string): boolean {
  const [isValid, setIsValid] = useState(true)
  useEffect(() => {
    const timer = setTimeout(() => setIsValid(isValidFolder(path)), 200)
    return () => clearTimeout(timer)
  }, [path])
  return isValid && path !== ''
}

const isValidFolder = (path: string): boolean =>
  path !== '' && (ipcSendSync(IPC_MESSAGE_CHECK_VALID_WORKSPACE, path) ?? false)

/** The path without the separator at its end, unless that is a drive's. */
function trimFolder(text: string): string {
  const folder = text.trim()
  const separator = ipcSendSync(IPC_MESSAGE_GET_PATH_SEPARATER) ?? '/'
  return folder.endsWith(separator) && !START_WITH_DRIVE_LETTER.test(folder)
    ? folder.slice(0, -separator.length)
    : folder
}
