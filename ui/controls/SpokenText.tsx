import type { ReactNode } from 'react'
import styles from './SpokenText.module.css'

/** A text that screen readers tell as soon as it changes, and that nobody sees. */
export const SpokenText = ({ children }: { children: ReactNode }) => (
  <output className={styles.spoken}>{children}</output>
)
