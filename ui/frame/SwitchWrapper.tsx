import { useEffect } from 'react'
import { Redirect, Route, Switch } from 'wouter'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { setProjectOnLaunch } from '../store/preferences'
import { getProjectOnLaunch } from '../store/select/preferences'
import { getProjectName } from '../store/select/projects'
import { Dashboard } from './launcher/Dashboard'
import { readLaunchPage } from './launchPage'
import { loadView } from './loadView'

/** With the editor in it, the first page would show later. */
const EditorPage = loadView(async () => (await import('./editor/EditorPage')).EditorPage)

/** The page that the address names: the launcher or the editor. */
export function SwitchWrapper() {
  const launchPage = useLaunchPage()
  const isProjectOpen = useAppSelector(getProjectName) !== ''
  // The editor is loaded ahead.
  useEffect(() => void requestIdleCallback(EditorPage.load), [])
  return (
    <Switch>
      <Route path="/dashboard/*?" component={Dashboard} />
      {/* A page that was loaded anew still has the editor's address, but no project. */}
      {isProjectOpen && <Route path="/editor" component={EditorPage} />}
      <Route>
        <Redirect to={`/dashboard/${launchPage}`} replace />
      </Route>
    </Switch>
  )
}

/** The chosen page of the launcher. A name that is kept in another form is put right. */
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
