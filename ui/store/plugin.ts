import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { Plugin } from '../../share/types/plugin'
import type { ProfileType, ProjectSettings } from '../../share/types/projectDocument'

/** A kind of project that a plug-in brings, with what else the plug-in notes in it. */
export type CustomProjectSettingBucket = {
  id: string
  width: number
  height: number
  shape: ProjectSettings['shape']
  profile?: ProfileType
  pluginName?: string
  name?: string
  hints?: Record<string, unknown> & { TYPE: string }
  cornerRadius?: number
  [more: string]: unknown
}

type PluginState = { pluginList: Plugin[]; customProjectSettingBuckets: CustomProjectSettingBucket[] }
const initialState: PluginState = { pluginList: [], customProjectSettingBuckets: [] }

function removeSettingBucket(state: PluginState, id: string): void {
  const index = state.customProjectSettingBuckets.findIndex(bucket => bucket.id === id)
  if (index >= 0) {
    state.customProjectSettingBuckets.splice(index, 1)
  }
}

export const pluginSlice = createSlice({
  name: 'plugin',
  initialState,
  reducers: {
    /** As the host has them. */
    setPluginList(state, { payload }: PayloadAction<{ pluginList: Plugin[] }>) {
      state.pluginList = payload.pluginList
    },
    addCustomProjectSettingBucket(state, { payload }: PayloadAction<CustomProjectSettingBucket>) {
      removeSettingBucket(state, payload.id)
      state.customProjectSettingBuckets.push(payload)
    },
    removeCustomProjectSettingBucket(state, { payload: id }: PayloadAction<string>) {
      removeSettingBucket(state, id)
    },
  },
})

export const { setPluginList, addCustomProjectSettingBucket, removeCustomProjectSettingBucket } = pluginSlice.actions
