import { type FocusEvent, useLayoutEffect, useRef } from 'react'
import { flushSync } from 'react-dom'

/**
 * For a list in which Tab reaches one entry, that with the tab index 0. Leads the keyboard there, also from an entry that
 * goes while it has the focus.
 */
export function useReachedFocus(role: 'option' | 'treeitem') {
  /** As long as the focus is in it. An entry that goes takes the focus along without a blur. */
  const list = useRef<HTMLElement>(null)
  const focusReached = (control = '') =>
    list.current?.querySelector<HTMLElement>(`[role="${role}"][tabindex="0"] ${control}`)?.focus()
  useLayoutEffect(() => {
    if (document.activeElement === document.body) {
      focusReached()
    }
  })
  return {
    /** Gets what makes Tab reach another entry, which may come to the page only now, and a selector for a control in it. */
    moveFocus(reach: () => void, control?: string) {
      flushSync(reach)
      focusReached(control)
    },
    focusHandlers: {
      onFocus({ target, currentTarget }: FocusEvent<HTMLElement>) {
        // A button that a pointer has pressed can have given it up already.
        list.current = target.matches(':focus') ? currentTarget : null
      },
      onBlur() {
        list.current = null
      },
    },
  }
}
