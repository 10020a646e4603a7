import { X } from 'lucide-react'
import type { MouseEvent } from 'react'
import styles from './Field.module.css'

/** Empties the field that it stands in, in which the typing goes on. */
export function ClearButton({ onClear }: { onClear: () => void }) {
  const press = (event: MouseEvent) => {
    event.preventDefault()
    event.currentTarget.closest('label')?.control?.focus()
    onClear()
  }
  return (
    <button type="button" tabIndex={-1} aria-label="Clear" className={styles.clear} onMouseDown={press}>
      <X className="icon s12" />
    </button>
  )
}
