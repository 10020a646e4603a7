import { clamp, toFixedNumber } from '../../../share/util/math'
import { isMainPress } from '../../controls/modifiers'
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
  if (node && isMainPress(event)) {
    followPointer(stage, event, shapeGradient(stage, node.dataset.handle as GradientHandle, event), {
      // The dialog stays open for a click on it, but not for one on the canvas.
      holder: node,
    })
  }
}

export const shapeGradient = ({ store }: Stage, handle: GradientHandle, press: PointerEvent): Gesture => ({
  move: skipClick(press, step => moveHandle(store, handle, step)),
})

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
