import type { Element } from '../../../share/types/element'
import {
  getColorValue,
  getRotationMovement,
  getRotationSweepFrequency,
  getRotationTensionDuration,
  getRotationTensionStrength,
  getRotationTimezone,
} from '../../model/elements/elementAccessors'
import type { ConversionContext, Converter } from '../context'
import { getClockLooks, type HandPictures } from '../looks'
import { addReferencedResource, pathToResourceId } from '../resources'
import type { Tag } from '../vocabulary'
import { createElement, setAttributes, type XmlElement } from '../xml'
import { DEFAULT_FREQUENCY } from './hands'
import { showPicture } from './images'
import { getGeometry, setPartAttributes } from './partAttributes'
import { createStyleOptions } from './styledElements'
import { createFilterColor, setVisibility } from './visibility'
import { createWorldClock } from './worldClock'

/** A clock whose hands the watch turns by itself. The wearer may choose among several sets of hands. */
export const convertAnalogClock: Converter = (context, clock) => {
  const { styleGroupId, looks } = getClockLooks(context, clock)
  const [own = new Map()] = looks
  if (!styleGroupId) {
    return createAnalogClock(context, clock, own)
  }
  const group = createElement('Group')
  setPartAttributes(context, group, clock, { themeColor: false })
  const clocks = looks.map(pictures => createAnalogClock(context, clock, pictures, true))
  group.appendChild(createStyleOptions(styleGroupId, clocks))
  return group
}

/** Undefined where no hand has a picture. */
function createAnalogClock(
  context: ConversionContext,
  clock: Element,
  pictures: HandPictures,
  atOrigin = false,
): XmlElement | undefined {
  const part = createElement('AnalogClock')
  setPartAttributes(context, part, clock, { name: false, ...(atOrigin && { x: 0, y: 0, angle: 0 }) })
  createFilterColor(part, clock, getColorValue(clock))
  setVisibility(context, part, clock)
  createWorldClock(part, { timezone: getRotationTimezone(clock) })
  let isEmpty = true
  for (const hand of clock.child ?? []) {
    const picture = pictures.get(hand.id)
    const handPart = picture && createClockHand(context, hand, picture)
    if (handPart) {
      part.appendChild(handPart)
      isEmpty = false
    }
  }
  return isEmpty ? undefined : part
}

const HAND_TAGS: Readonly<Partial<Record<Element['type'], Tag>>> = {
  analogHandMin: 'MinuteHand',
  analogHandSec: 'SecondHand',
}

function createClockHand(context: ConversionContext, hand: Element, picture: string): XmlElement | undefined {
  const part = createElement(HAND_TAGS[hand.type] ?? 'HourHand')
  const step = hand.type === 'analogHandSec' && createStep(hand)
  if (step) {
    part.appendChild(step)
  }
  setPartAttributes(context, part, hand, { name: false })
  const path = showPicture(context, part, hand, picture, getGeometry(hand))
  if (!path) {
    return undefined
  }
  addReferencedResource(context, 'image', path)
  setAttributes(part, { resource: pathToResourceId(path) })
  createFilterColor(part, hand, getColorValue(hand))
  setVisibility(context, part, hand)
  return part
}

/** The movement of a second hand that doesn't jump to the next second. */
function createStep(hand: Element): XmlElement | undefined {
  const movement = getRotationMovement(hand)
  if (movement === 'sweep') {
    return createElement('Sweep', { frequency: getRotationSweepFrequency(hand) || DEFAULT_FREQUENCY })
  }
  if (movement === 'tension') {
    const strength = getRotationTensionStrength(hand) / 100
    return createElement('Tick', { duration: getRotationTensionDuration(hand), strength })
  }
  return undefined
}
