import type { Element } from '../../../share/types/element'
import type { Point } from '../../../share/types/geometry'
import { getCornerPoints, goAround } from '../../model/geometry/geometry'
import { getSelectedIds } from '../../store/select/selection'
import { getOutline, isOverlapping, listPickable } from '../geometry/hits'
import { getPointOfView, scrollBy } from '../scrollAndZoom'
import type { Gesture } from './runGesture'
import { select } from './select'
import type { Stage } from './stage'

/** Pixels before the upper and the lower edge at which the canvas begins to scroll. */
const EDGE = 10
/** Pixels of the face in one step of scrolling, and milliseconds until the next one while the pointer rests. */
const SCROLL_STEP = 10
const SCROLL_PAUSE = 32

/**
 * Selects all that a rubber band touches. With Shift or Ctrl, it turns over whether an element is selected, once for
 * each that it has touched.
 */
export function drawBand({ store, viewer, draw }: Stage, start: Point, isToggling: boolean): Gesture {
  const bounds = viewer.getBoundingClientRect()
  const outlines = listPickable(store.getState()).map(element => ({ element, outline: getOutline(element) }))
  const before = isToggling ? getSelectedIds(store.getState()) : []
  const toggled = new Set<string>()
  let timer: ReturnType<typeof setTimeout> | undefined

  const pick = (event: PointerEvent) => {
    const band = getBand(start, getPointOfView(store.getState(), bounds, event))
    draw('band', `M${band.map(({ x, y }) => `${x},${y}`).join('L')}Z`)
    const touched = outlines.filter(({ outline }) => isOverlapping(outline, band)).map(({ element }) => element)
    const picked = dropContent(touched)
    for (const id of picked) {
      toggled.add(id)
    }
    const next = isToggling
      ? [...before.filter(id => !toggled.has(id)), ...[...toggled].filter(id => !before.includes(id))]
      : picked
    select(store, next)
  }
  const scroll = (event: PointerEvent) => {
    const { clientX, clientY } = event
    const x = clientX < bounds.left ? -1 : clientX > bounds.right ? 1 : 0
    const y = clientY < bounds.top + EDGE ? -1 : clientY > bounds.bottom - EDGE ? 1 : 0
    if (x || y) {
      scrollBy(store, x * SCROLL_STEP, y * SCROLL_STEP)
      timer = setTimeout(() => {
        pick(event)
        scroll(event)
      }, SCROLL_PAUSE)
    }
  }
  return {
    move({ event }) {
      clearTimeout(timer)
      pick(event)
      scroll(event)
    },
    end() {
      clearTimeout(timer)
      draw('band', '')
    },
  }
}

function getBand(from: Point, to: Point): Point[] {
  const corner = { x: Math.min(from.x, to.x), y: Math.min(from.y, to.y) }
  return goAround(getCornerPoints(Math.abs(to.x - from.x), Math.abs(to.y - from.y), corner))
}

/** A container that is touched stands for its children. */
function dropContent(touched: readonly Element[]): string[] {
  const held = new Set(touched.flatMap(({ child = [] }) => child.map(({ id }) => id)))
  return touched.map(({ id }) => id).filter(id => !held.has(id))
}
