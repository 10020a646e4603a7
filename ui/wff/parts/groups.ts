import type { Element } from '../../../share/types/element'
import { getGyroEnabled, getRotationEnabled } from '../../model/elements/elementAccessors'
import { isElementAnalogHand, isElementMask } from '../../model/elements/elementTypes'
import type { ConversionContext, Converter } from '../context'
import type { Tag } from '../vocabulary'
import { createElement, getDescendants, setAttributes, type XmlElement } from '../xml'
import { hasActionElement } from './actions'
import { LOGICAL_ATTR, setGroupAttributes, setPartAttributes } from './partAttributes'

const MASKABLE_TAGS: readonly Tag[] = [
  'PartDraw',
  'PartImage',
  'PartText',
  'Group',
  'PartAnimatedImage',
  'AnalogClock',
  'DigitalClock',
]

/**
 * Writes a container whose children are parts of their own. One in which nothing can be written is there for its action
 * alone.
 */
export const convertGroup: Converter = (context, element, { convert }) => {
  const clipper = isElementMask(element) ? element.clipper : undefined
  // A mask whose shape shows nothing is empty, too. Without the shape, the other children would be shown whole.
  const isShown = clipper === undefined || element.child?.some(({ id }) => id === clipper)
  const children = (isShown && element.child) || []

  const group = createElement('Group')
  setGroupAttributes(context, group, element)
  let isEmpty = true
  for (const child of children) {
    const isClipper = child.id === clipper
    const part = convert(context, group, child, isClipper)
    isEmpty &&= !part
    if (!isClipper) {
      continue
    }
    if (!part) {
      context.leftOut.push(`"${element.name}", which has no shape without "${child.name}"`)
      return undefined
    }
    const shape = findMaskable(part)
    if (shape) {
      setAttributes(shape, { renderMode: 'MASK' })
    }
  }
  return isEmpty && !hasActionElement(element) ? undefined : group
}

function findMaskable(part: XmlElement): XmlElement | undefined {
  if (MASKABLE_TAGS.includes(part.tagName)) {
    return part
  }
  return MASKABLE_TAGS.flatMap(tag => getDescendants(part, tag).slice(0, 1))[0]
}

/** A group with the element's place, expressions and tint, for a part that is drawn at the group's origin. */
export function createGroupForTintColor(context: ConversionContext, element: Element): XmlElement {
  const group = createElement('Group')
  // A hand that follows the time turns within the group.
  const turnsInside = isElementAnalogHand(element) && getRotationEnabled(element)
  const { angle, pivotX, pivotY } = LOGICAL_ATTR
  // A tilt turns the group itself, about the hand's own point.
  const pose = getGyroEnabled(element) ? { angle } : { angle, pivotX, pivotY }
  setPartAttributes(context, group, element, { expression: true, ...(turnsInside && pose) })
  return group
}
