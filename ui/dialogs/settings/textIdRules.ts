import type { StringResourceTable } from '../../../share/types/projectDocument'
import { isInvalidStringResourceId, isStartwithAlphabet } from '../../../share/util/textIds'
import {
  convertToStringResourceByIdList,
  type StringResourceByIdInfo,
  type StringResourceByIdList,
} from '../../data/texts/stringResources'

const ID_FIRSTLETTER_ERROR_MSG = 'Please use alphabet as the first character.'
const ID_RESTRICTION_ERROR_MSG = 'Please use alphabet, number, dot(.) and underbar(_) only.'
const LONG_NAME_ERROR_MSG = 'The value is too long. It should be less than 255 characters.'
const MAX_TEXT_LENGTH = 255

/** An empty Text ID is not wrong yet. */
export function findTextIdFault(textId: string): string | undefined {
  if (textId === '') {
    return undefined
  }
  if (!isStartwithAlphabet(textId)) {
    return ID_FIRSTLETTER_ERROR_MSG
  }
  return isInvalidStringResourceId(textId) ? ID_RESTRICTION_ERROR_MSG : undefined
}

export const findTextFault = (text: string): string | undefined =>
  text.length > MAX_TEXT_LENGTH ? LONG_NAME_ERROR_MSG : undefined

export const isSameText = (a: StringResourceByIdInfo, b: StringResourceByIdInfo): boolean =>
  a.defaultValue === b.defaultValue &&
  a.localizationArray.length === b.localizationArray.length &&
  a.localizationArray.every(({ langLoc, value }, index) => {
    const other = b.localizationArray[index]
    return other?.langLoc === langLoc && other.value === value
  })

/** The texts of an archive, without those that ship with the editor. */
export function readImportedTexts(table: StringResourceTable, systemIds: readonly string[]): StringResourceByIdList {
  const system = new Set(systemIds)
  const entries = Object.entries(convertToStringResourceByIdList(table))
  return Object.fromEntries(entries.filter(([id]) => !system.has(id)))
}

/** The archive wins, language by language. Texts that it lacks stay as they are listed. */
export function mergeTexts(
  listed: StringResourceByIdList,
  imported: StringResourceByIdList,
  { default: importedDefaults }: StringResourceTable,
): StringResourceByIdList {
  const merged = Object.entries(imported).map(([id, text]) => {
    const known = Object.hasOwn(listed, id) ? listed[id] : undefined
    if (!known) {
      return [id, text]
    }
    const texts = new Map([...known.localizationArray, ...text.localizationArray].map(one => [one.langLoc, one]))
    const defaultValue = Object.hasOwn(importedDefaults, id) ? text.defaultValue : known.defaultValue
    return [id, { defaultValue, localizationArray: [...texts.values()] }]
  })
  return Object.fromEntries(merged)
}
