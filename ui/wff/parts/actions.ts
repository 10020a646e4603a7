import type { Element } from '../../../share/types/element'
import { DEFAULT_TIMEZONE } from '../../data/time/timeZoneTable'
import { hasAction } from '../../model/elements/derivedAccessors'
import { getActionValue, getRotationEnabled } from '../../model/elements/elementAccessors'
import { isElementAnalogHand } from '../../model/elements/elementKinds'
import { isElementComplicationSlot } from '../../model/elements/elementTypes'
import type { ConversionContext } from '../context'
import {
  ATTR_ACTION_TARGET,
  ATTR_CALENDAR,
  ATTR_LOCALES,
  ATTR_STRING_ID,
  ATTR_TIMEZONE,
  TAG_GROUP,
  TAG_LAUNCH,
  TAG_LOCALIZATION,
  TAG_SCREEN_READER,
} from '../vocabulary'
import { createElement, prepend, type XmlElement } from '../xml'
import { LOGICAL_ATTR, setPartAttributes } from './partAttributes'

/** A tap on a slot belongs to its complication. */
export const hasActionElement = (element: Element): boolean => !isElementComplicationSlot(element) && hasAction(element)

/** Lets a tap on the part open an application. Changes of pictures are written with the pictures. */
export function createAction(context: ConversionContext, part: XmlElement, element: Element): void {
  const action = getActionValue(element)
  if (action?.type !== 'openApp') return
  const { type, appId, customAppId, stringResId } = action.value
  const isCustom = type === 'custom'
  prepend(part, createElement(context, TAG_LAUNCH, { [ATTR_ACTION_TARGET]: isCustom ? customAppId : appId }))
  if (isCustom) prepend(part, createElement(context, TAG_SCREEN_READER, { [ATTR_STRING_ID]: stringResId }))
}

export type WorldClock = { timezone?: string; calendar?: string; language?: readonly string[] }

/** Lets a part tell the time of another place, calendar or language than the watch's own. */
export function createWorldClock(
  context: ConversionContext,
  part: XmlElement,
  { timezone, calendar, language = [] }: WorldClock,
): void {
  const localization = createElement(context, TAG_LOCALIZATION, {
    [ATTR_TIMEZONE]: timezone && timezone !== DEFAULT_TIMEZONE ? timezone : undefined,
    [ATTR_CALENDAR]: calendar || undefined,
    [ATTR_LOCALES]: language.join(' ') || undefined,
  })
  if (localization.attributes.length > 0) prepend(part, localization)
}

/** Carries the element's place, expressions and tint for a part that is drawn at its origin. */
export function createGroupForTintColor(context: ConversionContext, element: Element): XmlElement {
  const group = createElement(context, TAG_GROUP)
  // A hand that follows the time turns within the group.
  const turnsInside = isElementAnalogHand(element) && getRotationEnabled(element)
  const { angle, pivotX, pivotY } = LOGICAL_ATTR
  setPartAttributes(context, group, element, { expression: true, ...(turnsInside && { angle, pivotX, pivotY }) })
  return group
}
