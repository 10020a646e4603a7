import { useLatestState } from '../useLatestState'

/** A record that a dialog edits, and hands on with "OK" alone. */
export function useDraft<Draft extends object>(make: () => Draft) {
  const { value: draft, latest, change } = useLatestState(make)
  return {
    draft,
    change: (part: Partial<Draft>): void => change(last => ({ ...last, ...part })),
    /** The latest draft, with texts that "OK" has just made the fields hand over. */
    read: (): Draft => latest.current,
  }
}
