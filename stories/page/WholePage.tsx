import type { ReactNode } from 'react'
import styles from './main.module.css'

/** A page that leaves no room for a title bar, since the story has none. */
export const WholePage = ({ children }: { children: ReactNode }) => <div className={styles.whole}>{children}</div>
