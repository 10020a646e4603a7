import type { Point } from '../../../share/types/geometry'
import { scrollBy, zoomByStep } from '../scrollAndZoom'
import { followPointer } from './runGesture'
import type { Stage } from './stage'

/** Pixels of the screen by which two fingers have to go apart or together for the next step. */
const PINCH = 20

/** Places of the fingers on the screen, by their pointers. */
const fingers = new Map<number, Point>()
let spread = 0

/** One finger scrolls, two zoom. A tap is for the caller. */
export function touchFace(stage: Stage, press: PointerEvent, onTap: () => void): void {
  let isTap = fingers.size === 0
  fingers.set(press.pointerId, getPlace(press))
  spread = getSpread()
  followPointer(stage, press, {
    move({ way, event }) {
      isTap = false
      fingers.set(event.pointerId, getPlace(event))
      if (fingers.size === 1) {
        scrollBy(stage.store, -way.x, -way.y)
        return
      }
      const next = getSpread()
      if (Math.abs(next - spread) >= PINCH) {
        zoomByStep(stage.store, next > spread)
        spread = next
      }
    },
    end() {
      fingers.delete(press.pointerId)
      // With a second finger it was a pinch, and no tap.
      if (isTap && spread === 0) {
        onTap()
      }
    },
  })
}

const getPlace = ({ clientX: x, clientY: y }: PointerEvent): Point => ({ x, y })

function getSpread(): number {
  const [one, other] = [...fingers.values()]
  return one && other ? Math.hypot(one.x - other.x, one.y - other.y) : 0
}
