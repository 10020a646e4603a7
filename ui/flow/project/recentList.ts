import * as effects from 'redux-saga/effects'
import { IPC_MESSAGE_SAVE_RECENT_LIST } from '../../../share/constant/ipcMessages'
import type { RecentProjectItem } from '../../../share/types/project'
import { setRecentProjectList } from '../../store/persistence'
import { getRecentProjectList } from '../../store/select/panels'
import { askHostNow, type Flow, select } from '../effects'

/** Puts the project at the head of the recent list. */
export function* addToRecentList(item: RecentProjectItem): Flow {
  const list = yield* select(getRecentProjectList)
  yield* updateRecentList(yield* askHostNow(IPC_MESSAGE_SAVE_RECENT_LIST, list, item))
}

/** A host that did not answer must not cost the designer the list. */
export function* updateRecentList(projectList: RecentProjectItem[] | undefined): Flow {
  if (projectList) {
    yield effects.put(setRecentProjectList({ projectList }))
  }
}
