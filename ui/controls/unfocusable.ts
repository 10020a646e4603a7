import type { FocusEvent } from 'react'

/**
 * For buttons around the canvas: Space and Enter belong to the canvas, so these never keep the focus. All that they do
 * has its place in a menu or a key of its own.
 */
export const unfocusable = {
  tabIndex: -1,
  onFocus: ({ currentTarget }: FocusEvent<HTMLElement>) => currentTarget.blur(),
}
