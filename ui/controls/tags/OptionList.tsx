import { memo, type Ref } from 'react'
import type { ProfileType } from '../../../share/types/projectDocument'
import { getFunctions } from '../../data/expression/functionHelp'
import { type FieldKind, type FunctionOption, isFunctionOption, type TagOption } from '../../data/expression/tagGroups'
import { getTags } from '../../data/expression/tags'
import { classes } from '../classes'
import styles from './Expression.module.css'
import { isMatchedWithSearchText } from './tagSearch'

type OptionListProps = {
  ref: Ref<HTMLDivElement>
  id: string
  profile: ProfileType
  tagType: FieldKind
  search: string
  picked: string | undefined
  onPick: (value: string) => void
}

/** Tags and functions; during a search, the matching tags alone. */
export function OptionList({ ref, id, profile, tagType, search, picked, onPick }: OptionListProps) {
  const groups = getTags(profile)
    [tagType].map(({ label, options }) => ({
      label,
      options: options.filter(option => isMatchedWithSearchText(option.label, search)),
    }))
    .filter(({ options }) => options.length > 0)
  const row = (option: TagOption | FunctionOption) => (
    <Option key={option.value} id={`${id}${option.value}`} option={option} isPicked={option.value === picked} />
  )
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the keys come to the field above
    <div
      ref={ref}
      id={id}
      role="listbox"
      aria-label="Tags and functions"
      tabIndex={-1}
      className={styles.list}
      onMouseDown={event => event.preventDefault()}
      onClick={event => {
        const option = (event.target as Element).closest<HTMLElement>('[role="option"]')
        // After the first click of two, another row can lie under the pointer.
        if (option?.dataset.value && event.detail < 2) {
          onPick(option.dataset.value)
        }
      }}
    >
      <Heads names={['[Tag]', 'Description', 'Type', 'Range', 'Example']} />
      {groups.map(({ label, options }) => (
        <div key={label}>
          <div className={styles.group}>{label}</div>
          {options.map(row)}
        </div>
      ))}
      {groups.length === 0 && <p className={styles.empty}>No tags found</p>}
      {!search && (
        <>
          <Heads
            className={styles.functions}
            names={['Function', 'Description', 'Type', 'Expression Example', 'Example']}
          />
          {getFunctions(profile)[tagType].map(({ label, options }, index) => (
            <div key={label}>
              {index > 0 && <div className={styles.divider} />}
              {options.map(row)}
            </div>
          ))}
        </>
      )}
    </div>
  )
}

const Heads = ({ names, className }: { names: readonly string[]; className?: string }) => (
  <div className={classes(styles.heads, className)}>
    {names.map(name => (
      <span key={name}>{name}</span>
    ))}
  </div>
)

type OptionProps = { id: string; option: TagOption | FunctionOption; isPicked: boolean }

const Option = memo(({ id, option, isPicked }: OptionProps) => (
  <div
    id={id}
    role="option"
    tabIndex={-1}
    aria-selected={isPicked}
    data-value={option.value}
    className={classes(styles.option, isPicked && 'on-color')}
  >
    <span className={styles.name}>{option.label}</span>
    <span>{option.description}</span>
    <span>{option.type}</span>
    <span>{isFunctionOption(option) ? option.expressionExample : option.range}</span>
    <span>{option.examples}</span>
  </div>
))
