import { useRef, useState } from 'react'

/** A state that late answers change as it is by then, and not as it was when they were asked for. */
export function useLatestState<Value>(read: () => Value) {
  const [value, setValue] = useState(read)
  const latest = useRef(value)
  const change = (next: (value: Value) => Value) => {
    latest.current = next(latest.current)
    setValue(latest.current)
  }
  return { value, latest, change }
}
