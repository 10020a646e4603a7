import { expect, test, vi } from 'vitest'
import * as channel from '../../../share/constant/ipcMessages'
import type { ProjectListItem } from '../../../share/types/project'
import { provideHost } from '../../desktop/hostMessages'
import { changeZoomLevelByOffset } from '../editor/editor'
import { loadProjectListSuccess, setProjectSortOrderType, setSearchText } from '../projects'
import { makeStore } from '../testStore'
import { getFilteredProjectList } from './projects'

test('the host sorts a list once for each change of the list or the choices, and of nothing else', () => {
  const sort = vi.fn((list: ProjectListItem[]) => list.toReversed())
  const stop = provideHost({
    [channel.IPC_MESSAGE_SORT_PROJECT_LIST]: sort,
    [channel.IPC_MESSAGE_FILTER_PROJECT_LIST_BY_PLUGIN]: (list: ProjectListItem[]) => list,
  })
  const projectList = Array.from({ length: 300 }, (_, at) => ({
    projectInfo: { projectName: `Face ${at}`, projectDir: '/faces', isEncrypted: false },
    thumbnail: '',
    isStarred: 'none' as const,
  }))
  const { dispatch, getState } = makeStore()
  dispatch(loadProjectListSuccess({ pageInfo: 'recent', projectList }))
  const getNames = () => getFilteredProjectList(getState(), 'recent').map(({ projectInfo }) => projectInfo.projectName)

  expect(getNames()[0]).toBe('Face 299')
  dispatch(setSearchText({ info: 'face 7' }))
  expect(getNames()).toHaveLength(11)
  for (let step = 0; step < 10; step++) {
    dispatch(changeZoomLevelByOffset({ level: 0.1, min: 0.1, max: 4 }))
    getNames()
  }
  expect([sort.mock.calls.length, getState().editor.zoomLevel]).toEqual([1, 2])
  dispatch(setProjectSortOrderType({ page: 'recent', sortType: 'descending' }))
  getNames()
  expect(sort).toHaveBeenCalledTimes(2)
  stop()
})
