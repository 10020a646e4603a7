import type { ReactNode } from 'react'
import { classes } from '../classes'
import styles from './Field.module.css'

/** The ground of an input and of what stands beside it. A press on it is for the input. */
export const FieldBox = ({ className, children }: { className?: string; children: ReactNode }) => (
  // biome-ignore lint/a11y/noLabelWithoutControl: the input is among the children
  <label className={classes(styles.field, className)}>{children}</label>
)
