import { put } from 'redux-saga/effects'
import { NEW_NAME } from '../../../share/util/projectNames'
import { getBuildInitialState, setBuildInfo } from '../../store/build'
import { getBuildData } from '../../store/select/build'
import { getSaveLocation } from '../../store/select/projects'
import { getUserStringResourceById } from '../../store/select/texts'
import { updateUserStringResource } from '../../store/stringResource'
import { type Flow, select } from '../effects'

/**
 * The package, its place and the label that were proposed for a project without a name follow its first real one: two
 * such faces would replace each other on the watch.
 */
export function* takeFirstName(projectName: string): Flow {
  if (projectName.startsWith(`${NEW_NAME}_`)) {
    return // a copy of one without a name has none, either
  }
  const build = yield* select(getBuildData)
  if (build.buildKeyStorePath !== '') {
    return // it has been sent to be published, and stores know it by its package
  }
  if (build.packageName === getBuildInitialState(NEW_NAME).packageName) {
    const { packageName, locationPath } = getBuildInitialState(projectName, yield* select(getSaveLocation))
    yield put(setBuildInfo({ ...build, packageName, locationPath }))
  }
  const { stringResId } = build.appLabel
  const label = yield* select(state => getUserStringResourceById(state, stringResId))
  if (label?.defaultValue === NEW_NAME) {
    yield put(updateUserStringResource({ [stringResId]: { ...label, defaultValue: projectName } }))
  }
}
