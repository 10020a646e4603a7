import { Search } from 'lucide-react'
import { type CSSProperties, type KeyboardEventHandler, useState } from 'react'
import { ClearButton } from './ClearButton'
import styles from './Field.module.css'
import { FieldBox } from './FieldBox'
import { TypingKeys } from './TypingKeys'
import { useOwnUndo } from './useOwnUndo'

type SearchFieldProps = {
  value: string
  placeHolder?: string
  autoFocus?: boolean
  style?: CSSProperties
  /** Called at every letter. */
  onChange: (text: string) => void
  /** Called for Enter and Escape too: the field has no use for them, and keeps them from all but its owner. */
  onKeyDown?: KeyboardEventHandler
  onFocus?: () => void
  onBlur?: () => void
}

/** A field whose text applies at once. Escape clears it, and only then is for others. */
export function SearchField(props: SearchFieldProps) {
  const { value, placeHolder = 'Search', autoFocus, style, onChange, onKeyDown, onFocus, onBlur } = props
  const [isEdited, setIsEdited] = useState(false)
  const undo = useOwnUndo(value)
  const clear = () => {
    onChange('')
    undo.begin('')
  }
  return (
    <div className={styles.titled} style={style}>
      <FieldBox>
        <Search className="icon s14" />
        <input
          dir="auto"
          // biome-ignore lint/a11y/noAutofocus: the designer has opened the field to type
          autoFocus={autoFocus}
          className={styles.input}
          autoComplete="off"
          spellCheck={false}
          aria-label={placeHolder}
          placeholder={placeHolder}
          value={value}
          onChange={event => onChange(event.currentTarget.value)}
          onKeyDown={event => {
            undo.onKeyDown(event)
            if (event.key === 'Escape' && value && !event.nativeEvent.isComposing) {
              // The key is used up: a dialog around the field stays.
              event.preventDefault()
              clear()
            } else {
              onKeyDown?.(event)
            }
          }}
          onFocus={() => {
            undo.begin()
            setIsEdited(true)
            onFocus?.()
          }}
          onBlur={() => {
            setIsEdited(false)
            onBlur?.()
          }}
        />
        {value && <ClearButton onClear={clear} />}
        {isEdited && <TypingKeys />}
      </FieldBox>
    </div>
  )
}
