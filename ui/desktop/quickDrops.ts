/**
 * The browser tells a place by `dragenter` alone what has just come above it, and lets it drop only where the latest
 * event was taken. So each place is asked at once, as it is while the pointer moves on, or a quick drop would be lost.
 */
export function takeQuickDrops(view: Window): void {
  view.addEventListener('dragenter', event => {
    const isTaken = event.target?.dispatchEvent(new DragEvent('dragover', event)) === false
    if (isTaken) {
      event.preventDefault()
    }
  })
}
