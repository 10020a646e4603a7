import type { CSSProperties, ReactNode } from 'react'
import { CutText } from '../CutText'
import { classes } from '../classes'
import styles from './Field.module.css'

type TitledProps = {
  title?: string
  /** The result of the tags in the field, "" for nothing. It stands beside the title, or above a field without one. */
  result?: string
  /** The field can get tags. Their line is there from the start, so that nothing moves when they come. */
  hasTags?: boolean
  /** Size and place of the whole. */
  style?: CSSProperties
  children: ReactNode
}

/** A field with the line above it. */
export function Titled({ title, result, hasTags = false, style, children }: TitledProps) {
  return (
    <div className={styles.titled} style={style}>
      {(title || hasTags) && (
        <div className={styles.line}>
          {title && <CutText text={title} className={styles.title} />}
          {hasTags && (
            // The result can change with each second, which nobody wants to hear.
            <output aria-live="off" dir="auto" className={classes(styles.result, result === '' && styles.noValue)}>
              {result === '' ? 'No value' : result}
            </output>
          )}
        </div>
      )}
      {children}
    </div>
  )
}
