import type { MouseEvent } from 'react'

/** Milliseconds for which the pointer can rest on its way before the line below it is meant. */
const REST = 300
/** Pixels by which a hand strays from the straight line. */
const SHAKE = 5

/**
 * The triangle from the pointer to an open submenu belongs to the submenu's line, which the style sheet draws over the
 * menu. Otherwise the lines between them would close the submenu unless the pointer is quick.
 */
export function keepWay({ currentTarget: line, clientX: x, clientY: y }: MouseEvent<HTMLElement>): void {
  const submenu = document.getElementById(line.getAttribute('aria-controls') ?? '')?.getBoundingClientRect()
  const menu = line.offsetParent?.getBoundingClientRect()
  if (!submenu || !menu) {
    return
  }
  if (isBeside(line, y)) {
    const [edge, start] = submenu.left > x ? ['100%', x - SHAKE] : ['0%', x + SHAKE]
    const point = `${start - menu.left}px ${y - submenu.top}px`
    line.style.setProperty('--way', `polygon(${point}, ${edge} 0%, ${edge} 100%)`)
  }
  const place = { top: `${submenu.top - menu.top}px`, height: `${submenu.height}px`, width: '100%' }
  line.animate([place, place], { duration: REST, pseudoElement: '::after' })
}

/** A click on the way means the line that lies there. */
export function clickBelow({ currentTarget: line, clientY: y }: MouseEvent<HTMLElement>): void {
  const lines = line.offsetParent?.querySelectorAll<HTMLElement>('[role^="menuitem"]') ?? []
  const target = [...lines].find(one => isBeside(one, y))
  if (target !== line) {
    target?.click()
  }
}

function isBeside(line: HTMLElement, y: number): boolean {
  const { top, bottom } = line.getBoundingClientRect()
  return y >= top && y < bottom
}
