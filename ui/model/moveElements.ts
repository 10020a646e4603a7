import type { ContainerElement, Element, ElementType } from '../../share/types/element'
import { log } from '../../share/util/log'
import { updateBound } from './containerBounds'
import { getPlacement } from './elementMatrices'
import { setPosition, turnBy } from './elementPlacement'
import {
  isAvailableAsClippeeElement,
  isAvailableAsClipperElement,
  isElementComplicationSlot,
  isElementComplicationSlotGroup,
  isElementComplicationSlotInGroup,
  isElementDigitalClockVariableSet,
} from './elementTypes'
import { getCoordinateOf } from './geometry'
import { getCommonParent, isChildOf, reorderChild } from './sceneLookup'
import { _moveToRoot, addChildElement, detachElement } from './sceneTree'

/** The containers from an element's parent up to the scene root. */
export type ParentPath = readonly ContainerElement[]

/** Drag and drop: puts those of the elements next to the target that may go there. */
export function moveElements(target: Element, path: ParentPath, elements: readonly Element[], after = false): void {
  for (const element of elements.filter(element => canMoveNextTo(target, path, element, after))) {
    moveElement(target, path, element, after)
  }
}

/** Puts the element directly in front of the target or directly behind it. */
export function moveElement(target: Element, path: ParentPath, element: Element, after = false): void {
  const [parent] = path
  if (!parent || element.id === target.id) {
    return
  }
  try {
    moveElementToGroup(parent, path, element)
  } catch (error) {
    const message = error instanceof Error ? error.message : String(error)
    log.log(`[${message}] failed to get Parent. target:${target.name}, source:${element.name}`)
    return
  }
  const from = parent.child.findIndex(child => child.id === element.id)
  const targetPosition = parent.child.findIndex(child => child.id === target.id)
  const to = targetPosition + (after ? 1 : 0) - (targetPosition > from ? 1 : 0)
  if (from < 0 || to < 0) {
    return
  }
  const { clipper } = parent
  reorderChild(parent, from, to)
  if (parent.clipper !== clipper) {
    updateBound(parent, path.at(-1) as ContainerElement)
  }
}

/** Moves the element into the container, whose own path this is, and keeps it in place on the screen. */
export function moveElementToGroup(container: ContainerElement, path: ParentPath, element: Element): void {
  const root = path.at(-1)
  if (!root || isChildOf(container, element) || path.some(({ id }) => id === element.id)) {
    return
  }
  if (container.id === root.id) {
    _moveToRoot(root, element.id)
    return
  }
  const fromRoot = path.toReversed()
  const commonParent = getCommonParent(fromRoot, element.id)
  const detached = detachElement(commonParent, element.id)
  const below = fromRoot.slice(fromRoot.indexOf(commonParent) + 1)
  for (const entered of below) {
    setPosition(detached, getCoordinateOf(entered, detached))
    turnBy(detached, -getPlacement(entered).rotation)
  }
  addChildElement(container, detached)
  updateBound(container, root)
}

const CLOCK_HANDS: readonly ElementType[] = ['analogHandHour', 'analogHandMin', 'analogHandSec']

/** Clocks, masks and complications decide what they take in, give away and keep in its place. */
function canMoveNextTo(target: Element, path: ParentPath, element: Element, after: boolean): boolean {
  const [parent] = path
  if (!parent || element.id === target.id || path.some(({ id }) => id === element.id)) {
    return false
  }
  const isAtHome = isChildOf(parent, element)
  if (isElementComplicationSlotGroup(parent) || isElementComplicationSlotInGroup(element)) {
    return isAtHome
  }
  if (isElementComplicationSlotGroup(element) || isElementComplicationSlot(element)) {
    return path.length === 1
  }
  if (parent.type === 'analogClock' || parent.type === 'digitalClockGroup') {
    return isAtHome
  }
  if (CLOCK_HANDS.includes(element.type) || isElementDigitalClockVariableSet(element)) {
    return false
  }
  const isBehindFirst = target.id === parent.child[0]?.id && !after
  if (isElementComplicationSlot(parent) && (isBehindFirst || element.complicationField === 'clipper')) {
    return false
  }
  if (element.complicationField && !isAtHome) {
    return false
  }
  if (parent.type === 'mask') {
    return isBehindFirst ? isAvailableAsClipperElement(element) : isAvailableAsClippeeElement(element)
  }
  return true
}
