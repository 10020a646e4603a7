import type { ReactNode } from 'react'
import styles from './Heard.module.css'

/** A text that screen readers tell as soon as it changes, and that nobody sees. */
export const Heard = ({ children }: { children: ReactNode }) => <output className={styles.heard}>{children}</output>
