import type { Point } from '../../../share/types/geometry'
import { clamp, toFixedNumber } from '../../../share/util/math'
import { isGradientDataType } from '../../model/colors/gradients'
import type { AppStore } from '../../store/rootReducer'
import { getColorOrGradient, hasGradientHandles } from '../../store/select/colorValues'
import { getSelectedElements } from '../../store/select/selection'
import { setCurrentElementsColorInfo, setCurrentElementsGradientControl } from '../../store/watchface/colors'
import { type GradientEnd, getGradientTrack, toInnerStep } from '../geometry/gradientTrack'
import { followPointer, type Gesture, type Step } from './runGesture'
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

/** Pixels of the screen and milliseconds. What stays below both is a click, and changes nothing. */
const CLICK = { way: 3, time: 500 }

const isClick = (press: PointerEvent, { clientX, clientY, timeStamp }: PointerEvent): boolean =>
  Math.abs(clientX - press.clientX) < CLICK.way &&
  Math.abs(clientY - press.clientY) < CLICK.way &&
  timeStamp - press.timeStamp < CLICK.time

export function shapeGradient({ store }: Stage, handle: GradientHandle, press: PointerEvent): Gesture {
  /** Of what may still become a click. */
  let held: Point | undefined = { x: 0, y: 0 }
  return {
    move({ way, point, event }) {
      const step = { way: held ? { x: held.x + way.x, y: held.y + way.y } : way, point }
      held = held && isClick(press, event) ? step.way : undefined
      if (!held) {
        moveHandle(store, handle, step)
      }
    },
  }
}

function moveHandle(store: AppStore, handle: GradientHandle, step: Pick<Step, 'way' | 'point'>): void {
  const state = store.getState()
  const [element] = getSelectedElements(state)
  const gradient = element && getColorOrGradient(element)
  if (!element || !isGradientDataType(gradient) || !hasGradientHandles(state)) {
    return
  }
  const track = getGradientTrack(element, gradient)
  const inner = toInnerStep(element, step)
  const index = Number(handle)
  if (Number.isNaN(index)) {
    const control = track?.moveEnd(handle as GradientEnd, inner)
    if (control) {
      store.dispatch(setCurrentElementsGradientControl(control))
    }
    return
  }
  const { colors, weights } = gradient
  const weight = clamp((weights[index] ?? 0) + 100 * (track?.getProgress(inner) ?? 0), 0, 100)
  store.dispatch(setCurrentElementsColorInfo({ colors, weights: weights.with(index, toFixedNumber(weight)) }))
}
