import { setTimeout as wait } from 'node:timers/promises'
import type { Point } from '../../share/types/geometry'
import type { Edges } from '../../share/types/requests/desktop'
import type { Rectangle, Size } from './displays'
import { ask, type X11Connection } from './x11Connection'

export type Drag = {
  /** The place of the press. The pointer may have gone on since. */
  pressed: Point
  edges?: Edges
  minimum?: Size
  /** Gives a maximised window its own size as soon as it is pulled. */
  restore?: () => Promise<void>
}

const FIRST_BUTTON = 0x100
/** Between two looks at the pointer, in milliseconds. */
const STEP = 8
/** Pixels by which a maximised window has to be pulled. */
const PULL = 12
const RESTORE_PATIENCE = 1000

/**
 * Moves the window, or the given edges of it, along with the pointer until its button is released.
 * The page's own moveTo would not let the window reach past the edge of the display.
 */
export async function dragWindow(
  x11: X11Connection,
  id: number,
  { pressed, edges, minimum = { width: 1, height: 1 }, restore }: Drag,
): Promise<void> {
  const place = await findPlace(x11, id)
  const box = restore ? await pullOff(x11, id, pressed, place, restore) : place
  let wasHeld = restore !== undefined
  for (let before = '0,0'; box; ) {
    const now = await findPointer(x11)
    // The click is over already, and where the pointer is by now means nothing.
    if (!now.isHeld && !wasHeld) {
      return
    }
    const x = Math.round(now.x - pressed.x)
    const y = Math.round(now.y - pressed.y)
    if (`${x},${y}` !== before) {
      const dragged = edges ? moveEdges(box, edges, x, y, minimum) : { ...box, x: box.x + x, y: box.y + y }
      if (!edges || edges.left || edges.top) {
        x11.client.MoveWindow(id, dragged.x, dragged.y)
      }
      if (edges) {
        x11.client.ResizeWindow(id, dragged.width, dragged.height)
      }
    }
    if (!now.isHeld) {
      return
    }
    wasHeld = true
    before = `${x},${y}`
    await wait(STEP)
  }
}

/**
 * The place that the restored window would have had at the press: the pointer holds it at the same part of its width.
 */
async function pullOff(
  x11: X11Connection,
  id: number,
  pressed: Point,
  place: Rectangle,
  restore: () => Promise<void>,
): Promise<Rectangle | undefined> {
  for (let distance = 0; distance < PULL; await wait(STEP)) {
    const now = await findPointer(x11)
    distance = Math.hypot(now.x - pressed.x, now.y - pressed.y)
    if (!now.isHeld) {
      return undefined
    }
  }
  await restore()
  for (const asked = Date.now(); Date.now() - asked < RESTORE_PATIENCE; await wait(STEP)) {
    const { width, height } = await findPlace(x11, id)
    if (width !== place.width || height !== place.height) {
      const x = pressed.x - ((pressed.x - place.x) / place.width) * width
      return { x: Math.round(x), y: place.y, width, height }
    }
  }
  return undefined
}

async function findPointer({ client, root }: X11Connection): Promise<Point & { isHeld: boolean }> {
  const answer = await ask<{ rootX: number; rootY: number; keyMask: number }>(reply => client.QueryPointer(root, reply))
  return { x: answer.rootX, y: answer.rootY, isHeld: (answer.keyMask & FIRST_BUTTON) !== 0 }
}

async function findPlace({ client, root }: X11Connection, id: number): Promise<Rectangle> {
  const [{ destX, destY }, { width, height }] = await Promise.all([
    ask<{ destX: number; destY: number }>(reply => client.TranslateCoordinates(id, root, 0, 0, reply)),
    ask<Size>(reply => client.GetGeometry(id, reply)),
  ])
  return { x: destX, y: destY, width, height }
}

/** The sides opposite the edges stay in place, also at the smallest size. */
function moveEdges(box: Rectangle, edges: Edges, x: number, y: number, minimum: Size): Rectangle {
  const width = Math.max(minimum.width, box.width + (edges.right ? x : edges.left ? -x : 0))
  const height = Math.max(minimum.height, box.height + (edges.bottom ? y : edges.top ? -y : 0))
  return {
    x: edges.left ? box.x + box.width - width : box.x,
    y: edges.top ? box.y + box.height - height : box.y,
    width,
    height,
  }
}
