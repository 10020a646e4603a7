/**
 * A screen reader that comes back to a page without a focus takes it for a document to read, and keeps the arrow keys and
 * letters. So the application as a whole has the focus until the next key, which finds it nowhere again.
 */
export function focusOnReturn(): void {
  const root = document.getElementById('root')
  if (!root) {
    return
  }
  let last: HTMLElement | undefined
  const note = ({ target }: Event) => {
    last = target === root ? last : (target as HTMLElement)
  }
  addEventListener('pointerdown', note, { capture: true })
  addEventListener('focusin', note, { capture: true })
  addEventListener('focus', () => {
    // The root is hidden behind a dialog.
    if (document.activeElement === document.body && !root.ariaHidden) {
      root.tabIndex = -1
      root.focus({ preventScroll: true })
    }
  })
  const leave = () => {
    if (document.activeElement === root) {
      root.blur()
      if (last?.isConnected) {
        goOnFrom(last)
      }
    }
  }
  addEventListener('keydown', leave, { capture: true })
  // A press beside all controls would else lead to the root, and an open popup would take it for one elsewhere.
  root.addEventListener('blur', () => root.removeAttribute('tabindex'))
}

/** Makes Tab lead to the control after the element that was pressed or had the focus last. No view hears of that. */
export function goOnFrom(element: HTMLElement): void {
  const end = new AbortController()
  for (const type of ['focus', 'focusin', 'blur', 'focusout']) {
    addEventListener(type, event => event.stopImmediatePropagation(), { capture: true, signal: end.signal })
  }
  const tabIndex = element.getAttribute('tabindex')
  element.setAttribute('tabindex', '-1')
  element.focus({ preventScroll: true })
  element.blur()
  if (tabIndex === null) {
    element.removeAttribute('tabindex')
  } else {
    element.setAttribute('tabindex', tabIndex)
  }
  end.abort()
}
