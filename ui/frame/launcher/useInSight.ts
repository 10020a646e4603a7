import { type RefObject, useEffect, useState } from 'react'

const NONE: ReadonlySet<string> = new Set()

/** The places of a list that are in sight, or nearly: about a row further, so that the arrow keys find the next one. */
export function useInSight(list: RefObject<HTMLElement | null>, items: readonly unknown[]): ReadonlySet<string> {
  const [inSight, setInSight] = useState(NONE)
  // biome-ignore lint/correctness/useExhaustiveDependencies: other items have other places
  useEffect(() => {
    const places = [...(list.current?.children ?? [])] as HTMLElement[]
    const look = (changes: IntersectionObserverEntry[]) =>
      setInSight(before => {
        const after = new Set(before)
        for (const { target, isIntersecting } of changes) {
          const id = (target as HTMLElement).dataset.id ?? ''
          isIntersecting ? after.add(id) : after.delete(id)
        }
        return after
      })
    const observer = new IntersectionObserver(look, { root: list.current?.closest('main'), rootMargin: '400px 0px' })
    for (const place of places) {
      observer.observe(place)
    }
    return () => observer.disconnect()
  }, [list, items])
  return inSight
}
