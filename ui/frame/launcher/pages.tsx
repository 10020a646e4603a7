import { useCallback, useEffect } from 'react'
import { Redirect, Route, Switch } from 'wouter'
import { IPC_MESSAGE_SET_WATCHER, IPC_MESSAGE_UNSET_WATCHER } from '../../../share/constant/ipcMessages'
import type { ProjectInfo } from '../../../share/types/project'
import { ipcSendSync } from '../../desktop/hostMessages'
import { useAppDispatch, useAppSelector, useAppStore } from '../../store/hooks'
import { loadMyWorkspace, loadProjectList, setCurrentPage } from '../../store/projects'
import type { DashboardPage } from '../../store/projectsState'
import { getWorkspacePath } from '../../store/select/preferences'
import {
  getDashboardViewtype,
  getDuplicateMsgDialogVisibility,
  getFilteredProjectList,
  getOriginProjectList,
  getWorkspaceDialogVisibility,
} from '../../store/select/projects'
import { type EntriesProps, GridView, ListView } from './Entries'
import { toggleStar } from './projectActions'
import { SampleProjects } from './SampleProjects'

/** The project files of the workspace's folder, which the host watches for as long as the page is shown. */
export function MyWorkspace() {
  const dispatch = useAppDispatch()
  const list = useAppSelector(state => getFilteredProjectList(state, 'workspace'))
  const folder = useAppSelector(getWorkspacePath)
  const isAskedForFolder = useAppSelector(getWorkspaceDialogVisibility)
  const overwriteQuestion = useAppSelector(getDuplicateMsgDialogVisibility)
  // A search that finds nothing leaves the list full: to read hundreds of files again would hide what it finds next.
  const isEmpty = useAppSelector(state => getOriginProjectList('workspace', state).length === 0)
  // biome-ignore lint/correctness/useExhaustiveDependencies: the folder is watched anew after each of these
  useEffect(() => {
    if (isAskedForFolder) {
      return
    }
    if (!isEmpty) {
      watchFolder()
    }
    return () => console.log(ipcSendSync(IPC_MESSAGE_UNSET_WATCHER))
  }, [folder, isAskedForFolder, overwriteQuestion])
  // An empty list asks for all projects again. One that fills has just got them, and its previews come first.
  // biome-ignore lint/correctness/useExhaustiveDependencies: as above
  useEffect(() => {
    if (isEmpty && !isAskedForFolder) {
      dispatch(loadMyWorkspace())
      watchFolder()
    }
  }, [dispatch, isEmpty, folder, isAskedForFolder, overwriteQuestion])
  return <Page page="workspace" entries={{ projectList: list, enableMoreOption: true, visibleTitle: true }} />
}

/** The host tells of all projects in the folder again, then of what changes there. */
const watchFolder = () => console.log(ipcSendSync(IPC_MESSAGE_SET_WATCHER))

/** The projects opened last, above the samples. */
export function Recent() {
  const store = useAppStore()
  const projectList = useAppSelector(state => getFilteredProjectList(state, 'recent'))
  const onStarClicked = useCallback((project: ProjectInfo) => toggleStar(store, project), [store])
  useFreshLists('recent')
  return (
    <>
      <Page page="recent" entries={{ projectList, onStarClicked, enableMoreOption: true, visibleTitle: true }} />
      <SampleProjects />
    </>
  )
}

export function StarredProject() {
  const store = useAppStore()
  const projectList = useAppSelector(state => getFilteredProjectList(state, 'starred'))
  const onStarClicked = useCallback(
    (project: ProjectInfo) => {
      toggleStar(store, project)
      // A project without a star leaves the page at once.
      store.dispatch(loadProjectList())
    },
    [store],
  )
  useFreshLists('starred')
  return <Page page="starred" entries={{ projectList, onStarClicked, enableMoreOption: true, visibleTitle: true }} />
}

/** Nobody tells when a project has been deleted or renamed in the file manager, so each look at the page asks. */
function useFreshLists(page: 'recent' | 'starred'): void {
  const { dispatch, getState } = useAppStore()
  useEffect(() => {
    const load = () => void dispatch(loadProjectList())
    // An empty page can lose nothing, and its note would flicker.
    const loadAgain = () => getOriginProjectList(page, getState()).length > 0 && load()
    load()
    window.addEventListener('focus', loadAgain)
    return () => window.removeEventListener('focus', loadAgain)
  }, [dispatch, getState, page])
}

/** The page's own address leads to the form in which it was shown last. */
function Page({ page, entries }: { page: DashboardPage; entries: EntriesProps }) {
  const dispatch = useAppDispatch()
  const view = useAppSelector(state => getDashboardViewtype(page, state))
  useEffect(() => void dispatch(setCurrentPage(page)), [dispatch, page])
  return (
    <Switch>
      <Route path={`/dashboard/${page}/grid`}>
        <GridView {...entries} />
      </Route>
      <Route path={`/dashboard/${page}/list`}>
        <ListView {...entries} />
      </Route>
      <Route>
        <Redirect to={`/dashboard/${page}/${view}`} replace />
      </Route>
    </Switch>
  )
}
