import type { ContainerElement, Element, Scene } from '../../share/types/element'
import { deepClone } from '../../share/util/objects'
import { INIT_CONDITIONALLINE } from '../model/conditionalLine'
import { hasAction, isBlinkEffectOn } from '../model/derivedAccessors'
import { getGyroEnabled, getHeightValue, getWidthValue } from '../model/elementAccessors'
import { isElementAnalogHand } from '../model/elementKinds'
import { getPlacement } from '../model/elementMatrices'
import { moveBy, setPosition, setSize } from '../model/elementPlacement'
import { GroupElement } from '../model/elementTemplates'
import {
  isElementAnimation,
  isElementColon,
  isElementComplicationSlotGroup,
  isElementDate,
  isElementDigitalClock,
  isElementGroup,
  isElementMask,
  isElementMultimedia,
} from '../model/elementTypes'
import { handleUpdateExpression, hasExpression } from '../model/expressions'
import { createNewElement } from '../model/newElement'
import { newScene } from '../model/sceneTree'
import { removeIncompleteElements } from './completeness'
import { shouldCreateConditionalLine } from './conditions'
import type { ConversionContext } from './context'
import { migrateToAnalogClockFromChild } from './handFolding'
import { pruneChildren } from './pruning'
import { isTransparentElement } from './transparency'

/** A copy that looks the same and costs the watch less: what is never seen is gone, and what never changes is together. */
export function optimizeScene(
  context: ConversionContext,
  scene: Scene,
  { width, height }: { width: number; height: number },
): Scene {
  const copy = deepClone(scene)
  removeIncompleteElements(context, copy)
  copy.child = pruneChildren(copy)
  copy.child = migrateToAnalogClockFromChild(context, copy)

  const root = newScene(width, height)
  const staticRun: Element[] = []
  for (const child of copy.child) optimizeElement(child, root, staticRun)
  appendStaticElements(root, staticRun)
  return root
}

/** Elements that never change gather in the run until one comes that does, so that the order stays. */
function optimizeElement(element: Element, out: ContainerElement, staticRun: Element[], isClipper = false): void {
  if (isTransparentElement(element) && !hasAction(element)) return
  if (isElementGroup(element)) {
    appendStaticElements(out, staticRun)
    if (isElementComplicationSlotGroup(element)) dissolveSlotGroup(element, out)
    else optimizeContainer(element, out)
  } else if (isClipper || isDynamicElement(element)) {
    appendStaticElements(out, staticRun)
    if (canOptimizeBlinkEffect(element)) stopBlinking(element)
    out.child.push(element)
  } else {
    staticRun.push(element)
  }
}

function dissolveSlotGroup(group: ContainerElement, out: ContainerElement): void {
  const { x, y } = getPlacement(group).position
  for (const slot of group.child) {
    slot.visible &&= group.visible
    slot.visibleOnAOD &&= group.visibleOnAOD
    moveBy(slot, x, y)
    out.child.push(slot)
  }
}

function optimizeContainer(container: ContainerElement, out: ContainerElement): void {
  const clipper = isElementMask(container) ? container.child.find(({ id }) => id === container.clipper) : undefined
  const wrapper = clipper && refineClipperConditionalLine(container, clipper)
  if (wrapper) optimizeGroup(wrapper, out)
  else optimizeGroup(container, out, clipper)
}

function optimizeGroup(group: ContainerElement, out: ContainerElement, clipper?: Element): void {
  const copy = { ...group, child: [] }
  const staticRun: Element[] = []
  for (const child of group.child) optimizeElement(child, copy, staticRun, child === clipper)
  // A group in which nothing ever changes needs no further one inside.
  if (staticRun.length === group.child.length) copy.child.push(...(staticRun as never[]))
  else appendStaticElements(copy, staticRun)
  out.child.push(copy)
}

function appendStaticElements(container: ContainerElement, staticRun: Element[]): void {
  const elements = staticRun.splice(0)
  container.child.push(...(elements.length > 1 ? [createPackingGroup(container, elements)] : elements))
}

function createPackingGroup(container: ContainerElement, child: Element[]): ContainerElement {
  const group = { ...createNewElement(GroupElement, undefined, 'optimizedGroup'), child }
  setPosition(group, { x: 0, y: 0 })
  setSize(group, getWidthValue(container), getHeightValue(container))
  return group
}

/**
 * The shape of a mask can't come and go, only the mask. So it takes the condition of its clipping child;
 * when it has one itself, a group around it does, which comes back.
 */
function refineClipperConditionalLine(mask: ContainerElement, clipper: Element): ContainerElement | undefined {
  if (!shouldCreateConditionalLine(clipper)) return undefined
  const wrapper = shouldCreateConditionalLine(mask) ? createPackingGroup(mask, [mask]) : undefined
  const holder = wrapper ?? mask
  holder.conditionalLine = clipper.conditionalLine
  clipper.conditionalLine = INIT_CONDITIONALLINE
  return wrapper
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

function stopBlinking(element: Element): void {
  const { digitalClockType, colon } = element.categories
  const blinkEffect = (digitalClockType ?? colon)?.properties.blinkEffect
  if (blinkEffect) blinkEffect.value = false
  handleUpdateExpression(element, { id: element.id, category: 'color', propName: 'color' })
}
