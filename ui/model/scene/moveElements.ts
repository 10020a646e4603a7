import type { ContainerElement, Element } from '../../../share/types/element'
import { getErrorMessage } from '../../../share/util/errors'
import {
  isAvailableAsClippeeElement,
  isAvailableAsClipperElement,
  isElementAnalogHandInAnalogClock,
  isElementComplicationSlot,
  isElementComplicationSlotGroup,
  isElementComplicationSlotInGroup,
  isElementDigitalClockVariableSet,
} from '../elements/elementTypes'
import { updateContainerBounds } from '../geometry/containerBounds'
import { getPlacement } from '../geometry/elementMatrices'
import { setPosition, turnBy } from '../geometry/elementPlacement'
import { getCoordinateOf } from '../geometry/geometry'
import { getCommonParent, isChildOf, setChildren } from '../tree/sceneLookup'
import { addChildElement, detachElement } from './sceneTree'

/** The containers from an element's parent up to the scene root. */
type ParentPath = readonly ContainerElement[]

/** Puts dragged elements next to the target, as far as they may go there. The last one ends nearest to it. */
export function moveElements(target: Element, path: ParentPath, elements: readonly Element[], after = false): void {
  placeNextTo(
    target,
    path,
    elements.filter(element => canMoveNextTo(target, path, element, after)),
    after,
  )
}

/** Puts the element directly in front of the target or directly behind it. */
export function moveElement(target: Element, path: ParentPath, element: Element, after = false): void {
  placeNextTo(target, path, element.id === target.id ? [] : [element], after)
}

/** Moves the element into the container, where it keeps its place on the screen. `path` is the container's own. */
export function moveElementToGroup(container: ContainerElement, path: ParentPath, element: Element): void {
  if (!isChildOf(container, element) && !path.some(({ id }) => id === element.id)) {
    const left = enterContainer(container, path, element)
    updateContainerBounds([left, container], path.at(-1) as ContainerElement)
  }
}

function placeNextTo(target: Element, path: ParentPath, elements: readonly Element[], after: boolean): void {
  const [parent] = path
  if (!parent || !elements.length) {
    return
  }
  const { clipper } = parent
  const settled = new Set([...path, ...parent.child].map(({ id }) => id))
  // Containers are fitted once every element has moved, because that reads all their children.
  const changed = elements.flatMap(element => {
    try {
      return settled.has(element.id) ? [] : enterContainer(parent, path, element)
    } catch (error) {
      console.log(`[${getErrorMessage(error)}] failed to get Parent. target:${target.name}, source:${element.name}`)
      return []
    }
  })
  const order = new Map(elements.map(({ id }, index) => [id, after ? -index : index]))
  const getOrder = ({ id }: Element) => order.get(id) ?? 0
  const moved = parent.child.filter(({ id }) => order.has(id)).sort((one, other) => getOrder(one) - getOrder(other))
  const others = parent.child.filter(({ id }) => !order.has(id))
  const position = others.findIndex(({ id }) => id === target.id)
  if (position >= 0) {
    setChildren(parent, others.toSpliced(position + (after ? 1 : 0), 0, ...moved))
  }
  if (changed.length || parent.clipper !== clipper) {
    updateContainerBounds([...changed, parent], path.at(-1) as ContainerElement)
  }
}

/** Puts the element in front of the container's children. Gives the container that it has left. */
function enterContainer(container: ContainerElement, path: ParentPath, element: Element): ContainerElement {
  const fromRoot = path.toReversed()
  const commonParent = getCommonParent(fromRoot, element.id)
  const { element: detached, parent } = detachElement(commonParent, element.id)
  for (const entered of fromRoot.slice(fromRoot.indexOf(commonParent) + 1)) {
    setPosition(detached, getCoordinateOf(entered, detached))
    turnBy(detached, -getPlacement(entered).rotation)
  }
  addChildElement(container, detached)
  return parent
}

/** Whether the element may go next to the target. Clocks, masks and complications have rules of their own for it. */
function canMoveNextTo(target: Element, path: ParentPath, element: Element, after: boolean): boolean {
  const [parent] = path
  if (!parent || element.id === target.id || path.some(({ id }) => id === element.id)) {
    return false
  }
  const isAtHome = () => isChildOf(parent, element)
  if (isElementComplicationSlotGroup(parent) || isElementComplicationSlotInGroup(element)) {
    return isAtHome()
  }
  if (isElementComplicationSlotGroup(element) || isElementComplicationSlot(element)) {
    return path.length === 1
  }
  if (parent.type === 'analogClock' || parent.type === 'digitalClockGroup') {
    return isAtHome()
  }
  if (isElementAnalogHandInAnalogClock(element.type) || isElementDigitalClockVariableSet(element)) {
    return false
  }
  const isBehindFirst = target.id === parent.child[0]?.id && !after
  if (isElementComplicationSlot(parent) && (isBehindFirst || element.complicationField === 'clipper')) {
    return false
  }
  if (element.complicationField && !isAtHome()) {
    return false
  }
  if (parent.type === 'mask') {
    return isBehindFirst ? isAvailableAsClipperElement(element) : isAvailableAsClippeeElement(element)
  }
  return true
}
