import type { GradientStops } from '../../../share/types/color'
import type { Point } from '../../../share/types/geometry'
import { clamp, toFixedNumber } from '../../../share/util/math'
import { isGradientDataType } from '../../model/colors/gradients'
import type { AppStore } from '../../store/rootReducer'
import { getColorOrGradient, hasGradientHandles } from '../../store/select/colorValues'
import { getSelectedElements } from '../../store/select/selection'
import { setCurrentElementsColorInfo, setCurrentElementsGradientControl } from '../../store/watchface/colors'
import { type GradientEnd, getGradientTrack, toInnerStep } from '../geometry/gradientTrack'
import { followPointer, type Gesture, type Step, skipClick } from './runGesture'
import type { Stage } from './stage'

/** A stop by its place in the list, or one of the ends. The view marks it with `data-handle`. */
type GradientHandle = GradientEnd | `${number}`

/** While a gradient is edited, a press does nothing but shape it. All that belongs to the undo step of its dialog. */
export function pressGradient(stage: Stage, event: PointerEvent): void {
  const node = (event.target as Element).closest<SVGElement>('[data-handle]')
  if (node && event.button === 0) {
    followPointer(stage, event, shapeGradient(stage, node.dataset.handle as GradientHandle, event), {
      // The dialog stays open for a click on it, but not for one on the canvas.
      holder: node,
    })
  }
}

export function shapeGradient({ store }: Stage, handle: GradientHandle, press: PointerEvent): Gesture {
  let beyond = NOT_BEYOND
  return {
    move: skipClick(press, step => {
      beyond = moveHandle(store, handle, step, beyond)
    }),
  }
}

/**
 * How far the pointer is from a handle that can't follow it any further: a way in the element's box for the ends, and
 * per cent for a stop. It has to come back before the handle follows again.
 */
type Beyond = { way: Point; weight: number }
const NOT_BEYOND: Beyond = { way: { x: 0, y: 0 }, weight: 0 }

function moveHandle(
  store: AppStore,
  handle: GradientHandle,
  step: Pick<Step, 'way' | 'point'>,
  beyond: Beyond,
): Beyond {
  const [element, track] = getTrack(store)
  if (!element || !track) {
    return NOT_BEYOND
  }
  const inner = toInnerStep(element, step)
  const index = Number(handle)
  if (Number.isNaN(index)) {
    const end = handle as GradientEnd
    const way = { x: inner.way.x + beyond.way.x, y: inner.way.y + beyond.way.y }
    const control = track.moveEnd(end, { ...inner, way })
    if (control) {
      store.dispatch(setCurrentElementsGradientControl(control))
    }
    const [before, after] = [track.ends[end], getTrack(store)[1]?.ends[end]]
    // Angles go round and round.
    const isFree = !before || !after || end === 'startAngle' || end === 'endAngle'
    return isFree
      ? NOT_BEYOND
      : { ...NOT_BEYOND, way: { x: way.x - after.x + before.x, y: way.y - after.y + before.y } }
  }
  const { colors, weights } = getColorOrGradient(element) as GradientStops
  const asked = (weights[index] ?? 0) + beyond.weight + 100 * track.getProgress(inner)
  const weight = clamp(asked, 0, 100)
  store.dispatch(setCurrentElementsColorInfo({ colors, weights: weights.with(index, toFixedNumber(weight)) }))
  return { ...NOT_BEYOND, weight: asked - weight }
}

/** Of the first selected element, as long as its gradient has handles. */
function getTrack({ getState }: AppStore) {
  const state = getState()
  const [element] = getSelectedElements(state)
  const gradient = element && getColorOrGradient(element)
  const hasTrack = isGradientDataType(gradient) && hasGradientHandles(state)
  return [element, element && hasTrack ? getGradientTrack(element, gradient) : undefined] as const
}
