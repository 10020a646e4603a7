import { type ReactNode, useId } from 'react'
import { classes } from './classes'
import { giveUpFocus } from './giveUpFocus'
import styles from './OneOf.module.css'
import { Tooltip } from './Tooltip'
import { type ValueControlProps, withAnySource, withSelector } from './valueControls'

type OneOfProps<Value extends string | boolean> = {
  /** Its name for screen readers. */
  label: string
  /** One with an icon tells its label in a tooltip. */
  choices: readonly { value: Value; label: string; icon?: ReactNode }[]
  disabled?: boolean
  onChange: (value: Value) => void
}

/** A few choices side by side. None is marked where the values differ. */
function OneOfWithValue(props: OneOfProps<string | boolean> & { values: readonly (string | boolean)[] }) {
  const { values, label, choices, disabled, onChange } = props
  const name = useId()
  return (
    <div role="radiogroup" aria-label={label} className={styles.choices}>
      {choices.map(choice => (
        <Tooltip key={choice.label} title={choice.label} open={!!choice.icon}>
          <label className={classes(styles.choice, !choice.icon && styles.text)}>
            <input
              type="radio"
              name={name}
              aria-label={choice.label}
              disabled={disabled}
              checked={values.length > 0 && values.every(value => value === choice.value)}
              onChange={() => onChange(choice.value)}
              onClick={giveUpFocus}
            />
            {choice.icon ?? choice.label}
          </label>
        </Tooltip>
      ))}
    </div>
  )
}

const WithSelector = withSelector<string | boolean, OneOfProps<string | boolean>>(OneOfWithValue)
export const OneOf = withAnySource<string | boolean, OneOfProps<string | boolean>>(OneOfWithValue, WithSelector) as <
  Value extends string | boolean,
>(
  props: ValueControlProps<Value, OneOfProps<Value>>,
) => ReactNode
