import { useEffect, useRef } from 'react'
import { beginEditing } from '../../store/finishEditing'

/**
 * Passes on what comes in a rapid stream at most once a frame, and always the last one, also when something else is done
 * before the frame has come.
 */
export function useEachFrame<Value>(pass: (value: Value) => void): (value: Value) => void {
  const waiting = useRef<{ value: Value; stop: () => void }>(undefined)
  const onPass = useRef(pass)
  onPass.current = pass
  const flush = () => {
    const last = waiting.current
    last?.stop()
    waiting.current = undefined
    if (last) {
      onPass.current(last.value)
    }
  }
  useEffect(() => () => waiting.current?.stop(), [])
  return value => {
    if (waiting.current) {
      waiting.current.value = value
      return
    }
    const frame = requestAnimationFrame(flush)
    const end = beginEditing({ finish: flush })
    const stop = () => {
      cancelAnimationFrame(frame)
      end()
    }
    waiting.current = { value, stop }
  }
}
