import type { ComponentProps, MouseEvent } from 'react'
import styles from './Button.module.css'
import { classes } from './classes'

type ButtonProps = ComponentProps<'button'> & { /** Does what the title of its dialog says. */ primary?: boolean }

export function Button({ primary, className, onClick, ...props }: ButtonProps) {
  return (
    <button
      type="button"
      {...props}
      className={classes(styles.button, primary && styles.primary, primary && !props.disabled && 'on-color', className)}
      onClick={event => press(event, onClick)}
    />
  )
}

type IconButtonProps = Omit<ComponentProps<'button'>, 'aria-label' | 'title'> & {
  /** What it does: its tooltip, and its name for screen readers. */
  label: string
  size?: 'mini' | 'small' | 'large'
  /** For one that switches something on and off. */
  isOn?: boolean
}

export function IconButton({ label, size, isOn, className, onClick, ...props }: IconButtonProps) {
  return (
    <button
      type="button"
      aria-label={label}
      aria-pressed={isOn}
      title={label}
      {...props}
      className={classes(styles.iconButton, size && styles[size], className)}
      onClick={event => press(event, onClick)}
    />
  )
}

/** After a click with the pointer the focus goes, or Space would press the button again instead of doing its own. */
function press(event: MouseEvent<HTMLButtonElement>, onClick: ComponentProps<'button'>['onClick']): void {
  if (event.detail > 0) {
    event.currentTarget.blur()
  }
  onClick?.(event)
}
