/** For each open dialog with work of the project that only its "OK" hands on: whether there is any. */
const drafts = new Set<() => boolean>()

/** Gives the function to be called when the dialog goes away. */
export function beginDraft(hasWork: () => boolean): () => void {
  drafts.add(hasWork)
  return () => drafts.delete(hasWork)
}

/** Whoever leaves the project asks first. */
export const hasOpenDraft = (): boolean => [...drafts].some(hasWork => hasWork())
