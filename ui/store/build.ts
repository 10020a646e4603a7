import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { ProjectBuildData } from '../../share/types/projectDocument'
import { getPackagePrefix } from '../desktop/hostMessages'

/** What a new project's publish data begin with. */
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
    packageName: `${getPackagePrefix() ?? ''}${projectName.toLowerCase()}`,
    locationPath: workspacePath && joinAsSystem(workspacePath, 'build', projectName),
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

/** With the separator that the folder itself has. */
function joinAsSystem(folder: string, ...names: string[]): string {
  const separator = folder.includes('\\') ? '\\' : '/'
  return [folder.replace(/[\\/]+$/, ''), ...names].filter(Boolean).join(separator)
}

/** The publish data as a project file holds them: without alias, passwords and results. */
export const getBuildSaveData = (build: ProjectBuildData): ProjectBuildData => ({
  ...build,
  buildKeyAlias: '',
  buildKeyStorePassword: '',
  buildKeyPassword: '',
  buildResult: NO_BUILD_RESULT,
  createNewKeyStoreResult: NO_KEYSTORE_RESULT,
})

/** What the designer publishes with. */
export const buildSlice = createSlice({
  name: 'build',
  initialState: () => getBuildInitialState(),
  reducers: {
    initBuildSlice(state, { payload }: PayloadAction<ProjectBuildData>) {
      Object.assign(state, payload)
    },
    clearBuildSlice(state) {
      Object.assign(state, getBuildResetData())
    },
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
  },
})

export const { initBuildSlice, clearBuildSlice, setBuildInfo } = buildSlice.actions
