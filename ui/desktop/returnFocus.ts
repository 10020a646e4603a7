/**
 * A screen reader that comes back to a page without a focus takes it for a document to read, and keeps the arrow keys and
 * letters. So the application as a whole has the focus until the next key, which finds it nowhere again.
 */
export function focusOnReturn(): void {
  const root = document.getElementById('root')
  if (!root) {
    return
  }
  addEventListener('focus', () => {
    // Behind a dialog it is hidden.
    if (document.activeElement === document.body && !root.ariaHidden) {
      root.tabIndex = -1
      root.focus({ preventScroll: true })
    }
  })
  addEventListener('keydown', () => document.activeElement === root && root.blur(), { capture: true })
  // Else a press beside all controls would lead there, and an open popup would take it for one elsewhere.
  root.addEventListener('blur', () => root.removeAttribute('tabindex'))
}
