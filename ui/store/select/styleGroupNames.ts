import { isOfLanguageValueType } from '../../../share/util/languages'
import { getStyleSetFormattedString } from '../../../share/util/textIds'
import { isSystemStringResourceId } from '../../data/texts/systemTexts'
import type { RootState } from '../rootReducer'
import { getStyleGroupInfoByGroupId } from './styleGroups'
import { getValidStyleGroups } from './styles'
import { getStringResourceValueByKey } from './texts'
import { getLanguageLocale } from './watchData'

// The names that the wearer reads of style sets and their options, in the language of the preview.

export function getStyleGroupName(state: RootState, id: string): string {
  const position = getValidStyleGroups(state).findIndex(entry => entry.id === id)
  const entry = getValidStyleGroups(state)[position]
  return entry ? (getName(state, entry.stringResId, position) ?? entry.name) : ''
}

export function getStyleOptionName(state: RootState, id: string, index: number): string {
  const textId = getStyleGroupInfoByGroupId(state, id)?.styleOptions[index]?.stringResId ?? ''
  return getName(state, textId, index) ?? textId
}

/** A name by its Text ID; nothing for a text that is gone. Our own names tell the place, such as "2nd option". */
function getName(state: RootState, textId: string, position: number): string | undefined {
  const text = getStringResourceValueByKey(state, textId)
  const locale = getLanguageLocale(state)
  return isSystemStringResourceId(textId) && isOfLanguageValueType(locale)
    ? getStyleSetFormattedString(text, locale, position + 1)
    : text
}
