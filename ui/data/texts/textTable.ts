import type { StringResourceTable } from '../../../share/types/projectDocument'
import { deepFreeze } from '../../../share/util/deepFreeze'

/** A language key, and its texts in the order of the Text IDs. */
export type TextRow = readonly [language: string, ...texts: string[]]

export function makeTextTable(ids: readonly string[], rows: readonly TextRow[]): StringResourceTable {
  const tables = rows.map(([language, ...texts]) => [
    language,
    Object.fromEntries(ids.map((id, at) => [id, texts[at] ?? ''])),
  ])
  return deepFreeze(Object.fromEntries(tables))
}
