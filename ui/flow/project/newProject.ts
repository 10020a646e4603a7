import * as effects from 'redux-saga/effects'
import { NoPassword } from '../../../share/util/projectNames'
import { getAppLabelStringResourceId } from '../../../share/util/textIds'
import { newDataSources } from '../../data/dataSources'
import { getUnsupportedDataSources } from '../../data/unsupportedDataSources'
import { clearBuildSlice, getBuildInitialState, initBuildSlice, setAppLabel, toPlainName } from '../../store/build'
import { initClipboardSlice } from '../../store/clipboard'
import { initConditionalLineSlice } from '../../store/conditionalLine'
import { initDataSources } from '../../store/dataSource'
import { initEditorSlice } from '../../store/editor/editor'
import { clearHistory } from '../../store/history'
import { initProjectSlice, savePresentState, setPassword, setProjectName, setSaveLocation } from '../../store/projects'
import type { NewProjectRequest } from '../../store/projectsState'
import { getBuildAppLabel, getBuildData } from '../../store/select/build'
import { getIsOpening, getProjectName } from '../../store/select/projects'
import { isStringResourceIdIncluded } from '../../store/select/texts'
import { loadSettings, newSettings } from '../../store/setting'
import { initStringResourceSlice, updateUserStringResource } from '../../store/stringResource'
import { initWatchfaceSlice } from '../../store/watchface/document'
import { getWatchfaceInitialState } from '../../store/watchface/state'
import { type Flow, select } from '../effects'
import { replaceRoute } from '../route'
import { getProjectJSONHash, makeProjectData } from './projectDocument'

/** Opens an empty face of a kind, which gets its file with the first save. */
export function* newProjectSaga({ payload }: { payload: NewProjectRequest }): Flow {
  if (yield* select(getIsOpening)) {
    // The project that is on its way would fill the new face.
    return
  }
  const { projectName, workspacePath, isCopy, ...kind } = payload
  const settings = newSettings(kind)
  yield* resetStore(settings)
  yield effects.put(setSaveLocation({ workspacePath }))
  yield effects.put(setProjectName({ projectName: projectName.trim(), isSaveAs: false }))
  yield effects.put(setPassword({ passwd: NoPassword }))
  // The build of the last project goes on, and would else tell its end to a build of this one.
  const { isBuilding, buildProgress } = yield* select(getBuildData)
  const build = getBuildInitialState(toPlainName(projectName), workspacePath)
  yield effects.put(initBuildSlice({ ...build, isBuilding, buildProgress }))
  yield effects.put(loadSettings(settings))
  yield effects.put(initDataSources(newDataSources(getUnsupportedDataSources(settings.profileType))))
  yield effects.put(clearHistory())
  yield* saveProjectJSONState()
  if (!isCopy) {
    replaceRoute('/editor')
  }
}

/** Begins another document of this size, or of the size of a watch. */
export function* resetStore(size?: { width: number; height: number }): Flow {
  yield effects.put(initWatchfaceSlice(getWatchfaceInitialState(size && { w: size.width, h: size.height })))
  yield effects.put(initEditorSlice())
  yield effects.put(initProjectSlice())
  yield effects.put(initClipboardSlice())
  yield effects.put(initConditionalLineSlice())
  yield effects.put(initStringResourceSlice())
  yield effects.put(clearBuildSlice())
}

/** The document counts as unchanged from now on. */
export function* saveProjectJSONState(): Flow {
  const document = makeProjectData(yield* select(state => state))
  yield effects.put(savePresentState({ presentState: getProjectJSONHash(document) }))
}

/** The package's name is one of the designer's texts, so that it can be translated. */
export function* updateLocalizedAppLabel(): Flow {
  const name = yield* select(getProjectName)
  const known = (yield* select(getBuildAppLabel)).stringResId
  const stringResId = known || getAppLabelStringResourceId(name)
  if (yield* select(state => isStringResourceIdIncluded(state, stringResId, 'user'))) {
    return
  }
  if (!known) {
    yield effects.put(setAppLabel({ stringResId }))
  }
  yield effects.put(updateUserStringResource({ [stringResId]: { defaultValue: name, localizationArray: [] } }))
}
