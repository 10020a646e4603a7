import { put } from 'redux-saga/effects'
import { NEW_NAME } from '../../../share/util/projectNames'
import { getBuildInitialState, setPackageName } from '../../store/build'
import { getBuildAppLabel, getBuildPackageName } from '../../store/select/build'
import { getUserStringResourceById } from '../../store/select/texts'
import { updateUserStringResource } from '../../store/stringResource'
import { type Flow, select } from '../effects'

/**
 * The package and the label that were proposed for a project without a name follow its first real one: two such faces
 * would replace each other on the watch.
 */
export function* takeFirstName(projectName: string): Flow {
  if (projectName.startsWith(`${NEW_NAME}_`)) {
    return // a copy of one without a name has none, either
  }
  if ((yield* select(getBuildPackageName)) === getProposedPackage(NEW_NAME)) {
    yield put(setPackageName(getProposedPackage(projectName)))
  }
  const { stringResId } = yield* select(getBuildAppLabel)
  const label = yield* select(state => getUserStringResourceById(state, stringResId))
  if (label?.defaultValue === NEW_NAME) {
    yield put(updateUserStringResource({ [stringResId]: { ...label, defaultValue: projectName } }))
  }
}

const getProposedPackage = (projectName: string): string => getBuildInitialState(projectName).packageName
