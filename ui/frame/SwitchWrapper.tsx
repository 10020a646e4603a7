import { lazy, Suspense, useEffect } from 'react'
import { Redirect, Route, Switch } from 'wouter'
import { IPC_MESSAGE_GET_INITIAL_WORKSPACE_PATH } from '../../share/constant/ipcMessages'
import { ipcSendSync } from '../desktop/hostMessages'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { setProjectOnLaunch } from '../store/preferences'
import { newProject } from '../store/projects'
import { getProjectOnLaunch } from '../store/select/preferences'
import { getProjectName } from '../store/select/projects'
import { readLaunchPage } from './launchPage'

/** Not with the first page, which would show later. */
const loadEditor = async () => ({ default: (await import('./editor/EditorPage')).EditorPage })
const EditorPage = lazy(loadEditor)

/** The page that the address names: the launcher or the editor. */
export function SwitchWrapper() {
  const launchPage = useLaunchPage()
  const isProjectOpen = useAppSelector(getProjectName) !== ''
  // Yet before it is wanted.
  useEffect(() => void requestIdleCallback(loadEditor), [])
  return (
    <Suspense>
      <Switch>
        <Route path="/dashboard/*?" component={StartPage} />
        {/* A page that was loaded anew still has the editor's address, but no project. */}
        {isProjectOpen && <Route path="/editor" component={EditorPage} />}
        <Route>
          <Redirect to={`/dashboard/${launchPage}`} replace />
        </Route>
      </Switch>
    </Suspense>
  )
}

/** The designer's choice. One that is kept in another form is put right. */
function useLaunchPage(): string {
  const dispatch = useAppDispatch()
  const kept = useAppSelector(getProjectOnLaunch)
  const page = readLaunchPage(kept)
  useEffect(() => {
    if (page !== kept) {
      dispatch(setProjectOnLaunch(page))
    }
  }, [page, kept, dispatch])
  return page
}

/** Stands in the launcher's place, and leads to an empty face. */
function StartPage() {
  const dispatch = useAppDispatch()
  useEffect(() => {
    const workspacePath = ipcSendSync(IPC_MESSAGE_GET_INITIAL_WORKSPACE_PATH) ?? ''
    // After the first steps of the application's root.
    queueMicrotask(() => dispatch(newProject({ projectName: 'Untitled', workspacePath })))
  }, [dispatch])
  return null
}
