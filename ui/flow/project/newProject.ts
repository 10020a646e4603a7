import * as effects from 'redux-saga/effects'
import { NoPassword } from '../../../share/util/projectNames'
import { newDataSources } from '../../data/dataSources'
import { clearBuildSlice, getBuildInitialState, initBuildSlice } from '../../store/build'
import { initConditionalLineSlice } from '../../store/conditionalLine'
import { initDataSources } from '../../store/dataSource'
import { initEditorSlice } from '../../store/editor/editor'
import { clearHistory } from '../../store/history'
import { savePresentState, setPassword, setProjectName, setSaveLocation } from '../../store/projects'
import { getDefaultSettings, loadSettings } from '../../store/setting'
import { initStringResourceSlice } from '../../store/stringResource'
import { initWatchfaceSlice } from '../../store/watchface/document'
import { getWatchfaceInitialState } from '../../store/watchface/state'
import { type Flow, select } from '../effects'
import { replaceRoute } from '../route'
import { getProjectJSONHash, makeProjectData } from './projectDocument'

/** Opens an empty face, which gets its file with the first save. */
export function* newProjectSaga({ payload }: { payload: { projectName: string; workspacePath: string } }): Flow {
  const { projectName, workspacePath } = payload
  const settings = getDefaultSettings()
  yield* initStore(settings)
  yield effects.put(setSaveLocation({ workspacePath }))
  yield effects.put(setProjectName({ projectName: projectName.trim(), isSaveAs: false }))
  yield effects.put(setPassword({ passwd: NoPassword }))
  yield effects.put(initBuildSlice(getBuildInitialState(projectName.replace(/[^\w.]/g, ''), workspacePath)))
  yield effects.put(loadSettings(settings))
  yield effects.put(initDataSources(newDataSources()))
  yield effects.put(clearHistory())
  yield* saveProjectJSONState()
  replaceRoute('/editor')
}

/** Begins another document of this size. */
export function* initStore({ width, height }: { width: number; height: number }): Flow {
  yield effects.put(initWatchfaceSlice(getWatchfaceInitialState({ w: width, h: height })))
  yield effects.put(initEditorSlice())
  yield effects.put(initConditionalLineSlice())
  yield effects.put(initStringResourceSlice())
  yield effects.put(clearBuildSlice())
}

/** From now on the document counts as unchanged. */
export function* saveProjectJSONState(): Flow {
  const document = makeProjectData(yield* select(state => state))
  yield effects.put(savePresentState({ presentState: getProjectJSONHash(document) }))
}
