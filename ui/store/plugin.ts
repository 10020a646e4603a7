import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import type { Plugin } from '../../share/types/plugin'
import type { ProjectSettingBucket } from '../../share/types/pluginCode'

type PluginState = { pluginList: Plugin[]; customProjectSettingBuckets: ProjectSettingBucket[] }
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
    /** Takes over the host's list of plug-ins. */
    setPluginList(state, { payload }: PayloadAction<{ pluginList: Plugin[] }>) {
      state.pluginList = payload.pluginList
    },
    addCustomProjectSettingBucket(state, { payload }: PayloadAction<ProjectSettingBucket>) {
      removeSettingBucket(state, payload.id)
      state.customProjectSettingBuckets.push(payload)
    },
    removeCustomProjectSettingBucket(state, { payload: id }: PayloadAction<string>) {
      removeSettingBucket(state, id)
    },
  },
})

export const { setPluginList, addCustomProjectSettingBucket, removeCustomProjectSettingBucket } = pluginSlice.actions
