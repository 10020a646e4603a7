import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { NoPassword } from '../../share/util/projectNames'

export type LoadProjectRequest = { password: string; dirPath: string; projectName: string }

const initialState = {
  /** Without extension; empty while no project is open. */
  projectName: '',
  /** The folder of the project's file. */
  saveLocation: '',
  password: NoPassword,
  isSaving: false,
  isLoading: false,
  /** The last save did not reach the disk. */
  hasSaveFailed: false,
  /** Fingerprint of the document as it was last loaded or saved. */
  presentState: 0,
}
export type ProjectsState = typeof initialState

/** The open project's file, and what happens to it. */
export const projectsSlice = createSlice({
  name: 'projects',
  initialState,
  reducers: {
    setProjectName(state, { payload }: PayloadAction<{ projectName: string; isSaveAs: boolean }>) {
      state.projectName = payload.projectName
    },
    setSaveLocation(state, { payload }: PayloadAction<{ workspacePath: string }>) {
      state.saveLocation = payload.workspacePath
    },
    setPassword(state, { payload }: PayloadAction<{ passwd: string }>) {
      state.password = payload.passwd
    },
    savePresentState(state, { payload }: PayloadAction<{ presentState: number }>) {
      state.presentState = payload.presentState
    },
    /** A request, like the next one: the flow asks the designer for a file. */
    newProject(_state, _action: PayloadAction<{ projectName: string; workspacePath: string }>) {},
    openProject() {},
    saveProject(state) {
      state.isSaving = true
      state.hasSaveFailed = false
    },
    saveSuccess(state) {
      state.isSaving = false
    },
    saveFail(state) {
      state.isSaving = false
      state.hasSaveFailed = true
    },
    loadProject(state, _action: PayloadAction<LoadProjectRequest>) {
      state.isLoading = true
    },
    loadSuccess(state) {
      state.isLoading = false
    },
    loadFail(state) {
      state.isLoading = false
    },
  },
})

export const {
  setProjectName,
  setSaveLocation,
  setPassword,
  savePresentState,
  newProject,
  openProject,
  saveProject,
  saveSuccess,
  saveFail,
  loadProject,
  loadSuccess,
  loadFail,
} = projectsSlice.actions
