import type { MouseEvent } from 'react'

/**
 * For the click of a control: after one with the pointer the focus goes, or Space would press the control again instead
 * of doing its own. Who has come with the keyboard stays.
 */
export function giveUpFocus({ detail, currentTarget }: MouseEvent<HTMLElement>): void {
  if (detail > 0) {
    currentTarget.blur()
  }
}

/** The same for what can be dragged. Without the focus at the press, the browser would not let it. */
export function giveUpFocusSoon(element: HTMLElement): void {
  requestAnimationFrame(() => element.blur())
}
