/**
 * Asks each place at once whether it takes what is dragged, or a quick drop would be lost: the browser tells a place by
 * `dragenter` alone that the pointer is there, and lets it drop only where the latest event was taken.
 */
export function takeQuickDrops(view: Window): void {
  view.addEventListener('dragenter', event => {
    const isTaken = event.target?.dispatchEvent(new DragEvent('dragover', event)) === false
    if (isTaken) {
      event.preventDefault()
    }
  })
}
