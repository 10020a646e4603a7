import type { PointerEvent, ReactNode } from 'react'
import { classes } from '../classes'
import styles from './Field.module.css'

/** The ground of an input and of what stands beside it. A press on it is for the input. */
export const FieldBox = ({ className, children }: { className?: string; children: ReactNode }) => (
  // biome-ignore lint/a11y/noLabelWithoutControl: the input is among the children
  <label className={classes(styles.field, className)} onPointerDown={keepKeys}>
    {children}
  </label>
)

/** A panel takes the keys at a press in it, but not from a field that is being edited. */
function keepKeys(event: PointerEvent<HTMLElement>): void {
  if (event.currentTarget.matches(':focus-within')) {
    event.stopPropagation()
  }
}
