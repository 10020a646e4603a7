import * as effects from 'redux-saga/effects'
import {
  IPC_MESSAGE_CHECK_FILE_EXISTENCE,
  IPC_MESSAGE_CHECK_VALID_DIRECTORY,
  IPC_MESSAGE_DUPLICATE_PROJECT,
  IPC_MESSAGE_LOAD_PROJECT_LIST,
  IPC_MESSAGE_LOAD_PROJECT_LIST_IN_WORKSPACE,
  IPC_MESSAGE_LOAD_SAMPLE_PROJECT_LIST,
  IPC_MESSAGE_MAKE_DIRECTORY,
  IPC_MESSAGE_MAKE_FULL_PATH,
  IPC_MESSAGE_MOVE_TO_WORKSPACE,
  IPC_MESSAGE_REMOVE_PROJECT,
  IPC_MESSAGE_RENAME_PROJECT,
} from '../../../share/constant/ipcMessages'
import type { ProjectInfo, ProjectListItem, RecentProjectItem, WorkspaceEvent } from '../../../share/types/project'
import { isEqual } from '../../../share/util/objects'
import { askToOverwrite, isSampleFolder, longNameErrMsg, MaxProjectNameLength } from '../../../share/util/projectNames'
import {
  loadMyWorkspaceDone,
  loadProjectList,
  loadProjectListInWorkspace,
  loadProjectListSuccess,
} from '../../store/projects'
import type { DashboardPage } from '../../store/projectsState'
import type { RootState } from '../../store/rootReducer'
import { getRecentProjectList } from '../../store/select/panels'
import { getWorkspacePath } from '../../store/select/preferences'
import { getOriginProjectList, getRenameInfo, getSelectedProject } from '../../store/select/projects'
import { askHost, askHostNow, type Flow, getAnswer, select } from '../effects'
import { ask, warn } from './questions'
import { updateRecentList } from './recentList'

/** Characters that are added to the name of a copy. */
const COPY_LENGTH = '_Copy'.length

// A host that did not answer leaves the lists as they were.

export function* loadProjectListSaga(): Flow {
  const answer = yield* askForCurrent(getRecentProjectList, list => askHost(IPC_MESSAGE_LOAD_PROJECT_LIST, list))
  const starred = answer?.projectList.filter(({ isStarred }) => isStarred === 'yellow')
  yield* showList('recent', answer?.projectList)
  yield* showList('starred', starred)
  yield* updateRecentList(answer?.recentList)
}

export function* loadProjectListInWorkspaceSaga({ payload: events }: { payload: WorkspaceEvent[] }): Flow {
  const answer = yield* askForCurrent(
    state => getOriginProjectList('workspace', state),
    list => askHost(IPC_MESSAGE_LOAD_PROJECT_LIST_IN_WORKSPACE, list, events),
  )
  yield* showList('workspace', answer)
  yield effects.put(loadMyWorkspaceDone())
}

export function* loadSampleProjectListSaga(): Flow {
  yield* showList('sample', yield* orNothing(askHost(IPC_MESSAGE_LOAD_SAMPLE_PROJECT_LIST)))
}

/** An answer for a list that has changed meanwhile would undo that, so the host is asked anew. */
function* askForCurrent<List, Answer>(
  getList: (state: RootState) => List,
  request: (list: List) => Flow<Answer>,
): Flow<Answer | undefined> {
  const list = yield* select(getList)
  const answer = yield* orNothing(request(list))
  return list === (yield* select(getList)) ? answer : yield* askForCurrent(getList, request)
}

function* orNothing<Answer>(request: Flow<Answer>): Flow<Answer | undefined> {
  try {
    return yield* request
  } catch (error) {
    console.error('failed to load a list of projects:', error)
    return undefined
  }
}

function* showList(pageInfo: DashboardPage, list: ProjectListItem[] | undefined): Flow {
  const shown = yield* select(state => getOriginProjectList(pageInfo, state))
  // Most answers bring nothing new, and the same list is neither sorted nor drawn again.
  const projectList = list && !isEqual(list, shown) ? list : shown
  yield effects.put(loadProjectListSuccess({ pageInfo, projectList }))
}

