import type { CSSProperties, ReactNode } from 'react'
import { CutText } from '../CutText'
import styles from './Field.module.css'

type TitledProps = {
  title?: string
  /** What the tags in the field give now. It stands beside the title, or above a field without one. */
  result?: string
  /** Size and place of the whole. */
  style?: CSSProperties
  children: ReactNode
}

/** A field with the line above it. */
export function Titled({ title, result, style, children }: TitledProps) {
  return (
    <div className={styles.titled} style={style}>
      {(title || result) && (
        <div className={styles.line}>
          {title && <CutText text={title} className={styles.title} />}
          {result && (
            // It can change with each second, which nobody wants to hear.
            <output aria-live="off" dir="auto" className={styles.result}>
              {result}
            </output>
          )}
        </div>
      )}
      {children}
    </div>
  )
}
