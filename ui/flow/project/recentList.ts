import * as effects from 'redux-saga/effects'
import {
  IPC_MESSAGE_GET_PREVIEW_FROM_ZIP,
  IPC_MESSAGE_SAVE_RECENT_LIST,
  IPC_MESSAGE_SEPARATE_PATH,
} from '../../../share/constant/ipcMessages'
import type { RecentProjectItem } from '../../../share/types/project'
import { setRecentProjectList } from '../../store/persistence'
import { loadProjectList, replacePreview } from '../../store/projects'
import { getRecentProjectList } from '../../store/select/panels'
import { askHostNow, type Flow, getAnswer, select } from '../effects'

/** Puts the project at the head of the recent list. */
export function* addToRecentList(item: RecentProjectItem): Flow {
  const list = yield* select(getRecentProjectList)
  const last = list.find(({ projectPath }) => projectPath === item.projectPath)
  const changed = yield* askHostNow(IPC_MESSAGE_SAVE_RECENT_LIST, list, item)
  if (last && changed?.[0]) {
    // The host has deleted the last preview, and the launcher may be shown before it has its lists anew.
    yield effects.put(replacePreview({ last: last.previewPath, next: changed[0].previewPath }))
  }
  yield* updateRecentList(changed)
}

/** Projects that keep unsaved work after a crash can lie where nobody looks. */
export function* listKeptWorkSaga({ payload: files }: { payload: readonly string[] }): Flow {
  for (const projectPath of files) {
    const { parentDir, filename } = getAnswer(yield* askHostNow(IPC_MESSAGE_SEPARATE_PATH, projectPath))
    const project = { dirPath: parentDir, projectName: filename }
    const previewPath = (yield* askHostNow(IPC_MESSAGE_GET_PREVIEW_FROM_ZIP, project)) ?? ''
    yield* addToRecentList({ projectPath, previewPath, isStarred: 'none' })
  }
  yield effects.put(loadProjectList())
}

/** A host that did not answer must not cost the designer the list. */
export function* updateRecentList(projectList: RecentProjectItem[] | undefined): Flow {
  if (projectList) {
    yield effects.put(setRecentProjectList({ projectList }))
  }
}
