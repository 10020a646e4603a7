import type { StringResourceTable } from '../../../share/types/projectDocument'
import { isOfAllLanguageType } from '../../../share/util/languages'

/** One Text ID with all its texts, as the dialogs edit it. */
export type StringResourceByIdInfo = {
  defaultValue: string
  /** `langLoc` is a language key, such as "en" or "en_GB". */
  localizationArray: { langLoc: string; value: string }[]
}
export type StringResourceByIdList = Record<string, StringResourceByIdInfo>

export const initStringResourceByIdInfo = (): StringResourceByIdInfo => ({ defaultValue: '', localizationArray: [] })

/** Text IDs stand in the order in which the tables first name them. Tables of unknown languages are dropped. */
export function convertToStringResourceByIdList(table: StringResourceTable): StringResourceByIdList {
  // Not a plain record, since "constructor" is a Text ID as good as any other.
  const infos = new Map<string, StringResourceByIdInfo>()
  for (const [language, texts] of Object.entries(table)) {
    if (language !== 'default' && !isOfAllLanguageType(language)) {
      continue
    }
    for (const [id, value] of Object.entries(texts)) {
      const info = infos.get(id) ?? initStringResourceByIdInfo()
      infos.set(id, info)
      if (language === 'default') {
        info.defaultValue = value
      } else {
        info.localizationArray.push({ langLoc: language, value })
      }
    }
  }
  return Object.fromEntries(infos)
}

export function convertToStringResourceWrapperType(byId: StringResourceByIdList): StringResourceTable {
  const table: StringResourceTable = { default: {} }
  for (const [id, { defaultValue, localizationArray }] of Object.entries(byId)) {
    table.default[id] = defaultValue
    for (const { langLoc, value } of localizationArray) {
      table[langLoc] ??= {}
      table[langLoc][id] = value
    }
  }
  return table
}

/** The Text IDs that an import would overwrite. */
export function getDuplicateStringResourceIds(a: object, b: object): string[] {
  return Object.keys(a).filter(id => Object.hasOwn(b, id))
}
