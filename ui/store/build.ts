import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { NewKeyStoreRequest, NewKeyStoreResult, PackageData } from '../../share/types/build'
import type { ProjectBuildData } from '../../share/types/projectDocument'
import { cyrb53Hash } from '../../share/util/cyrb53'
import { convertPathSeparatorAsOS } from '../../share/util/platform'
import { hasNonASCII } from '../../share/util/text'
import { getPackagePrefix } from '../desktop/hostMessages'

/** The first publish data of a new project. */
const getBuildResetData = () => ({
  appVersion: '1.0.0',
  appVersionCode: 1,
  watchType: 'Analog',
  previewImagePath: 'Default Image.jpg',
  previewImageDefault: false,
  previewImageTime: '10:08:32',
  systemPreviewTime: true,
  buildType: 'AAB' as const,
})

const NO_BUILD_RESULT: ProjectBuildData['buildResult'] = { result: '', apkPath: '', pkgName: '', message: '' }
const NO_KEYSTORE_RESULT: ProjectBuildData['createNewKeyStoreResult'] = { result: '', message: '' }

export function getBuildInitialState(projectName = '', workspacePath = ''): ProjectBuildData {
  return {
    ...getBuildResetData(),
    packageName: `${getPackagePrefix() ?? ''}${toPackageName(projectName)}`,
    locationPath: getDefaultLocation(workspacePath, projectName),
    buildKeyStorePath: '',
    buildKeyStorePassword: '',
    buildKeyAlias: '',
    buildKeyPassword: '',
    rememberPassword: false,
    appLabel: { stringResId: '' },
    isBuilding: false,
    buildResult: NO_BUILD_RESULT,
    createNewKeyStoreResult: NO_KEYSTORE_RESULT,
    buildProgress: 0,
    workspacePath: '',
  }
}

/** A package's name after the project. Each of its parts has to begin with a letter, unlike the name of a file. */
function toPackageName(projectName: string): string {
  // A Mac writes accents and Korean letters in two ways.
  const name = toPlainName(projectName.normalize('NFC'))
  return hasNonASCII(name) ? `face${cyrb53Hash(name)}` : name.toLowerCase().replace(/(^|\.)(?![a-z])/g, '$1face')
}

/**
 * A project's name without what a package's can't hold. One in another alphabet stays whole: of "Луна 2" and "Ночь 2" the
 * same would be left, and a watch replaces one face by another of the same package.
 */
export function toPlainName(projectName: string): string {
  const plainName = projectName.replace(/[^\w.]/g, '')
  const isLatin = /[a-z]/i.test(plainName) && !/(?!\p{Script=Latin})\p{L}/u.test(projectName)
  return isLatin || !hasNonASCII(projectName) ? plainName : projectName
}

/** The folder of packages, until the designer chooses another one. */
export function getDefaultLocation(workspacePath: string, projectName: string): string {
  const names = [workspacePath.replace(/[\\/]+$/, ''), 'build', projectName]
  return workspacePath && convertPathSeparatorAsOS(names.filter(Boolean).join('/'))
}

/** The publish data as a project file holds them: without alias, passwords, and the state of a build. */
export const getBuildSaveData = (build: ProjectBuildData): ProjectBuildData => ({
  ...build,
  buildKeyAlias: '',
  buildKeyStorePassword: '',
  buildKeyPassword: '',
  isBuilding: false,
  buildProgress: 0,
  buildResult: NO_BUILD_RESULT,
  createNewKeyStoreResult: NO_KEYSTORE_RESULT,
})

/** The publish form as it goes to a build. */
export type BuildInfo = PackageData & Pick<ProjectBuildData, 'rememberPassword'>

