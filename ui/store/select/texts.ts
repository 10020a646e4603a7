import type { StringResourceTable } from '../../../share/types/projectDocument'
import { getLanguageLocaleFallbackList, isOfLanguageValueType } from '../../../share/util/languages'
import { getOwn } from '../../../share/util/objects'
import { dropEmptyTexts } from '../../../share/util/textIds'
import { convertToStringResourceByIdList, type StringResourceByIdInfo } from '../../data/texts/stringResources'
import { createDocumentSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getLanguageLocale } from './watchData'

/** The texts that ship with the editor, the designer's own, or both, of which the designer's win. */
type TextScope = 'system' | 'user' | 'all'
type Texts = Readonly<Record<string, string>>

export const getSystemStringResourceValue = (state: RootState): StringResourceTable => state.stringResource.system
export const getUserStringResourceValue = (state: RootState): StringResourceTable => state.stringResource.user

/** One text for each Text ID: in the first language of the list that has it, else the default one. */
export function resolveStringResource(table: StringResourceTable, fallbackList: readonly string[]): Texts {
  return Object.assign({}, table.default, ...fallbackList.toReversed().map(language => dropEmptyTexts(table[language])))
}

const getFallbackList = createDocumentSelector([getLanguageLocale], locale =>
  isOfLanguageValueType(locale) ? getLanguageLocaleFallbackList(locale) : [],
)

const current = selectTexts((table, fallbackList) => resolveStringResource(table, fallbackList))
const defaults = selectTexts(table => table.default)

function selectTexts(resolve: (table: StringResourceTable, fallbackList: readonly string[]) => Texts) {
  const system = createDocumentSelector([getSystemStringResourceValue, getFallbackList], resolve)
  const user = createDocumentSelector([getUserStringResourceValue, getFallbackList], resolve)
  const all = createDocumentSelector([system, user], (own, added): Texts => ({ ...own, ...added }))
  return { system, user, all }
}

/** The texts in the language of the preview. */
export const getCurrentStringResourceMap = (state: RootState, scope: TextScope): Texts => current[scope](state)
export const getDefaultStringResourceMap = (state: RootState, scope: TextScope): Texts => defaults[scope](state)

export const getStringResourceValueByKey = (state: RootState, id: string): string | undefined =>
  getOwn(getCurrentStringResourceMap(state, 'all'), id)

export const getSystemTextIdInStringResource = createDocumentSelector([defaults.system], texts => Object.keys(texts))
const getUserTextIdInStringResource = createDocumentSelector([defaults.user], texts => Object.keys(texts))
export const getAllTextIdInStringResource = createDocumentSelector(
  [getSystemTextIdInStringResource, getUserTextIdInStringResource],
  (system, user) => [...new Set([...system, ...user])],
)

export const isSystemStringResource = (state: RootState, id: string): boolean =>
  Object.hasOwn(defaults.system(state), id)
export const isStringResourceIdIncluded = (state: RootState, id: string, scope: 'user' | 'all' = 'all'): boolean =>
  Object.hasOwn(defaults[scope](state), id)

/** The designer's texts with their translations, by their Text IDs. */
export const getUserTextsById = createDocumentSelector([getUserStringResourceValue], convertToStringResourceByIdList)
/** One of the designer's texts with its translations. */
export const getUserStringResourceById = (state: RootState, id: string): StringResourceByIdInfo | undefined =>
  getOwn(getUserTextsById(state), id)

/** The entries whose Text ID holds the text, whatever its case. */
export function filterStringResource(texts: Texts, text: string): [id: string, text: string][] {
  const wanted = text.toLowerCase()
  return Object.entries(texts).filter(([id]) => id.toLowerCase().includes(wanted))
}
