import type { Point } from '../../../share/types/geometry'
import { round } from '../../../share/util/math'
import { setHorizontalGuidelines, setVerticalGuidelines } from '../../store/persistence'
import type { AppStore } from '../../store/rootReducer'
import { getHorizontalGuidelines, getVerticalGuidelines } from '../../store/select/panels'
import { getScroll } from '../scrollAndZoom'
import { type Gesture, skipClick } from './runGesture'
import type { Stage } from './stage'

/** The coordinate that a guide has: `x` for an upright one. */
export type Axis = 'x' | 'y'

/** Stored guides that are no numbers can't be drawn. */
export const getGuides = (state: ReturnType<AppStore['getState']>, axis: Axis): readonly number[] =>
  (axis === 'x' ? getVerticalGuidelines(state) : getHorizontalGuidelines(state)).filter(Number.isFinite)

/**
 * Drags a guide, or a new one out of a ruler. One that is dropped on its ruler or on another guide is gone. Guides are
 * no part of the face, so this makes no undo step.
 */
export function dragGuide({ store, draw, tell }: Stage, axis: Axis, press: PointerEvent, dragged?: number): Gesture {
  let point: Point | undefined
  return {
    move: skipClick(press, step => {
      if (!point && dragged !== undefined) {
        removeGuide(store, axis, dragged)
      }
      point = step.point
      const place = round(point[axis])
      draw('guide', getGuidePath(axis, place))
      tell(String(place), step.event)
    }),
    end() {
      draw('guide', '')
      tell('')
      if (!point) {
        return
      }
      const others = getGuides(store.getState(), axis)
      const place = round(point[axis])
      const isOnRuler = point[axis] < getScroll(store.getState())[axis]
      setGuides(store, axis, isOnRuler || others.includes(place) ? others : [...others, place])
    },
  }
}

export function removeGuide(store: AppStore, axis: Axis, guide: number): void {
  setGuides(
    store,
    axis,
    getGuides(store.getState(), axis).filter(other => other !== guide),
  )
}

function setGuides({ dispatch }: AppStore, axis: Axis, places: readonly number[]): void {
  const payload = { guidelines: [...places] }
  dispatch(axis === 'x' ? setVerticalGuidelines(payload) : setHorizontalGuidelines(payload))
}

/** A guide reaches as far as the canvas can be scrolled, and across its window there. */
export const getGuidePath = (axis: Axis, place: number): string =>
  axis === 'x' ? `M${place},-3000v12000` : `M-3000,${place}h12000`
