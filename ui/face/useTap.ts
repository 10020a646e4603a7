/*
 * Turns a tap on an element into a store dispatch. While rendering, the hook works out whether the
 * element has an action or an animation that a tap starts, and returns undefined when it has
 * neither, so the tap is left to others. Otherwise its handler consumes the event and reads the
 * action afresh from the store at that moment.
 */
import type { MouseEvent } from 'react'
import type { Element } from '../../share/types/element'
import { hasAction } from '../model/elements/derivedAccessors'
import { setRunPreviewActionEventMessage } from '../store/editor/editor'
import type { ElementRecord } from '../store/elementRecords'
import { useAppStore, useStateValue } from '../store/hooks'
import { getActionData } from '../store/select/actions'
import { useSurface } from './surface'

/** What a tap on the element does in a preview; nothing for one that lets taps through. */
export function useTap(element: ElementRecord, isPossible = true): ((event: MouseEvent) => void) | undefined {
  const { dispatch, getState } = useAppStore()
  const { isTappable } = useSurface()
  const mayAct = !!isTappable && isPossible && hasAction(element as Element)
  const isAction = useStateValue(state => mayAct && getActionData(state, element.id) !== undefined, mayAct)
  // The animation in the element starts by itself.
  const isStart = !!isTappable && isPossible && element.categories.trigger?.properties.play.value === 'tap'
  if (!isAction && !isStart) {
    return undefined
  }
  return event => {
    event.preventDefault()
    event.stopPropagation()
    // For an element that only starts its animation, the empty list leaves both names undefined:
    // the tap is consumed but nothing is dispatched.
    const [type, next] = (isAction && getActionData(getState(), element.id)) || []
    if (type === 'openApp') {
      dispatch(setRunPreviewActionEventMessage(`"${next}" is opened`))
    } else if (next) {
      dispatch(next)
    }
  }
}
