import { put } from 'redux-saga/effects'
import { IPC_MESSAGE_CONFIRM_APP_CLOSE } from '../../../share/constant/ipcMessages'
import { type CallerName, openProject } from '../../store/projects'
import { askHostNow, type Flow } from '../effects'
import { replaceRoute } from '../route'
import { openProjectDirectlySaga } from './openProject'

/** What leaves the open project. The question whether to save it is still to come, so each goes on at once. */
export function* goOnSaga({ payload }: { payload: { name: CallerName } }): Flow {
  switch (payload.name) {
    case 'close':
    case 'closeAll':
      yield* askHostNow(IPC_MESSAGE_CONFIRM_APP_CLOSE)
      break
    case 'SecondInstance':
      yield* openProjectDirectlySaga()
      break
    case 'open':
      yield put(openProject())
      break
    default:
      replaceRoute('/')
  }
}
