import { type ReactNode, useId } from 'react'
import styles from './ChoiceButtons.module.css'
import { classes } from './classes'
import { Tooltip } from './Tooltip'
import { type ValueControlProps, withAnySource, withSelector } from './valueControls'

type ChoiceButtonsProps<Value extends string | boolean> = {
  /** The name for screen readers. */
  label: string
  /** A choice with an icon tells its label in a tooltip. */
  choices: readonly { value: Value; label: string; icon?: ReactNode }[]
  disabled?: boolean
  onChange: (value: Value) => void
}

/** A few choices side by side. None is marked where the values differ, unless its owner names one for that. */
function ChoiceButtonsWithValue(
  props: ChoiceButtonsProps<string | boolean> & { values: readonly (string | boolean)[] },
) {
  const { values, label, choices, disabled, onChange } = props
  const name = useId()
  return (
    <div role="radiogroup" aria-label={label} className={styles.choices}>
      {choices.map(choice => {
        const isMarked = values.length > 0 && values.every(value => value === choice.value)
        return (
          <Tooltip key={choice.label} title={choice.label} open={!!choice.icon}>
            <label className={classes(styles.choice, !choice.icon && styles.text)}>
              <input
                type="radio"
                name={name}
                aria-label={choice.label}
                disabled={disabled}
                checked={isMarked}
                onChange={() => onChange(choice.value)}
                onClick={() => {
                  if (isMarked) {
                    // The values may differ, but for the browser a marked choice does not change.
                    onChange(choice.value)
                  }
                }}
              />
              {choice.icon ?? choice.label}
            </label>
          </Tooltip>
        )
      })}
    </div>
  )
}

const WithSelector = withSelector<string | boolean, ChoiceButtonsProps<string | boolean>>(ChoiceButtonsWithValue)
export const ChoiceButtons = withAnySource<string | boolean, ChoiceButtonsProps<string | boolean>>(
  ChoiceButtonsWithValue,
  WithSelector,
) as <Value extends string | boolean>(props: ValueControlProps<Value, ChoiceButtonsProps<Value>>) => ReactNode
