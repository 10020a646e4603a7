import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { TextFieldWithValue } from '../controls/fields/TextField'

type NameFieldProps = {
  name: string
  /** Another name is meant. */
  onChange: (typed: string) => void
  /** The name can be shown again. */
  onEnd: () => void
}

/** Stands in a row in place of the name while that is edited. */
export function NameField({ name, onChange, onEnd }: NameFieldProps) {
  const typed = useRef(name)
  const isOver = useRef(false)
  // The row, if the keyboard has come from there. It goes on with the rows.
  const [opener] = useState(() => document.querySelector<HTMLElement>(':focus-visible'))
  const goBack = () => queueMicrotask(() => opener?.focus())
  const end = () => {
    isOver.current = true
    onEnd()
  }
  const leave = useEffectEvent(() => {
    if (!isOver.current) {
      onChange(typed.current)
      end()
    }
  })
  // The row can be scrolled out of sight.
  useEffect(() => () => leave(), [])
  return (
    <TextFieldWithValue
      label="Name"
      values={[name]}
      autoFocus
      clearButton
      style={{ flex: 1, marginLeft: 'calc(-1 * var(--space-6))' }}
      onChange={onChange}
      onChangeDynamic={text => {
        typed.current = text
      }}
      onSubmit={goBack}
      onCancel={goBack}
      onBlur={end}
    />
  )
}
