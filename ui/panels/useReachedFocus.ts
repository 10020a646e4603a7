import { type FocusEvent, useLayoutEffect, useRef } from 'react'
import { flushSync } from 'react-dom'

/**
 * Leads the keyboard to the one entry of a list that Tab reaches, which has the tab index 0, also from an entry that
 * goes while it has the focus.
 */
export function useReachedFocus(role: 'option' | 'treeitem') {
  /** The list, as long as the focus is in it. An entry that goes takes the focus along without a blur. */
  const list = useRef<HTMLElement>(null)
  const focusReached = (control = '') =>
    list.current?.querySelector<HTMLElement>(`[role="${role}"][tabindex="0"] ${control}`)?.focus()
  useLayoutEffect(() => {
    if (document.activeElement === document.body) {
      focusReached()
    }
  })
  return {
    /** Moves the focus to the entry that `reach` lets Tab reach, maybe drawn only then, or to a control in it. */
    moveFocus(reach: () => void, control?: string) {
      flushSync(reach)
      focusReached(control)
    },
    focusHandlers: {
      onFocus({ currentTarget }: FocusEvent<HTMLElement>) {
        list.current = currentTarget
      },
      onBlur() {
        list.current = null
      },
    },
  }
}
