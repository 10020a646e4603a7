/*
 * Writes a hand as a picture part whose angle follows an expression. createHandPart builds the
 * part, adds the rotation if it is enabled, and then the picture. createRotation chooses between
 * two expressions: writeSweep for a hand that runs on with the seconds, and writeTurn for one that
 * maps a range of a data source to a turn. An animation is added where the watch has to fill in
 * the movement between two values.
 */
import type { Element } from '../../../share/types/element'
import type { HandMovement, TurnDirection } from '../../../share/types/propertyValues'
import { ConvertedDataSource, isActiveDataSource } from '../../data/expression/sourceNames'
import {
  getRotateValue,
  getRotationDirection,
  getRotationEnabled,
  getRotationEndValue,
  getRotationMovement,
  getRotationRoundCount,
  getRotationStartValue,
  getRotationSubAngle,
  getRotationSweepFrequency,
  getRotationSyncWith,
  getRotationTensionDuration,
  getRotationTensionFunction,
  getRotationTimezone,
} from '../../model/elements/elementAccessors'
import { getTickSource } from '../../model/elements/rotationSources'
import { DEFAULT_TENSION_CUBIC_BEZIER, DEFAULT_TENSION_DURATION } from '../../model/templates/properties'
import type { ConversionContext, Converter } from '../context'
import { createTransform, toPlainNumber } from '../expressions/transforms'
import type { Look } from '../looks'
import { createElement, type XmlElement } from '../xml'
import { createImage, createPicturePart, showPicture } from './images'
import { writeDirection } from './partAttributes'
import { convertStyledElement } from './styledElements'
import { createWorldClock } from './worldClock'

/**
 * Kept as text because it is compared with the stored frequency and written into expressions.
 */
export const DEFAULT_FREQUENCY = '15'

/** A hand that isn't part of a clock: an expression turns it. */
export const convertHand: Converter = (context, element) =>
  convertStyledElement(context, element, false, createHandPart)

function createHandPart(context: ConversionContext, hand: Element, { resource }: Look, isLogical: boolean) {
  // The hand turns about its own pivot also within a group.
  const geometry = { x: 0, y: 0, angle: 0 }
  // The geometry that comes back is the one the part was placed with, which showPicture needs to
  // fit the box to a trimmed picture.
  const { part, outer, geometry: placed } = createPicturePart(context, hand, 'PartImage', isLogical, geometry)
  if (getRotationEnabled(hand)) {
    part.appendChild(createRotation(hand))
    createWorldClock(part, { timezone: getRotationTimezone(hand) })
  }
  const path = showPicture(context, part, hand, resource, placed)
  // Without a picture the whole hand is dropped, together with the rotation already added.
  // showPicture has noted it by then.
  if (!path) {
    return undefined
  }
  part.appendChild(createImage(context, path))
  return outer
}

function createRotation(hand: Element): XmlElement {
  const movement = getRotationMovement(hand)
  const direction = getRotationDirection(hand)
  if (movement === 'sweep') {
    const frequency = getNumericFrequency(hand)
    const transform = createTransform('angle', writeSweep(hand, frequency))
    // At the default frequency the expression moves on by whole values of its source, and a glide
    // of 1 second joins them. At other frequencies it makes the small steps itself and needs no
    // animation.
    if (frequency === DEFAULT_FREQUENCY) {
      transform.appendChild(createHandsAnimation(direction, 1))
    }
    return transform
  }
  const transform = createTransform('angle', writeTurn(hand))
  if (movement === 'tension') {
    const duration = getRotationTensionDuration(hand)
    const controls = getRotationTensionFunction(hand)?.replaceAll(',', '')
    // Missing or empty control points give the default curve. Movements other than sweep and
    // tension get no animation at all.
    transform.appendChild(createHandsAnimation(direction, duration, controls || DEFAULT_TENSION_CUBIC_BEZIER))
  }
  return transform
}

/** With control points the hand springs to its new place, else it glides there. */
function createHandsAnimation(direction: TurnDirection, seconds: number, controls?: string): XmlElement {
  // A duration of 0 or less is replaced by the default. Any direction but CCW counts as clockwise,
  // as in writeTurn.
  return createElement('Animation', {
    duration: seconds > 0 ? seconds : DEFAULT_TENSION_DURATION,
    ...(controls && { interpolation: 'CUBIC_BEZIER', controls }),
    angleDirection: writeDirection(direction !== 'CCW'),
  })
}

/** Made for a clock, the hand may leave the frequency to the watch. An expression needs a number. */
function getNumericFrequency(hand: Element): string {
  const frequency = getRotationSweepFrequency(hand)
  // Text that isn't a number gives NaN, which fails the comparison and so leads to the default as
  // well.
  return Number(frequency) > 0 ? frequency : DEFAULT_FREQUENCY
}

/** 6 degrees a second: glided through by the watch, or in so many small steps. */
function writeSweep(hand: Element, frequency: string): string {
  // With a frequency of 10 the milliseconds are cut to tenths: 250 ms gives floor(2.5) / 10 = 0.2
  // seconds, or 1.2 degrees.
  const seconds =
    frequency === DEFAULT_FREQUENCY
      ? `[${getSyncWithSource(getRotationSyncWith(hand), 'sweep')}]`
      : `([SECOND] + (floor([MILLISECOND] / (1000 / ${frequency})) / ${frequency}))`
  const angle = toPlainNumber(getRotateValue(hand))
  const isLeft = getRotationDirection(hand) === 'CCW'
  // A start angle of 0 is left out. To the left the expression begins with a bare minus, or with
  // "90 - " for a start of 90.
  const start = angle === 0 ? (isLeft ? '-' : '') : `${angle} ${isLeft ? '-' : '+'} `
  return `${start}${seconds} * 6`
}

function writeTurn(hand: Element): string {
  const [start, end] = [toPlainNumber(getRotationStartValue(hand)), toPlainNumber(getRotationEndValue(hand))]
  const turn = getRotationRoundCount(hand) * 360 + getRotationSubAngle(hand)
  // Degrees for one unit of the source: one round over 0 to 12 gives 360 / 12 = 30, so a value of
  // 3 turns the hand by 90. An empty range gives 0 instead of a division by zero.
  const ratio = start === end ? 0 : turn / (end - start)
  const source = getSyncWithSource(getRotationSyncWith(hand), getRotationMovement(hand))
  const sign = getRotationDirection(hand) === 'CCW' ? -1 : 1
  const angle = toPlainNumber(getRotateValue(hand))
  // The clamp holds the hand at either end when the source leaves its range.
  return `${angle} + (clamp([${source}], ${start}, ${end}) - ${start}) * ${toPlainNumber(ratio)} * (${sign})`
}

/**
 * Gives the name without brackets, which the callers add. A tag that isn't an active data source
 * is used as it is.
 */
function getSyncWithSource(syncWith: string, movement: HandMovement): string {
  const tag = getTickSource(syncWith, movement)
  return isActiveDataSource(tag) ? ConvertedDataSource[tag] : tag
}
