let behindDialog = { start: 0, end: 0 }

/** The page stood still behind a file dialog from then until now. */
export function dropPressesSince(start: number): void {
  behindDialog = { start, end: performance.now() }
}

/**
 * The browser keeps what is pressed while the page stands still, and brings it afterwards. On a window that lay behind a
 * file dialog and gave no sign, it was meant for nothing.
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
