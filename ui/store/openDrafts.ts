/** A question for each open dialog that keeps work on the project until its "OK": whether there is any. */
const drafts = new Set<() => boolean>()

/** Registers a dialog. Gives the function to be called when the dialog goes away. */
export function beginDraft(hasWork: () => boolean): () => void {
  drafts.add(hasWork)
  return () => drafts.delete(hasWork)
}

/** Whether a dialog holds work that would be lost with the project. Flows that leave a project ask first. */
export const hasOpenDraft = (): boolean => [...drafts].some(hasWork => hasWork())
