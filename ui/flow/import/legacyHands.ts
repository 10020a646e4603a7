/*
 * Makes analog hands in two steps. `createHand` looks the source up and fills the rotation with
 * that source's full range; `setHandRange` later narrows it to the angles and values of the tag,
 * so it needs a hand that still has those defaults. Two sources, both per cents, have no rotation
 * of their own: their hand is turned by an expression instead.
 */
import type { Element } from '../../../share/types/element'
import type { HandMovement } from '../../../share/types/propertyValues'
import { getOwn } from '../../../share/util/objects'
import { RotationSources } from '../../model/elements/rotationSources'
import { RotationCategory } from '../../model/templates/behaviorCategories'
import { withValues } from '../../model/templates/categoryRecord'
import { AnalogHandElementCustom } from '../../model/templates/elementTemplates'
import { createElement, type LegacyImport } from './legacyImport'

/** `tag` is what an expression turns the hand by, where no rotation source does. */
type HandSource = { syncWith: string; movement?: HandMovement; tag?: string }

const SOURCES: Readonly<Record<string, HandSource>> = {
  'hour0-23.minute': { syncWith: 'HOUR_0_23' },
  'hour0-23': { syncWith: 'HOUR_0_23', movement: 'jumpHour' },
  'minute.second': { syncWith: 'MIN' },
  minute: { syncWith: 'MIN', movement: 'jumpMinute' },
  second: { syncWith: 'SEC' },
  'second.millisecond': { syncWith: 'SEC', movement: 'sweep' },
  day: { syncWith: 'DAY_1_31' },
  month: { syncWith: 'MON' },
  dayOfWeek: { syncWith: 'DAY_WEEK' },
  'month0-11.day': { syncWith: 'DAY_IN_YEAR' },
  'moonphase.position': { syncWith: 'MOON_PO' },
  'moonphase.type': { syncWith: 'MOON_TY' },
  'pedometer.stepPercent': { syncWith: 'HOUR_0_23', tag: '[SC_PER]' },
  'battery.percent': { syncWith: 'HOUR_0_23', tag: '[BATT_PER]' },
}

/** Undefined for an unknown source. */
export function createHand(face: LegacyImport, source: string | null): Element | undefined {
  const { syncWith = '', movement = 'normal', tag } = getOwn(SOURCES, source ?? '') ?? {}
  const range = RotationSources[syncWith]
  if (!range) {
    console.info('Please check. The attributeValue is not supported:', source)
    return undefined
  }
  const { roundCount, startValue, endValue } = range
  const hand = createElement(face, AnalogHandElementCustom)
  // Where a `tag` exists the rotation is switched off, so that it does not turn the hand along
  // with the expression.
  const values = { enabled: !tag, syncWith, movement, roundCount, startValue, endValue }
  hand.categories.rotation = withValues(RotationCategory, values)
  return hand
}

/** Degrees, and values in the unit of the source. */
export type HandRange = { start_angle: number; end_angle: number; start_value: number; end_value: number }

/** Turns a new hand from one angle to the other while its source goes from value to value. */
export function setHandRange(hand: Element, source: string | null, range: HandRange): void {
  const rotation = hand.categories.rotation?.properties
  const ownRotation = hand.categories.rotate?.properties.rotation
  const tag = getOwn(SOURCES, source ?? '')?.tag
  if (!rotation || !ownRotation) {
    return
  }
  const angle = range.end_angle - range.start_angle
  if (tag) {
    // The source runs from 0 to 100, so this is degrees per per cent: 45 to 405 gives 360 / 100 =
    // 3.6. The start angle becomes the plain value beside it.
    ownRotation.expression = `(${tag}*${angle / 100})`
    ownRotation.value = range.start_angle
  }
  // Full rounds and the rest are stored apart, and the sign goes into the direction: 540 degrees
  // are 1 round and 180, clockwise.
  rotation.roundCount.value = Math.floor(Math.abs(angle) / 360)
  rotation.subAngle.value = Math.abs(angle) % 360
  rotation.direction.value = angle < 0 ? 'CCW' : 'CW'

  // The earlier designer counts the year in months, this one in days.
  const convert = (value: number) =>
    rotation.syncWith.value === 'DAY_IN_YEAR' ? Math.round((value * 365) / 12) : value
  // Month 3 becomes day 91, as 3 * 365 / 12 = 91.25 is rounded.
  const [start, end] = [convert(range.start_value), convert(range.end_value)]
  // Read before either is changed, so both edges are compared with the source's own range.
  const [first, last] = [rotation.startValue.value, rotation.endValue.value]
  // Values on or outside the limits leave the range as it is: for a minute hand that ends at 60,
  // an end value of 90 changes nothing.
  if (start > first && start < last) {
    rotation.startValue.value = start
  }
  if (end > first && end < last) {
    rotation.endValue.value = end
  }
}
