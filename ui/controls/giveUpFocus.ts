/** An element has to keep the focus at the press, or the browser would not let it be dragged. */
export function giveUpFocusSoon(element: HTMLElement): void {
  requestAnimationFrame(() => element.blur())
}
