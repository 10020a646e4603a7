import type { MouseEvent } from 'react'
import { hasAction } from '../model/elements/derivedAccessors'
import { setRunPreviewActionEventMessage } from '../store/editor/editor'
import type { ElementRecord } from '../store/elementRecords'
import { getActionData } from '../store/select/tapActions'
import type { Surface } from './surface'

/** Answers a tap on the element in a preview. Undefined for an element that lets taps through. */
export function getTapHandler(
  { store: { dispatch, getState }, isTappable }: Surface,
  element: ElementRecord,
): ((event: MouseEvent) => void) | undefined {
  if (!isTappable) {
    return undefined
  }
  const isAction = hasAction(element) && getActionData(getState(), element.id) !== undefined
  // The animation in the element starts by itself.
  if (!isAction && element.categories.trigger?.properties.play.value !== 'tap') {
    return undefined
  }
  return event => {
    event.preventDefault()
    event.stopPropagation()
    const [type, next] = (isAction && getActionData(getState(), element.id)) || []
    if (type === 'openApp') {
      dispatch(setRunPreviewActionEventMessage(`"${next}" is opened`))
    } else if (next) {
      dispatch(next)
    }
  }
}
