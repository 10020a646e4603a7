/** The only kind of project in which an option is offered, or "ALL". */
export type OptionProfile = 'ALL' | 'watch'

/** A tag that a designer can insert, with what the help shows about it. */
export type TagOption = {
  label: string
  value: string
  description: string
  range: string
  examples: string
  type: 'number' | 'string'
  profile: OptionProfile
}
export type FunctionOption = {
  label: string
  value: string
  description: string
  expressionExample: string
  examples: string
  type: 'number' | 'string' | 'number or string'
  profile: OptionProfile
}
export type OptionGroup<Option extends TagOption | FunctionOption> = { label: string; options: readonly Option[] }
/** The kind of field for which options are offered: a text, a number, or one that takes a moment alone. */
export type FieldKind = 'text' | 'number' | 'icu'

/** Leaves out the options of other profiles, and the groups that are empty then. */
export function filterGroups<Group extends OptionGroup<TagOption | FunctionOption>>(
  groups: readonly Group[],
  profiles: readonly string[],
): Group[] {
  return groups
    .map(group => ({ ...group, options: group.options.filter(({ profile }) => profiles.includes(profile)) }))
    .filter(({ options }) => options.length > 0)
}

export function isFunctionOption(option: TagOption | FunctionOption): option is FunctionOption {
  return 'expressionExample' in option
}
