import { useRef, useState } from 'react'

/** A state that an answer changes as the state is by then, not as it was when the question was asked. */
export function useLatestState<Value>(read: () => Value) {
  const [value, setValue] = useState(read)
  const latest = useRef(value)
  const change = (next: (value: Value) => Value) => {
    latest.current = next(latest.current)
    setValue(latest.current)
  }
  return { value, latest, change }
}
