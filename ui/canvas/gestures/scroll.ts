import { scrollBy } from '../scrollAndZoom'
import type { Gesture } from './runGesture'
import type { Stage } from './stage'

/** The hand tool: the face goes the pointer's way, times the zoom. */
export function dragFace({ store }: Stage, press: PointerEvent): Gesture {
  let { clientX, clientY } = press
  return {
    move({ event }) {
      scrollBy(store, clientX - event.clientX, clientY - event.clientY)
      clientX = event.clientX
      clientY = event.clientY
    },
  }
}
