import * as effects from 'redux-saga/effects'
import { IPC_MESSAGE_SAVE_RECENT_LIST } from '../../../share/constant/ipcMessages'
import type { RecentProjectItem } from '../../../share/types/project'
import { setRecentProjectList } from '../../store/persistence'
import { replacePreview } from '../../store/projects'
import { getRecentProjectList } from '../../store/select/panels'
import { askHostNow, type Flow, select } from '../effects'

/** Puts the project at the head of the recent list. */
export function* addToRecentList(item: RecentProjectItem): Flow {
  const list = yield* select(getRecentProjectList)
  const last = list.find(({ projectPath }) => projectPath === item.projectPath)
  const changed = yield* askHostNow(IPC_MESSAGE_SAVE_RECENT_LIST, list, item)
  if (last && changed?.[0]) {
    // The host has deleted the last one, and the launcher may be shown before it has its lists anew.
    yield effects.put(replacePreview({ last: last.previewPath, next: changed[0].previewPath }))
  }
  yield* updateRecentList(changed)
}

/** A host that did not answer must not cost the designer the list. */
export function* updateRecentList(projectList: RecentProjectItem[] | undefined): Flow {
  if (projectList) {
    yield effects.put(setRecentProjectList({ projectList }))
  }
}
