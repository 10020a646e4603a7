import { getZoomLevel } from '../../store/select/editor'
import { scrollBy } from '../view'
import type { Gesture } from './runGesture'
import type { Stage } from './stage'

/** The hand tool: the face goes the pointer's way, times the zoom. */
export function dragFace({ store }: Stage): Gesture {
  return {
    move({ way }) {
      const zoom = getZoomLevel(store.getState())
      scrollBy(store, -way.x * zoom, -way.y * zoom)
    },
  }
}
