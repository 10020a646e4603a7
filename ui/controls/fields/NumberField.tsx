import { type KeyboardEvent, useEffect, useRef, useState } from 'react'
import { clamp, toFixedNumber } from '../../../share/util/math'
import { beginEditing } from '../../store/finishEditing'
import { basicTextInputShortcutInfos } from '../../store/shortcutRecords'
import { Shortcut } from '../Shortcut'
import styles from './NumberField.module.css'

type NumberFieldProps = {
  /** One for each selected element. Where they differ the field shows "Mixed". */
  values: readonly number[]
  /** Its name for screen readers. */
  label: string
  min?: number
  max?: number
  step?: number
  /** Decimals that are kept; all of them, when absent. */
  decimalPoint?: number
  /** Stands inside the field, such as "X" or "%". */
  symbol?: string
  disabled?: boolean
  onChange: (value: number) => void
}

/** Reports a number once it is meant: at Enter, when the field is left, and at each arrow key. */
export function NumberField({
  values,
  label,
  min = Number.MIN_SAFE_INTEGER,
  max = Number.MAX_SAFE_INTEGER,
  step = 1,
  decimalPoint,
  symbol,
  disabled,
  onChange,
}: NumberFieldProps) {
  const [first] = values
  const common = values.every(value => value === first) ? first : undefined
  const fix = (value: number) => (decimalPoint === undefined ? value : toFixedNumber(value, 10 ** decimalPoint))
  const shown = common === undefined ? '' : String(fix(common))

  const input = useRef<HTMLInputElement>(null)
  /** Nothing while the field is not edited. */
  const [text, setText] = useState<string>()
  const isEdited = text !== undefined
  const typed = useRef<string>(undefined)
  const type = (next: string | undefined) => {
    typed.current = next
    setText(next)
  }

  const commit = (value: number) => {
    if (Number.isFinite(value)) {
      const next = fix(clamp(value, min, max))
      onChange(next)
      return next
    }
  }
  const finish = useRef(() => {})
  finish.current = () => {
    if (typed.current !== undefined && typed.current !== shown) {
      commit(Number(typed.current))
    }
    type(undefined)
  }
  // Only as long as it lasts, so that a field that goes away takes its text along.
  useEffect(() => {
    if (isEdited) {
      return beginEditing({ node: input.current, finish: () => finish.current() })
    }
  }, [isEdited])

  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key === 'ArrowUp' || event.key === 'ArrowDown') {
      event.preventDefault()
      const next = commit((first ?? 0) + (event.key === 'ArrowUp' ? step : -step))
      type(next === undefined ? typed.current : String(next))
    } else if (event.key === 'Enter' || event.key === 'Escape') {
      // The key is used up: the dialog around the field stays.
      event.preventDefault()
      if (event.key === 'Escape') {
        type(undefined)
      }
      input.current?.blur()
    }
  }

  return (
    <label className={styles.field}>
      <input
        ref={input}
        className={styles.input}
        aria-label={label}
        inputMode="decimal"
        disabled={disabled}
        data-mixed={common === undefined || undefined}
        placeholder="Mixed"
        value={text ?? shown}
        onFocus={event => {
          type(shown)
          event.currentTarget.select()
        }}
        onBlur={() => finish.current()}
        onChange={event => type(event.currentTarget.value)}
        onKeyDown={onKeyDown}
      />
      {symbol && <span className={styles.symbol}>{symbol}</span>}
      {isEdited && <Shortcut shortcuts={basicTextInputShortcutInfos} callback={() => {}} />}
    </label>
  )
}
