/*
 * Joins the caller's class to its own, after the spread, so that neither replaces the other.
 */
import type { ComponentProps } from 'react'
import { PlainButton } from './Button'
import { classes } from './classes'
import styles from './ToolBarButton.module.css'

/** An icon above its caption. */
export function ToolBarButton({ className, ...props }: ComponentProps<'button'>) {
  return <PlainButton {...props} className={classes(styles.tool, className)} />
}
