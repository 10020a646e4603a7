import type { FocusEvent } from 'react'

/** The properties of buttons in a row of the layers, which has keys of its own and a menu with all that they do. */
export const unfocusable = {
  tabIndex: -1,
  onFocus: ({ currentTarget }: FocusEvent<HTMLElement>) => currentTarget.blur(),
}
