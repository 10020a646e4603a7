import { useRef, useState } from 'react'

/** A record that a dialog edits, and hands on with "OK" alone. */
export function useDraft<Draft extends object>(make: () => Draft) {
  const [draft, setDraft] = useState(make)
  const latest = useRef(draft)
  return {
    draft,
    change(part: Partial<Draft>): void {
      latest.current = { ...latest.current, ...part }
      setDraft(latest.current)
    },
    /** Also what "OK" itself has made a field hand over, and is yet to be drawn. */
    read: (): Draft => latest.current,
  }
}
