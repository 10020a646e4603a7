import { Search } from 'lucide-react'
import { type CSSProperties, useState } from 'react'
import { ClearButton } from './ClearButton'
import styles from './Field.module.css'
import { FieldBox } from './FieldBox'
import { TypingKeys } from './TypingKeys'

type SearchFieldProps = {
  value: string
  placeHolder?: string
  style?: CSSProperties
  /** Every letter. */
  onChange: (text: string) => void
  onFocus?: () => void
  onBlur?: () => void
}

/** What is typed here applies at once. */
export function SearchField({ value, placeHolder = 'Search', style, onChange, onFocus, onBlur }: SearchFieldProps) {
  const [isEdited, setIsEdited] = useState(false)
  return (
    <div className={styles.titled} style={style}>
      <FieldBox>
        <Search className="icon s14" />
        <input
          className={styles.input}
          autoComplete="off"
          spellCheck={false}
          placeholder={placeHolder}
          value={value}
          onChange={event => onChange(event.currentTarget.value)}
          onFocus={() => {
            setIsEdited(true)
            onFocus?.()
          }}
          onBlur={() => {
            setIsEdited(false)
            onBlur?.()
          }}
        />
        {isEdited && value && <ClearButton onClear={() => onChange('')} />}
        {isEdited && <TypingKeys />}
      </FieldBox>
    </div>
  )
}
