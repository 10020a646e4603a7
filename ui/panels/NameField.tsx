import { useRef } from 'react'
import { TextFieldWithValue } from '../controls/fields/TextField'

/** Stands in a row in place of the name while that is edited. It ends once: with what was typed, or with nothing. */
export function NameField({ name, onEnd }: { name: string; onEnd: (typed?: string) => void }) {
  const typed = useRef<string>(undefined)
  return (
    <TextFieldWithValue
      label="Name"
      values={[name]}
      autoFocus
      clearButton
      style={{ flex: 1, marginLeft: 'calc(-1 * var(--space-6))' }}
      onChange={text => {
        typed.current = text
      }}
      onBlur={() => onEnd(typed.current)}
    />
  )
}
