/** The reason for the end of an edit: a command runs, the selection changes, or the pointer is pressed elsewhere. */
type EditingReason = 'command' | 'selection' | 'press'

/** Something that is being edited and not yet in the document, such as a typed number or a running drag. */
type Edit = {
  /** The view of the edit. A press inside it does not end the edit; without a node no press does. */
  node?: Node | null
  /** The reasons that end the edit; all of them, when absent. */
  reasons?: readonly EditingReason[]
  /** Keeps or drops the changes, as the reason asks for. */
  finish: (reason: EditingReason) => void
}

/** The menu for a text that is being typed. */
const FIELD_MENU = '[data-field-menu]'

/** The running edits, each with the function that takes it off the list. */
const edits = new Map<Edit, () => void>()

/** Registers an edit. Gives the function to be called when the edit has ended by itself. */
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
  // This listener comes before all others of the page, so the value lands before the press changes anything.
  page?.addEventListener('pointerdown', onPress, { capture: true })
  return stop
}

/** Ends whatever is being edited. Every command calls it first. */
export function finishEditing(reason: EditingReason = 'command'): void {
  for (const edit of [...edits.keys()]) {
    finish(edit, reason)
  }
}

/** Ends an edit once, though its end changes the document, which can ask for the end of all edits again. */
function finish(edit: Edit, reason: EditingReason): void {
  const stop = edits.get(edit)
  if (stop && (edit.reasons?.includes(reason) ?? true)) {
    stop()
    edit.finish(reason)
  }
}
