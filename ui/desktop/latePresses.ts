let behindDialog = { start: 0, end: 0 }

/** The page stood still behind a file dialog from then until now. */
export function dropPressesSince(start: number): void {
  behindDialog = { start, end: performance.now() }
}

/** A file dialog opens, or has closed, and the page goes on meanwhile. */
export function noteDialog(isOpen: boolean): void {
  if (isOpen) {
    behindDialog = { start: performance.now(), end: Number.POSITIVE_INFINITY }
  } else {
    dropPressesSince(behindDialog.start)
  }
}

/**
 * What is pressed on the window behind a file dialog is meant for nothing. From a page that stands still the browser keeps
 * it for afterwards, and in one that goes on it would change a project that the dialog may be about to close.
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
