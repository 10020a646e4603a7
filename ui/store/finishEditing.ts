/** Why an edit has to end: a command runs, the selection changes, or the pointer is pressed elsewhere. */
type EditingReason = 'command' | 'selection' | 'press'

/** Something that is being edited and not yet in the document, such as a typed number or a running drag. */
type Edit = {
  /** A press inside it does not end it; without a node no press does. */
  node?: Node | null
  /** The reasons that concern it; all of them, when absent. */
  reasons?: readonly EditingReason[]
  /** Keeps or drops what was done, as the reason asks for. */
  finish: (reason: EditingReason) => void
}

/** A menu for the text that is being typed. */
const FIELD_MENU = '[data-field-menu]'

/** With the function that takes it off the list. */
const edits = new Map<Edit, () => void>()

/** Gives the function to be called when the edit has ended by itself. */
export function beginEditing(edit: Edit): () => void {
  const page = edit.node?.ownerDocument?.defaultView
  const onPress = ({ target }: Event) => {
    if (!edit.node?.contains(target as Node) && !(target as Element).closest(FIELD_MENU)) {
      finish(edit, 'press')
    }
  }
  const stop = () => {
    edits.delete(edit)
    page?.removeEventListener('pointerdown', onPress, { capture: true })
  }
  edits.set(edit, stop)
  // No listener of the page comes before it, so the value lands before the press changes anything.
  page?.addEventListener('pointerdown', onPress, { capture: true })
  return stop
}

/** Ends whatever is being edited. Every command calls it first. */
export function finishEditing(reason: EditingReason = 'command'): void {
  for (const edit of [...edits.keys()]) {
    finish(edit, reason)
  }
}

/** Only once: an edit that ends changes the document, which can ask for the end of all edits again. */
function finish(edit: Edit, reason: EditingReason): void {
  const stop = edits.get(edit)
  if (stop && (edit.reasons?.includes(reason) ?? true)) {
    stop()
    edit.finish(reason)
  }
}
