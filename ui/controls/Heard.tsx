import type { ReactNode } from 'react'
import styles from './Heard.module.css'

/** Told by screen readers as soon as it changes, and seen by nobody. */
export const Heard = ({ children }: { children: ReactNode }) => <output className={styles.heard}>{children}</output>
