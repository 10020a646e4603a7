export type OptionValue = string | number | boolean | undefined
export type Option<Value extends OptionValue = OptionValue> = {
  label: string
  /** A text never equals the same number. */
  value: Value
  /** A mark for owners that draw their own rows. */
  customValue?: boolean
}
/** A group has a line above it; its label is not shown. */
export type Group<Value extends OptionValue = OptionValue> = { label: string; options: readonly Entry<Value>[] }
export type Entry<Value extends OptionValue = OptionValue> = Option<Value> | Group<Value>

/** An option with its place: in its own list, and of its group among the top-level entries. */
export type OptionRow<Value extends OptionValue = OptionValue> = {
  option: Option<Value>
  index: number
  groupIndex?: number
  /** The option begins a group below other entries. */
  hasDivider: boolean
}

const isGroupType = <Value extends OptionValue>(entry: Entry<Value>): entry is Group<Value> => 'options' in entry

/** All options in order, those of groups in groups too. */
export const listRows = <Value extends OptionValue>(entries: readonly Entry<Value>[]): OptionRow<Value>[] =>
  entries.flatMap((entry, place): OptionRow<Value>[] =>
    isGroupType(entry)
      ? listRows(entry.options).map((row, first) => ({
          ...row,
          groupIndex: place,
          hasDivider: row.hasDivider || (first === 0 && place > 0),
        }))
      : [{ option: entry, index: place, hasDivider: false }],
  )

type Choice<Value extends OptionValue> = {
  /** The text in the field. */
  text: string
  isMixed: boolean
  /** The row that all values share. */
  shared?: OptionRow<Value>
  isChecked: (row: OptionRow<Value>) => boolean
}

/**
 * Finds the choice among the options. Where every entry is a group, each value is the choice of the group at its
 * place; a list has a choice of its kind and one of its order that way.
 */
export function readChoice<Value extends OptionValue>(
  entries: readonly Entry<Value>[],
  rows: readonly OptionRow<Value>[],
  values: readonly Value[],
): Choice<Value> {
  const [first] = values
  const found = values.length > 0 ? rows.find(({ option }) => option.value === first) : undefined
  if (values.every(value => value === first) && (found || values.length <= 1)) {
    return {
      text: found?.option.label ?? '-',
      isMixed: false,
      shared: found,
      isChecked: ({ option }) => found !== undefined && option.value === found.option.value,
    }
  }
  const isPerGroup = entries.every(isGroupType)
  return {
    text: isPerGroup ? (found?.option.label ?? '') : 'Mixed',
    isMixed: !isPerGroup,
    isChecked: ({ option, groupIndex }) =>
      isPerGroup && groupIndex !== undefined && option.value === values[groupIndex],
  }
}

/** The first option that begins with what was typed, whatever its case. */
export const findByStart = (rows: readonly OptionRow[], start: string): number =>
  rows.findIndex(({ option }) => option.label.toLowerCase().startsWith(start.toLowerCase()))

/** The letters typed one after the other, and when the last one came. */
type Search = { text: string; time: number }
export const NO_SEARCH: Search = { text: '', time: 0 }
/** Milliseconds after which a letter begins another search. */
const SEARCH_PAUSE = 1000

export const continueSearch = ({ text, time }: Search, letter: string, now: number): Search => ({
  text: now - time < SEARCH_PAUSE ? text + letter : letter,
  time: now,
})
