/*
 * Replaces rotating hands by analog clocks within a tree of elements. A first pass over a
 * container's children gathers neighbouring hands that qualify into a run, which is also the child
 * list of the clock made for it; anything else ends the run and keeps its place. A second pass
 * goes down into the groups and replaces their child lists, so the tree passed in must be a copy.
 */
import type { ContainerElement, Element, ElementType } from '../../../share/types/element'
import { DEFAULT_TIMEZONE } from '../../data/time/timeZoneTable'
import {
  getGyroEnabled,
  getRotateValue,
  getRotationDirection,
  getRotationEnabled,
  getRotationEndValue,
  getRotationMovement,
  getRotationRoundCount,
  getRotationStartValue,
  getRotationSubAngle,
  getRotationSyncWith,
  getRotationTimezone,
} from '../../model/elements/elementAccessors'
import { isAnalogClockType, isElementAnalogHandCustom, isElementGroup } from '../../model/elements/elementTypes'
import { getStoredExpression, isActiveExpression } from '../../model/elements/expressions'
import { RotationSources } from '../../model/elements/rotationSources'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { setPosition, setSize } from '../../model/geometry/elementPlacement'
import { AnalogClockElement } from '../../model/templates/elementTemplates'
import { createNewElement } from '../../model/templates/newElement'
import type { ConversionContext } from '../context'
import { getStyleGroupIdByElementId } from '../resources'

const HAND_TYPES: Readonly<Record<string, ElementType>> = {
  HOUR_0_23: 'analogHandHour',
  MIN: 'analogHandMin',
  SEC: 'analogHandSec',
}
const MAX_HANDS_OF_A_KIND = 2

/**
 * The children, with neighbouring hands that turn like those of a clock put into one: the watch moves
 * a clock by itself, and needs an expression for every other hand.
 */
export function migrateToAnalogClockFromChild(context: ConversionContext, container: ContainerElement): Element[] {
  const children: Element[] = []
  let run: Element[] | undefined
  for (const child of container.child) {
    const type = getConvertedAnalogClockHandType(child)
    if (!type) {
      run = undefined
      children.push(child)
      continue
    }
    // copyContainer leaves plain elements shared with the document, so the new type goes on a
    // copy.
    const hand = { ...child, type }
    if (!run || !canAddNewHand(context, run, hand)) {
      // The clock holds this very array as its children, so hands pushed into the run later land
      // in the clock too.
      run = []
      children.push(createClock(container, run))
    }
    run.push(hand)
  }
  for (const child of children) {
    if (isElementGroup(child) && !isAnalogClockType(child.type)) {
      child.child = migrateToAnalogClockFromChild(context, child)
    }
  }
  return children
}

/** The hand of a clock that turns in the same way; undefined when none does. */
function getConvertedAnalogClockHandType(element: Element): ElementType | undefined {
  if (!isElementAnalogHandCustom(element) || !getRotationEnabled(element) || getGyroEnabled(element)) {
    return undefined
  }
  const name = getRotationSyncWith(element)
  // Only an own key counts, so a hand that follows another source, such as MON, gets no source
  // here and stays as it is.
  const source = Object.hasOwn(HAND_TYPES, name) ? RotationSources[name] : undefined
  // One setting that differs from the source is enough to keep a hand out, for example another
  // number of rounds. The movement is left open for second hands alone.
  const turnsLikeClock =
    source !== undefined &&
    getRotateValue(element) === 0 &&
    getRotationDirection(element) === 'CW' &&
    getRotationSubAngle(element) === 0 &&
    getRotationStartValue(element) === source.startValue &&
    getRotationEndValue(element) === source.endValue &&
    getRotationRoundCount(element) === source.roundCount &&
    (getRotationMovement(element) === 'normal' || name === 'SEC') &&
    getRotationTimezone(element) === DEFAULT_TIMEZONE
  return turnsLikeClock && !hasExpressionForProhibitCategory(element) ? HAND_TYPES[name] : undefined
}

/** The hands of a clock can't follow expressions. */
const hasExpressionForProhibitCategory = (element: Element): boolean =>
  (['placement', 'dimension', 'rotate', 'color'] as const).some(category =>
    (['width', 'height', 'position', 'rotation', 'color'] as const).some(property =>
      isActiveExpression(getStoredExpression(element, category, property)),
    ),
  )

/** All hands of a clock change their style together, and there is room for two of a kind. */
function canAddNewHand(context: ConversionContext, run: readonly Element[], hand: Element): boolean {
  // Hands without a style group drop out here and fit any run. With a in group x, b in y and c in
  // none, b can't join a, but c can join b.
  const groupIds = [...run, hand].map(({ id }) => getStyleGroupIdByElementId(context, id)).filter(Boolean)
  return new Set(groupIds).size <= 1 && run.filter(({ type }) => type === hand.type).length < MAX_HANDS_OF_A_KIND
}

/**
 * Hands are placed relative to their container, so a clock at 0, 0 with the container's size
 * leaves them where they were.
 */
function createClock(container: ContainerElement, child: Element[]): ContainerElement {
  const clock = { ...createNewElement(AnalogClockElement), child }
  setPosition(clock, { x: 0, y: 0 })
  const { width, height } = getPlacement(container)
  setSize(clock, width, height)
  return clock
}
