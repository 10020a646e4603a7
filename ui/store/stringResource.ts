import { createSlice, original, type PayloadAction } from '@reduxjs/toolkit'
import type { StringResourceTable } from '../../share/types/projectDocument'
import { isOfAllLanguageType } from '../../share/util/languages'
import { PredefinedComplicationStringData } from '../data/texts/complicationTexts'
import {
  convertToStringResourceByIdList,
  convertToStringResourceWrapperType,
  type StringResourceByIdList,
} from '../data/texts/stringResources'
import { systemTexts } from '../data/texts/systemTexts'
import { PredefinedWeatherStringData } from '../data/texts/weatherTexts'

/** The texts that ship with the editor, and the designer's own, which alone are saved with the project. */
type StringResourceState = { system: StringResourceTable; user: StringResourceTable }

export function getStringResourceInitialState(): StringResourceState {
  return { system: SYSTEM_TABLE, user: { default: {} } }
}

const SYSTEM_TABLE = Object.fromEntries(
  Object.keys(systemTexts).map(language => [
    language,
    {
      ...systemTexts[language],
      ...PredefinedComplicationStringData[language],
      ...PredefinedWeatherStringData[language],
    },
  ]),
) as StringResourceTable

export const stringResourceSlice = createSlice({
  name: 'stringResource',
  initialState: getStringResourceInitialState,
  reducers: {
    initStringResourceSlice: (_state, { payload }: PayloadAction<StringResourceState | undefined>) =>
      payload ? { system: payload.system, user: payload.user } : getStringResourceInitialState(),
    setSystemStringResource(state, { payload }: PayloadAction<Record<string, Record<string, string>>>) {
      Object.assign(state.system, payload)
    },
    setUserStringResource(state, { payload }: PayloadAction<StringResourceTable>) {
      state.user = payload
    },
    /** Each given record takes the place of the Text ID's old one with all its translations. */
    updateUserStringResource(state, { payload }: PayloadAction<StringResourceByIdList>) {
      // The original table, since the draft costs a hundred times as much to read.
      const table = original(state)?.user ?? state.user
      state.user = convertToStringResourceWrapperType({ ...convertToStringResourceByIdList(table), ...payload })
    },
    removeUserStringResource(state, { payload: id }: PayloadAction<string>) {
      for (const [language, texts] of Object.entries(state.user)) {
        if (language === 'default' || isOfAllLanguageType(language)) {
          delete texts[id]
        }
      }
    },
  },
})

export const {
  initStringResourceSlice,
  setSystemStringResource,
  setUserStringResource,
  updateUserStringResource,
  removeUserStringResource,
} = stringResourceSlice.actions
