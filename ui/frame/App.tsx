import { useEffect } from 'react'
import { Route, Router, Switch } from 'wouter'
import { useHashLocation } from 'wouter/use-hash-location'
import { Environment } from '../../share/constant/environment'
import * as channel from '../../share/constant/ipcMessages'
import { ipcInvoke, ipcSendSync, onHostPush } from '../desktop/hostMessages'
import { setIsMaximizedWindow } from '../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { newProject } from '../store/projects'
import { DialogWrapperGroup } from './dialogViews'
import { EditorPage } from './editor/EditorPage'
import { ThemeProviderWrapper } from './ThemeProviderWrapper'
import { TitleBar } from './TitleBar'
import { useFirstLaunchCheck } from './useFirstLaunchCheck'
import { useKeyboardListener } from './useKeyboardListener'
import { WindowEdges } from './WindowEdges'

/** The application's root. */
export function App() {
  const dispatch = useAppDispatch()
  const isMaximized = useAppSelector(state => state.editor.isMaximizedWindow)
  const projectName = useAppSelector(state => state.projects.projectName)
  useKeyboardListener()
  useFirstLaunchCheck()
  useEffect(
    () => onHostPush(channel.IPC_MESSAGE_IS_MAXIMIZED_EVENT, () => dispatch(setIsMaximizedWindow(true))),
    [dispatch],
  )
  useEffect(
    () => onHostPush(channel.IPC_MESSAGE_IS_UNMAXIMIZED_EVENT, () => dispatch(setIsMaximizedWindow(false))),
    [dispatch],
  )
  useEffect(() => onHostPush(channel.IPC_MESSAGE_REQUEST_APP_CLOSE, agreeToClose), [])
  return (
    <>
      <TitleBar title={projectName || Environment.packageName} isMaximized={isMaximized} />
      {/* In a maximised window they would cover the corner of the close button. */}
      {!isMaximized && <WindowEdges />}
      <ThemeProviderWrapper>
        <DialogWrapperGroup />
        <Router hook={useHashLocation}>
          <Switch>
            <Route path="/editor" component={EditorPage} />
            <Route component={StartPage} />
          </Switch>
        </Router>
      </ThemeProviderWrapper>
    </>
  )
}

/** Leads to an empty face. */
function StartPage() {
  const dispatch = useAppDispatch()
  useEffect(() => {
    const workspacePath = ipcSendSync(channel.IPC_MESSAGE_GET_INITIAL_WORKSPACE_PATH) ?? ''
    dispatch(newProject({ projectName: 'Untitled', workspacePath }))
  }, [dispatch])
  return null
}

function agreeToClose() {
  void ipcInvoke(channel.IPC_MESSAGE_ACK_REQUEST_APP_CLOSE)
  ipcSendSync(channel.IPC_MESSAGE_CONFIRM_APP_CLOSE)
}
