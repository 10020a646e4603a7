/** Milliseconds. What is pressed in a shorter one is meant for what comes next. */
const NOTICED = 1000

let last = { start: 0, end: 0 }

/** Runs what stops the page, such as a request that opens a file dialog. */
export function standStill<Result>(run: () => Result): Result {
  const start = performance.now()
  try {
    return run()
  } finally {
    const end = performance.now()
    if (end - start > NOTICED) {
      last = { start, end }
    }
  }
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
        if (time > last.start && time < last.end) {
          event.preventDefault()
          event.stopImmediatePropagation()
        }
      },
      { capture: true },
    )
  }
}
