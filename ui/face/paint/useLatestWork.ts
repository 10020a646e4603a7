import { useContext, useEffect, useEffectEvent, useRef, useState } from 'react'
import { getErrorMessage } from '../../../share/util/errors'
import { SurfaceContext } from '../surface'

/**
 * The result of the work for the latest input, and until then the result before. While a work runs, the next one waits
 * `wait` milliseconds, so that a moving slider starts few. Undefined without an input.
 */
export function useLatestWork<Input, Result>(
  input: Input | undefined,
  work: (input: Input) => Promise<Result | undefined>,
  wait: number,
  first?: Result,
): Result | undefined {
  // A picture in a panel lies on no surface that would wait for it.
  const loads = useContext(SurfaceContext)?.loads
  const [result, setResult] = useState(first)
  const count = useRef({ started: 0, shown: 0, running: 0 })
  const run = useEffectEvent(async (given: Input) => {
    const state = count.current
    const number = ++state.started
    state.running++
    const made = await work(given).catch(error => void console.error(getErrorMessage(error)))
    state.running--
    // An earlier answer may come last.
    if (number > state.shown) {
      state.shown = number
      setResult(made ?? undefined)
    }
  })
  useEffect(() => {
    const state = count.current
    if (input === undefined) {
      state.shown = state.started
      setResult(undefined)
      return undefined
    }
    if (state.running === 0) {
      const running = run(input)
      loads?.add(running)
      return undefined
    }
    let stop = () => {}
    const waiting = new Promise<void>(resolve => {
      const timer = setTimeout(() => resolve(run(input)), wait)
      stop = () => {
        clearTimeout(timer)
        resolve()
      }
    })
    loads?.add(waiting)
    return stop
  }, [input, wait, loads])
  return input === undefined ? undefined : result
}
