import { Languages } from 'lucide-react'
import { useState } from 'react'
import { IconButton } from '../../controls/Button'
import type { Edit } from '../edits/edit'
import { useEdit } from '../rows/useEdit'
import { LanguageDialog } from './LanguageDialog'
import styles from './LanguageRow.module.css'

export function LanguageRow({ edit }: { edit: Edit<string[]> }) {
  const { values, onChange } = useEdit(edit)
  const [isOpen, setIsOpen] = useState(false)
  const [languages] = values
  if (!languages || values.length > 1) {
    return null
  }
  const close = (isConfirmed: boolean, chosen: string[]) => {
    setIsOpen(false)
    if (isConfirmed) {
      onChange(chosen)
    }
  }
  return (
    <div className={styles.row}>
      Language
      <IconButton label="Language Setting" onClick={() => setIsOpen(true)}>
        <Languages className="icon" />
      </IconButton>
      {isOpen && <LanguageDialog languages={languages} onClose={close} />}
    </div>
  )
}
