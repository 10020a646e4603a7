import { MAX_TEXT_INPUT_LENGTH } from '../../../share/constant/limits'
import type { ProfileType } from '../../../share/types/projectDocument'
import { getFunctions } from '../../data/expression/functionHelp'
import type { FieldKind } from '../../data/expression/tagGroups'
import { getTags } from '../../data/expression/tags'

/** Whether some "[" has no "]" yet. The first "]" without a "[" ends the search. */
export function isBracketOpened(text: string): boolean {
  let open = 0
  for (const letter of text) {
    if (letter === '[') {
      open++
    } else if (letter === ']' && --open < 0) {
      return false
    }
  }
  return open > 0
}

/** The place of the last blank or "]" before the caret; -1 for none. */
function getSeparatorIndex(text: string, caret: number): number {
  const before = text.slice(0, caret)
  return Math.max(before.lastIndexOf(' '), before.lastIndexOf(']'))
}

/** The text that is typed at the caret: a tag from its "[" on, else a word. */
export const getSearchText = (text: string, caret: number): string => text.slice(getSearchStart(text, caret), caret)

function getSearchStart(text: string, caret: number): number {
  const bracket = text.slice(0, caret).lastIndexOf('[')
  return isBracketOpened(text) && bracket >= 0 ? bracket : getSeparatorIndex(text, caret) + 1
}

/** "[battp" finds "[BATT_PER]". */
export function isMatchedWithSearchText(label: string, search: string): boolean {
  const simplify = (text: string) => text.replaceAll('_', '').toLowerCase()
  return simplify(label).includes(simplify(search.replace(/^\[/, '')))
}

/** The options that the arrow keys go through: the tags that match, and all functions. */
export function getFilteredOptions(profile: ProfileType, kind: FieldKind, search: string): string[] {
  const tags = getTags(profile)[kind].flatMap(({ options }) => options)
  const functions = getFunctions(profile)[kind].flatMap(({ options }) => options)
  return [...tags.filter(({ label }) => isMatchedWithSearchText(label, search)), ...functions].map(({ value }) => value)
}

/** Puts the option in place of what is searched for, else at the caret. Nothing where the text gets too long. */
export function insertOption(
  text: string,
  caret: number,
  option: string,
  isSearching: boolean,
): { text: string; caret: number } | undefined {
  if (text.length + option.length > MAX_TEXT_INPUT_LENGTH) {
    return undefined
  }
  const start = isSearching ? getSearchStart(text, caret) : caret
  return { text: text.slice(0, start) + option + text.slice(caret), caret: start + option.length }
}
