import type { Element } from '../../../share/types/element'
import { hasAction } from '../../model/elements/derivedAccessors'
import { getActionValue } from '../../model/elements/elementAccessors'
import { isElementComplicationSlot } from '../../model/elements/elementTypes'
import { createElement, prepend, type XmlElement } from '../xml'

/** A tap on a slot belongs to its complication. */
export const hasActionElement = (element: Element): boolean => !isElementComplicationSlot(element) && hasAction(element)

/** Lets a tap on the part open an application. Changes of pictures are written with the pictures. */
export function createAction(part: XmlElement, element: Element): void {
  const action = getActionValue(element)
  if (action?.type !== 'openApp') {
    return
  }
  const { type, appId, customAppId, stringResId } = action.value
  const isCustom = type === 'custom'
  const target = isCustom ? customAppId : appId
  if (!target) {
    return
  }
  prepend(part, createElement('Launch', { target }))
  if (isCustom && stringResId) {
    prepend(part, createElement('ScreenReader', { stringId: stringResId }))
  }
}
