/*
 * Sets a lock button beside the fields passed in as children and ties it to a boolean edit.
 */
import { Lock, LockOpen } from 'lucide-react'
import type { ReactNode } from 'react'
import { IconButton } from '../../controls/Button'
import type { Edit } from '../edits/edit'
import styles from './rows.module.css'
import { useEdit } from './useEdit'

/** Two fields below each other, and the lock that keeps their ratio. */
export function LinkedRows({ edit, children }: { edit: Edit<boolean>; children: ReactNode }) {
  const { values, disabled, onChange } = useEdit(edit)
  // One linked element among several counts as linked: with true and false selected, a click sends
  // false.
  const isLinked = values.some(Boolean)
  // A disabled button shows the closed lock even when nothing is linked.
  const Icon = isLinked || disabled ? Lock : LockOpen
  return (
    <div className={styles.linked}>
      <div>{children}</div>
      <div className={styles.link}>
        <IconButton label="Keep Ratio" isOn={isLinked} disabled={disabled} onClick={() => onChange(!isLinked)}>
          <Icon className="icon s14" />
        </IconButton>
      </div>
    </div>
  )
}
