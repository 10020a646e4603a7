/**
 * For what goes when it is clicked, such as an open menu: the second press of a double click would hit what lies behind
 * it.
 */
export function dropSecondPress(page: Document): void {
  const end = new AbortController()
  const drop = (event: MouseEvent) => {
    if (event.detail > 1) {
      event.preventDefault()
      event.stopPropagation()
    } else {
      end.abort()
    }
  }
  page.addEventListener('mousedown', drop, { capture: true, signal: end.signal })
  page.addEventListener('click', drop, { capture: true, signal: end.signal })
}
