import { useEffect, useRef } from 'react'

export const MAX_MASK_TICK = 100

/** A new name for each drawing of a view, because a browser may go on using the mask that an old name stood for. */
export function useMaskId(base: string, variant: string | boolean): string {
  const tick = useRef(0)
  const id = `${base}_${variant}_${tick.current}_mask`
  useEffect(() => {
    tick.current = tick.current < MAX_MASK_TICK ? tick.current + 1 : 0
  })
  return id
}
