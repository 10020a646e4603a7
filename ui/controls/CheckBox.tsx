import type { CSSProperties, ReactNode } from 'react'
import styles from './CheckBox.module.css'
import { classes } from './classes'
import { withAnySource, withSelector } from './valueControls'

type BoxProps = {
  title?: string
  /** The name for screen readers, where it has no title. */
  label?: string
  disabled?: boolean
  style?: CSSProperties
  textStyle?: CSSProperties
  /** Icons in place of the box. */
  iconOn?: ReactNode
  iconOff?: ReactNode
  /** Round boxes exclude each other. */
  isRound?: boolean
  onChange: (isOn: boolean) => void
}

/** A box that is ticked only where all values are, and never while it can't be used. */
export function CheckBoxWithValue(props: BoxProps & { values: readonly boolean[] }) {
  const { title, label, disabled = false, style, textStyle, values, iconOn, iconOff, isRound, onChange } = props
  const isOn = !disabled && values.length > 0 && values.every(Boolean)
  const icon = isOn ? iconOn : iconOff
  return (
    <label className={styles.check} style={style}>
      <input
        type="checkbox"
        className={classes(styles.box, isRound && styles.radio, !!icon && styles.behindIcon)}
        aria-label={label}
        disabled={disabled}
        checked={isOn}
        onChange={() => onChange(!isOn)}
      />
      {icon}
      {title && <span style={textStyle}>{title}</span>}
    </label>
  )
}

export const CheckBoxWithSelector = withSelector<boolean, BoxProps>(CheckBoxWithValue)
export const CheckBox = withAnySource<boolean, BoxProps>(CheckBoxWithValue, CheckBoxWithSelector)
