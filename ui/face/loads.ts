import { useEffect, useLayoutEffect, useRef } from 'react'

/** Fonts and pictures that a surface still waits for. Whoever takes a picture of it asks here. */
export type Loads = ReturnType<typeof createLoads>

export function createLoads() {
  const pending = new Set<Promise<unknown>>()
  return {
    add(work: Promise<unknown>): void {
      const done: Promise<unknown> = work.catch(() => {}).then(() => pending.delete(done))
      pending.add(done)
    },
    /** What has come may bring more, such as the next picture. */
    async settle(): Promise<void> {
      do {
        await Promise.all(pending)
        await new Promise(resolve => setTimeout(resolve))
      } while (pending.size > 0)
    },
  }
}

/** What a surface has to load is known when its views have all been drawn once. */
export function useDrawnOnce(loads: Loads | undefined): void {
  const end = useRef(() => {})
  useLayoutEffect(() => {
    loads?.add(
      new Promise<void>(resolve => {
        end.current = resolve
      }),
    )
  }, [loads])
  // Those of the views within have run before.
  useEffect(() => end.current(), [])
}
