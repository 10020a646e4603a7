import type { ReactNode } from 'react'
import styles from './CheckBox.module.css'
import { classes } from './classes'

type RadioProps<Value extends string> = {
  /** The same name for all buttons that exclude each other. */
  name: string
  value: Value
  /** The value that is chosen; none, where several differ. */
  chosen: Value | undefined
  title?: string
  /** The name for screen readers, where it has no title. */
  label?: string
  disabled?: boolean
  className?: string
  onChange: (value: Value) => void
  /** Content behind the button, which belongs to it as the title does. */
  children?: ReactNode
}

/** A radio button. The arrow keys go through those of one name. */
export function Radio<Value extends string>(props: RadioProps<Value>) {
  const { name, value, chosen, title, label, disabled, className, onChange, children } = props
  return (
    <label className={classes(styles.check, className)}>
      <input
        type="radio"
        className={classes(styles.box, styles.radio)}
        name={name}
        aria-label={label}
        disabled={disabled}
        checked={value === chosen}
        onChange={() => onChange(value)}
      />
      {title && <span>{title}</span>}
      {children}
    </label>
  )
}
