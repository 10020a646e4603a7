import { useEffect, useLayoutEffect, useRef } from 'react'

/** Fonts and pictures that a surface still waits for. A capture waits for them, too. */
export type Loads = ReturnType<typeof createLoads>

export function createLoads() {
  const pending = new Set<Promise<unknown>>()
  return {
    add(work: Promise<unknown>): void {
      const done: Promise<unknown> = work.catch(() => {}).then(() => pending.delete(done))
      pending.add(done)
    },
    /** Waits until nothing is missing. A load that has ended may lead to another, such as the next picture. */
    async settle(): Promise<void> {
      do {
        await Promise.all(pending)
        await new Promise(resolve => setTimeout(resolve))
      } while (pending.size > 0)
    },
  }
}

/** A surface knows its loads only when all of its views have been drawn once. */
export function useDrawnOnce(loads: Loads | undefined): void {
  const end = useRef(() => {})
  useLayoutEffect(() => {
    loads?.add(
      new Promise<void>(resolve => {
        end.current = resolve
      }),
    )
  }, [loads])
  // The effects of the views within have run before.
  useEffect(() => end.current(), [])
}
