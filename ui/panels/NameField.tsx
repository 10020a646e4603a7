import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { TextFieldWithValue } from '../controls/fields/TextField'
import styles from './row.module.css'

type NameFieldProps = {
  name: string
  /** Called when another name is meant. */
  onChange: (typed: string) => void
  /** Called when the name can be shown again. */
  onEnd: () => void
}

/** The field in a row that takes the place of the name while that is edited. */
export function NameField({ name, onChange, onEnd }: NameFieldProps) {
  const typed = useRef(name)
  const isOver = useRef(false)
  // The keyboard goes back to the row that it has come from, and on with the rows.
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
  // A row that goes out of sight keeps what was typed.
  useEffect(() => () => leave(), [])
  return (
    <div className={styles.nameField}>
      <TextFieldWithValue
        label="Name"
        values={[name]}
        autoFocus
        clearButton
        onChange={onChange}
        onChangeDynamic={text => {
          typed.current = text
        }}
        onSubmit={goBack}
        onCancel={goBack}
        onBlur={end}
      />
    </div>
  )
}
