/**
 * Lets a dialog's frame be moved by its title and its buttons, and keeps it within the window, also when one of the two
 * changes its size. Gives the function that ends it.
 */
export function makeDraggable(frame: HTMLElement): () => void {
  const page = frame.ownerDocument.documentElement
  const offset = { x: 0, y: 0 }
  /** The last pressed element, and its upper edge. */
  let pressed: { element: Element; top: number } | undefined
  const move = (dx: number, dy: number) => {
    const { left, top, right, bottom } = frame.getBoundingClientRect()
    // The title stays in sight where the window is too small for the whole.
    offset.x += Math.max(-left, Math.min(dx, page.clientWidth - right))
    offset.y += Math.max(-top, Math.min(dy, page.clientHeight - bottom))
    frame.style.translate = `${offset.x}px ${offset.y}px`
    if (pressed) {
      pressed.top = getTop(pressed.element)
    }
  }

  const onPointerDown = (press: PointerEvent) => {
    const target = press.target as Element
    pressed = { element: target, top: getTop(target) }
    if (press.button !== 0 || !target.closest('[data-handle]') || target.closest('button, input, a')) {
      return
    }
    const { left, top } = frame.getBoundingClientRect()
    // The grip stays under the pointer, also when that comes back from beyond the window's edge.
    const onPointerMove = ({ clientX, clientY }: PointerEvent) => {
      const now = frame.getBoundingClientRect()
      move(left + clientX - press.clientX - now.left, top + clientY - press.clientY - now.top)
    }
    frame.setPointerCapture(press.pointerId)
    frame.addEventListener('pointermove', onPointerMove)
    // The event comes after a release and after a cancel.
    frame.addEventListener('lostpointercapture', () => frame.removeEventListener('pointermove', onPointerMove), {
      once: true,
    })
  }

  const sizes = new ResizeObserver(entries => {
    // A dialog grows from its middle, and what has just been pressed would slip away from under the pointer.
    const isOwn = entries.some(({ target }) => target === frame)
    move(0, isOwn && pressed?.element.isConnected ? pressed.top - getTop(pressed.element) : 0)
  })
  sizes.observe(page)
  sizes.observe(frame)
  frame.addEventListener('pointerdown', onPointerDown)
  return () => {
    sizes.disconnect()
    frame.removeEventListener('pointerdown', onPointerDown)
  }
}

const getTop = (element: Element): number => element.getBoundingClientRect().top
