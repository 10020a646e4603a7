/**
 * On Wayland, the browser tells the moves of a mouse as those of a pen, but its buttons as a mouse's. Gives the moves of a
 * drag to the pressed pointer, and so to what holds that.
 */
export function joinMouseMoves(view: Window): void {
  let press: PointerEvent | undefined
  const listen = (type: 'pointerdown' | 'pointermove', listener: (event: PointerEvent) => void) =>
    view.addEventListener(type, listener, { capture: true })
  listen('pointerdown', event => {
    press = event
  })
  listen('pointermove', event => {
    if (event.pointerType === 'pen' && event.buttons && press?.pointerType === 'mouse') {
      event.stopImmediatePropagation()
      const { pointerId, pointerType } = press
      const move = new PointerEvent(event.type, event)
      Object.defineProperties(move, { pointerId: { value: pointerId }, pointerType: { value: pointerType } })
      const target = findHolder(press) ?? event.target
      target?.dispatchEvent(move)
    }
  })
}

/** The element that holds the pointer since this press. */
export function findHolder({ target, pointerId }: Pick<PointerEvent, 'target' | 'pointerId'>): Element | null {
  let node = target as Element | null
  while (node && !node.hasPointerCapture(pointerId)) {
    node = node.parentElement
  }
  return node
}
