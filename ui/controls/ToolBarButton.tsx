import type { ComponentProps } from 'react'
import { classes } from './classes'
import styles from './ToolBarButton.module.css'
import { unfocusable } from './unfocusable'

/** An icon above its caption. */
export function ToolBarButton({ className, ...props }: ComponentProps<'button'>) {
  return <button type="button" {...unfocusable} {...props} className={classes(styles.tool, className)} />
}