export function* removeProjectSaga(): Flow {
  const [project, recentList] = [yield* select(getSelectedProject), yield* select(getRecentProjectList)]
  if (!(yield* canChange(project.projectDir))) {
    return
  }
  yield* showChange(yield* askHostNow(IPC_MESSAGE_REMOVE_PROJECT, project, recentList), 'remove-success')
}

export function* renameProjectSaga(): Flow {
  const { oldName, newName, workspacePath } = yield* select(getRenameInfo)
  if (!(yield* canChange(workspacePath))) {
    return
  }
  const recentList = yield* select(getRecentProjectList)
  const list = yield* select(state => getOriginProjectList('workspace', state))
  const answer = yield* askHostNow(IPC_MESSAGE_RENAME_PROJECT, oldName, newName, workspacePath, recentList, list)
  yield* showList('workspace', answer?.projectList)
  yield* showChange(answer?.recentList, 'rename-success')
}

export function* duplicateProjectSaga({ payload: project }: { payload: ProjectInfo }): Flow {
  if (project.projectName.length + COPY_LENGTH >= MaxProjectNameLength) {
    yield effects.put(warn(longNameErrMsg))
    return
  }
  // The copy of a sample does not lie beside it.
  if (!(yield* isSampleFolder(project.projectDir) ? canFillWorkspace() : canChange(project.projectDir))) {
    return
  }
  const recentList = yield* select(getRecentProjectList)
  const list = yield* select(state => getOriginProjectList('workspace', state))
  yield* showChange(yield* askHostNow(IPC_MESSAGE_DUPLICATE_PROJECT, project, recentList, list), 'duplicate-success')
}

/** Shows the changed lists, or why nothing has changed: a full disk can refuse what the folder allows. */
function* showChange(recentList: RecentProjectItem[] | undefined, success: string): Flow {
  yield* updateRecentList(recentList)
  yield effects.put(loadProjectList())
  const reason = yield* askHost('project:failure')
  if (reason) {
    yield effects.put(warn(`This has failed. ${reason}`))
  } else {
    console.log(success)
  }
}

/** Tells the designer when the folder is not writable. No request changes the folder of the samples. */
function* canChange(folder: string): Flow<boolean> {
  if (isSampleFolder(folder) || (yield* askHostNow(IPC_MESSAGE_CHECK_VALID_DIRECTORY, folder)) !== false) {
    return true
  }
  yield effects.put(warn(`Nothing has been changed, because this folder is not writable:\n${folder}`))
  return false
}

/** The workspace may have been deleted since it was chosen. */
function* canFillWorkspace(): Flow<boolean> {
  const workspace = yield* select(getWorkspacePath)
  yield* askHostNow(IPC_MESSAGE_MAKE_DIRECTORY, workspace)
  return yield* canChange(workspace)
}

export function* moveToWorkspaceSaga({ payload: project }: { payload: ProjectInfo }): Flow {
  const workspace = yield* select(getWorkspacePath)
  if (project.projectDir === workspace || !(yield* canFillWorkspace())) {
    return
  }
  const target = getAnswer(yield* askHostNow(IPC_MESSAGE_MAKE_FULL_PATH, workspace, project.projectName))
  const isTaken = getAnswer(yield* askHostNow(IPC_MESSAGE_CHECK_FILE_EXISTENCE, target))
  if (isTaken) {
    if (!(yield* ask(askToOverwrite(project.projectName)))) {
      return
    }
    const list = yield* select(state => getOriginProjectList('workspace', state))
    const index = list.findIndex(({ projectInfo }) => projectInfo.projectName === project.projectName)
    yield* showList('workspace', index < 0 ? list : list.toSpliced(index, 1))
  }
  const recentList = yield* select(getRecentProjectList)
  const moved = yield* askHostNow(IPC_MESSAGE_MOVE_TO_WORKSPACE, project, recentList)
  if (isTaken) {
    // Where the move has failed, nobody else reports the project that is still there.
    yield effects.put(loadProjectListInWorkspace([{ filePath: target, action: 'ADD' }]))
  }
  yield* showChange(moved, 'move-success')
}
