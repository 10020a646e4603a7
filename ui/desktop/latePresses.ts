let behindDialog = { start: 0, end: 0 }

/** Notes that the page stood still behind a file dialog from then until now. */
export function dropPressesSince(start: number): void {
  behindDialog = { start, end: performance.now() }
}

/** Notes that a file dialog opens, or has closed, while the page goes on. */
export function noteDialog(isOpen: boolean): void {
  if (isOpen) {
    behindDialog = { start: performance.now(), end: Number.POSITIVE_INFINITY }
  } else {
    dropPressesSince(behindDialog.start)
  }
}

/**
 * A press on the window behind a file dialog is meant for nothing. From a page that stands still the browser keeps it
 * for afterwards, and in one that goes on it would change a project that the dialog may be about to close.
 */
export function dropLatePresses(view: Window): void {
  // Each window counts from its own beginning.
  const offset = view.performance.timeOrigin - performance.timeOrigin
  for (const type of ['pointerdown', 'mousedown', 'click', 'dblclick', 'contextmenu', 'keydown']) {
    view.addEventListener(
      type,
      event => {
        const time = event.timeStamp + offset
        if (time > behindDialog.start && time < behindDialog.end) {
          event.preventDefault()
          event.stopImmediatePropagation()
        }
      },
      { capture: true },
    )
  }
}
