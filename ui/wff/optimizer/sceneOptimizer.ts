import type { ContainerElement, Element, Scene } from '../../../share/types/element'
import { deepClone } from '../../../share/util/objects'
import { INIT_CONDITIONALLINE } from '../../model/conditionalLines/conditionalLine'
import { hasAction, isBlinkEffectOn } from '../../model/elements/derivedAccessors'
import { getGyroEnabled } from '../../model/elements/elementAccessors'
import {
  isClipperOfElementMask,
  isElementAnalogHand,
  isElementAnimation,
  isElementColon,
  isElementComplicationSlot,
  isElementComplicationSlotGroup,
  isElementDate,
  isElementDigitalClock,
  isElementGroup,
  isElementMultimedia,
} from '../../model/elements/elementTypes'
import { handleUpdateExpression, hasExpression } from '../../model/elements/expressions'
import { getPlacement } from '../../model/geometry/elementMatrices'
import { moveBy, setPosition, setSize } from '../../model/geometry/elementPlacement'
import { newScene } from '../../model/scene/sceneTree'
import { GroupElement } from '../../model/templates/elementTemplates'
import { createNewElement } from '../../model/templates/newElement'
import type { ConversionContext } from '../context'
import { shouldCreateConditionalLine } from '../expressions/conditions'
import { nameFailure } from '../nameFailure'
import { migrateToAnalogClockFromChild } from './handFolding'
import { pruneChildren } from './pruning'
import { copyContainer } from './sceneCopy'
import { isTransparentElement } from './transparency'

/** A copy that looks the same and costs the watch less: without unseen elements, and with unchanging ones together. */
export function optimizeScene(
  context: ConversionContext,
  scene: Scene,
  { width, height }: { width: number; height: number },
): Scene {
  const copy = copyContainer(context, scene)
  copy.child = pruneChildren(copy)
  copy.child = migrateToAnalogClockFromChild(context, copy)

  const root = newScene(width, height)
  const staticRun: Element[] = []
  for (const child of copy.child) {
    optimizeElement(child, root, staticRun)
  }
  appendStaticElements(root, staticRun)
  return root
}

/** Elements that never change gather in the run until one comes that does, so that the order stays. */
function optimizeElement(element: Element, out: ContainerElement, staticRun: Element[], isClipper = false): void {
  if (isTransparentElement(element) && !hasAction(element)) {
    return
  }
  if (isElementGroup(element)) {
    appendStaticElements(out, staticRun)
    if (isElementComplicationSlotGroup(element)) {
      dissolveSlotGroup(element, out)
    } else {
      optimizeGroup(refineClipperConditionalLine(element, out), out)
    }
  } else if (isClipper || nameFailure(element, () => isDynamicElement(element))) {
    appendStaticElements(out, staticRun)
    out.child.push(canOptimizeBlinkEffect(element) ? stopBlinking(element) : element)
  } else {
    staticRun.push(element)
  }
}

function dissolveSlotGroup(group: ContainerElement, out: ContainerElement): void {
  const { x, y } = getPlacement(group).position
  for (const child of group.child) {
    // Only slots are copies of their own.
    const slot = isElementComplicationSlot(child) ? child : deepClone(child)
    slot.visible &&= group.visible
    slot.visibleOnAOD &&= group.visibleOnAOD
    moveBy(slot, x, y)
    out.child.push(slot)
  }
}

function optimizeGroup(group: ContainerElement, out: ContainerElement): void {
  const copy = { ...group, child: [] as Element[] }
  const staticRun: Element[] = []
  for (const child of group.child) {
    optimizeElement(child, copy, staticRun, isClipperOfElementMask(group, child))
  }
  // A group in which nothing ever changes needs no further one inside.
  if (staticRun.length === group.child.length) {
    copy.child = staticRun
  } else {
    appendStaticElements(copy, staticRun)
  }
  out.child.push(copy)
}

function appendStaticElements(container: ContainerElement, staticRun: Element[]): void {
  const elements = staticRun.splice(0)
  container.child.push(...(elements.length > 1 ? [createPackingGroup(container, elements)] : elements))
}

function createPackingGroup(container: ContainerElement, child: Element[]): ContainerElement {
  const group = { ...createNewElement(GroupElement, undefined, 'optimizedGroup'), child }
  setPosition(group, { x: 0, y: 0 })
  const { width, height } = getPlacement(container)
  setSize(group, width, height)
  return group
}

/**
 * The shape of a mask can't come and go, only the mask. So it takes the condition of its clipping child.
 * When the mask has a condition itself, a group around it takes that. The group is as large as its container, because
 * a group cuts off what lies beyond it.
 */
function refineClipperConditionalLine(container: ContainerElement, out: ContainerElement): ContainerElement {
  const clipper = container.child.find(child => isClipperOfElementMask(container, child))
  if (!clipper || !shouldCreateConditionalLine(clipper)) {
    return container
  }
  const { conditionalLine } = clipper
  const child = container.child.with(container.child.indexOf(clipper), {
    ...clipper,
    conditionalLine: INIT_CONDITIONALLINE,
  })
  return shouldCreateConditionalLine(container)
    ? { ...createPackingGroup(out, [{ ...container, child }]), conditionalLine }
    : { ...container, child, conditionalLine }
}

const isDynamicElement = (element: Element): boolean =>
  element.complicationField !== undefined ||
  isElementAnimation(element) ||
  isElementMultimedia(element) ||
  isElementAnalogHand(element) ||
  isElementDigitalClock(element) ||
  isElementColon(element) ||
  isElementDate(element) ||
  shouldCreateConditionalLine(element) ||
  !!getGyroEnabled(element) ||
  hasExpression(element)

/** The always-on mode redraws once a minute, so nothing blinks in it. */
const canOptimizeBlinkEffect = (element: Element): boolean =>
  (isElementDigitalClock(element) || isElementColon(element)) &&
  !element.visible &&
  element.visibleOnAOD &&
  !!isBlinkEffectOn(element)

function stopBlinking(element: Element): Element {
  const copy = deepClone(element)
  const { digitalClockType, colon } = copy.categories
  const blinkEffect = (digitalClockType ?? colon)?.properties.blinkEffect
  if (blinkEffect) {
    blinkEffect.value = false
  }
  handleUpdateExpression(copy, { id: copy.id, category: 'color', propName: 'color' })
  return copy
}
