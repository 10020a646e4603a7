import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { RgbaColor } from '../../share/types/color'
import type { RecentProjectItem } from '../../share/types/project'
import { makeSetter } from './makeSetter'

const opaque = (r: number, g: number, b: number): RgbaColor => ({ r, g, b, a: 255 })

export const DefaultRecentColorList: readonly RgbaColor[] = [
  opaque(255, 106, 106),
  opaque(70, 169, 255),
  opaque(194, 255, 70),
  opaque(255, 177, 70),
  opaque(164, 64, 255),
  opaque(101, 134, 173),
  opaque(64, 139, 244),
  opaque(238, 81, 145),
]

const initialState = {
  conditionalLineViewVisibility: false,
  layerViewVisibility: true,
  /** Whether the panel with the frames of image sequences is shown. */
  multimediaViewVisibility: false,
  propertyViewVisibility: true,
  runViewVisibility: false,
  recentProjectList: [] as RecentProjectItem[],
  horizontalGuidelines: [] as number[],
  verticalGuidelines: [] as number[],
  /** The keystore of the last build. */
  keyStoreInfo: { keyStorePath: '', keyAlias: '' },
  /** The address that was typed last. */
  ipAdressInfo: '',
  softwareVersionUpdateVisibility: false,
  /** The time of the last check for an update, in milliseconds since 1970. */
  softwareVersionAccessTime: 0,
  /** The colours used last, the newest first. */
  recentColorList: [...DefaultRecentColorList],
  /** The version of the application that ran last. */
  toolVersion: '0.0.0',
}

const set = makeSetter<typeof initialState>()

/** The part of the editor's state that outlives a run. It never holds a password. */
export const persistenceSlice = createSlice({
  name: 'persistence',
  initialState,
  reducers: {
    // Timeline and frame panel take the same place, so that one hides the other.
    setConditionalLineViewVisibility(state, { payload }: PayloadAction<boolean>) {
      state.multimediaViewVisibility = false
      state.conditionalLineViewVisibility = payload
    },
    setMultimediaViewVisibility(state, { payload }: PayloadAction<boolean>) {
      if (payload) {
        state.conditionalLineViewVisibility = false
      }
      state.multimediaViewVisibility = payload
    },
    toggleLayerViewVisibility(state) {
      state.layerViewVisibility = !state.layerViewVisibility
    },
    togglePropertyViewVisibility(state) {
      state.propertyViewVisibility = !state.propertyViewVisibility
    },
    toggleRunViewVisibility(state) {
      state.runViewVisibility = !state.runViewVisibility
    },
    setRecentProjectList(state, { payload }: PayloadAction<{ projectList: RecentProjectItem[] }>) {
      state.recentProjectList = payload.projectList
    },
    clearGuidelines(state) {
      state.horizontalGuidelines = []
      state.verticalGuidelines = []
    },
    setHorizontalGuidelines(state, { payload }: PayloadAction<{ guidelines: number[] }>) {
      state.horizontalGuidelines = payload.guidelines
    },
    setVerticalGuidelines(state, { payload }: PayloadAction<{ guidelines: number[] }>) {
      state.verticalGuidelines = payload.guidelines
    },
    /** Keeps these two fields alone, though it may be given a whole build request. */
    setKeyStoreInfo(state, { payload }: PayloadAction<{ buildKeyStorePath: string; buildKeyAlias: string }>) {
      state.keyStoreInfo = { keyStorePath: payload.buildKeyStorePath, keyAlias: payload.buildKeyAlias }
    },
    setIPAddressInfo(state, { payload }: PayloadAction<{ ip: string }>) {
      state.ipAdressInfo = payload.ip
    },
    setSoftwareVersionUpdateVisibility: set('softwareVersionUpdateVisibility'),
    setSoftwareVersionAccessTime: set('softwareVersionAccessTime'),
    setRecentColorList(state, { payload }: PayloadAction<{ color: RgbaColor[] }>) {
      state.recentColorList = payload.color
    },
    setToolVersion: set('toolVersion'),
  },
})

export const {
  setConditionalLineViewVisibility,
  setMultimediaViewVisibility,
  toggleLayerViewVisibility,
  togglePropertyViewVisibility,
  toggleRunViewVisibility,
  setRecentProjectList,
  clearGuidelines,
  setHorizontalGuidelines,
  setVerticalGuidelines,
  setKeyStoreInfo,
  setIPAddressInfo,
  setSoftwareVersionUpdateVisibility,
  setSoftwareVersionAccessTime,
  setRecentColorList,
  setToolVersion,
} = persistenceSlice.actions