/** The publish data and the state of the build. */
export const buildSlice = createSlice({
  name: 'build',
  initialState: () => getBuildInitialState(),
  reducers: {
    initBuildSlice(state, { payload }: PayloadAction<ProjectBuildData>) {
      Object.assign(state, payload)
    },
    setAppLabel(state, { payload }: PayloadAction<{ stringResId: string }>) {
      Object.assign(state.appLabel, payload)
    },
    /** Makes room for another document. Package, place and keystore stay until it brings its own. */
    clearBuildSlice(state) {
      Object.assign(state, getBuildResetData())
    },
    setBuildDataFromWorkSpace(state, { payload }: PayloadAction<{ workspacePath: string }>) {
      state.workspacePath = payload.workspacePath
    },
    /** Saves the project with this form in it, and builds it. The passwords come with the build alone. */
    publishProject(state, { payload }: PayloadAction<BuildInfo>) {
      const { buildKeyStorePassword: _storePassword, buildKeyPassword: _keyPassword, ...form } = payload
      Object.assign(state, form, { isBuilding: true, buildProgress: 0, buildResult: NO_BUILD_RESULT })
    },
    cancelPublishing(state) {
      state.isBuilding = false
    },
    startBuild(state, { payload }: PayloadAction<BuildInfo>) {
      Object.assign(state, payload)
      state.buildResult = NO_BUILD_RESULT
      state.isBuilding = true
      state.buildProgress = 0
    },
    initBuildInfo(state, { payload }: PayloadAction<Pick<BuildInfo, 'buildKeyStorePassword' | 'buildKeyPassword'>>) {
      state.buildKeyStorePassword = payload.buildKeyStorePassword
      state.buildKeyPassword = payload.buildKeyPassword
    },
    /** Takes over the publish data of a loaded document. Passwords and the state of a build stay. */
    setBuildInfo(state, { payload }: PayloadAction<ProjectBuildData>) {
      const {
        buildKeyStorePassword: _storePassword,
        buildKeyPassword: _keyPassword,
        rememberPassword: _remember,
        isBuilding: _isBuilding,
        buildResult: _result,
        createNewKeyStoreResult: _keyResult,
        buildProgress: _progress,
        workspacePath: _workspace,
        ...known
      } = payload
      Object.assign(state, known, { buildType: payload.buildType || 'AAB' })
    },
    getBuildResult(state) {
      state.buildProgress = 0
    },
    buildPackageComplete(state, { payload }: PayloadAction<{ result: ProjectBuildData['buildResult'] }>) {
      state.buildResult = payload.result
      state.isBuilding = false
    },
    buildPackageFail(state, { payload }: PayloadAction<{ errMessage: string }>) {
      state.buildResult = { ...NO_BUILD_RESULT, result: 'fail', message: payload.errMessage }
      state.isBuilding = false
    },
    buildProgress(state, { payload }: PayloadAction<{ progress: number }>) {
      state.buildProgress = payload.progress
    },
    createNewKeyStore(state, _action: PayloadAction<NewKeyStoreRequest>) {
      // The last result, of a dialog that was closed before it came.
      state.createNewKeyStoreResult = NO_KEYSTORE_RESULT
    },
    /** The new key itself stays in the form, which can still be cancelled. */
    createNewKeyStoreComplete(state, { payload: { result: reply } }: PayloadAction<{ result: NewKeyStoreResult }>) {
      const message = reply.result === 'fail' ? reply.message : ''
      state.createNewKeyStoreResult = { result: reply.result, message }
    },
    initNewKeyStoreResult(state) {
      state.createNewKeyStoreResult = NO_KEYSTORE_RESULT
    },
    createNewKeyStoreFail(state, { payload }: PayloadAction<{ errMessage: string }>) {
      state.createNewKeyStoreResult = { result: 'fail', message: payload.errMessage }
    },
    setPackageName(state, { payload }: PayloadAction<string>) {
      state.packageName = payload
    },
  },
})

export const {
  initBuildSlice,
  setAppLabel,
  clearBuildSlice,
  setBuildDataFromWorkSpace,
  publishProject,
  cancelPublishing,
  startBuild,
  initBuildInfo,
  setBuildInfo,
  getBuildResult,
  buildPackageComplete,
  buildPackageFail,
  buildProgress,
  createNewKeyStore,
  createNewKeyStoreComplete,
  initNewKeyStoreResult,
  createNewKeyStoreFail,
  setPackageName,
} = buildSlice.actions
