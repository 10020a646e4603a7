import type { CategoryKey } from '../../../share/types/category'
import type { ComplicationSlot, ContainerElement, Element } from '../../../share/types/element'
import type { PropertyName, PropertyUpdateInfo, PropertyValue } from '../../../share/types/propertyChange'
import { clamp } from '../../../share/util/math'
import { ComplicationDefaultProvider, type ComplicationProvider } from '../complications/complicationProviders'
import { changeFixedComplicationType, switchComplicationSlotSelectedType } from '../complications/complicationSwitching'
import { ComplicationSlotSupportedType } from '../complications/complicationTypes'
import { getProperty, updateElementProperty } from '../elements/elementProperties'
import {
  isElementComplicationSlot,
  isElementGroup,
  isElementProgressBar,
  isElementRoundRect,
} from '../elements/elementTypes'
import { updateTransformInfo } from '../geometry/canvasTransforms'
import { updateCircularElementProperty } from '../geometry/circularElements'
import { updateBound, updateElementMatrixPropertyValue } from '../geometry/containerBounds'
import { getPlacement } from '../geometry/elementMatrices'
import { updateRoundRectRadiusProperty } from '../geometry/elementPlacement'
import { updatePivot } from '../geometry/geometry'
import { isCircularElement } from '../geometry/rings'
import { getLeastFactor } from '../geometry/shrinkLimits'
import { updateBoundWithChild } from '../scene/sceneTree'
import { getSnapshot } from '../tree/sceneIndex'
import { getElement, getPathTo, traverse } from '../tree/sceneLookup'

/**
 * Every change of one property of one element ends here. What depends on the property follows: children are
 * scaled, the drawn box stays in place under a new pivot, and the containers above are fitted again.
 * A property that the element lacks is ignored.
 */
export function updatePropertyInfo(root: Element, info: PropertyUpdateInfo): void {
  const path = getPathTo(root, info.id)
  const element = path.at(-1) as Element
  const parent = path.at(-2) ?? root
  if (!getProperty(element, info.category, info.propName)) {
    return
  }
  if (info.propName === 'pivot') {
    updatePivot(element, info.propValue)
  }
  const isResized = info.propName === 'width' || info.propName === 'height'
  const isUneven = isResized && traverse(getSnapshot(element), coversOtherSize)
  if (isElementGroup(element)) {
    updateContainerProperty(root, element, info)
  } else {
    updateLeafProperty(element, info)
  }
  if (isUneven) {
    updateBoundWithChild(root, [element])
  } else if (parent.id !== root.id) {
    updateBound(parent, root)
  } else if (isElementGroup(element)) {
    updateElementMatrixPropertyValue(element)
  }
}

export function updateElementPropertyValue<Key extends CategoryKey, Name extends PropertyName<Key>>(
  root: Element,
  id: string,
  category: Key,
  propName: Name,
  propValue: PropertyValue<Key, Name>,
): void {
  updatePropertyInfo(root, { id, category, propName, propValue } as PropertyUpdateInfo)
}

/**
 * Sets `min`, `max` or `value` of a progress bar's range. The limits may meet but not cross, and the value
 * stays between them.
 */
export function updateRangeValue(root: Element, info: PropertyUpdateInfo<'range', 'min' | 'max' | 'value'>): void {
  const element = getElement(root, info.id)
  const range = element.categories.range?.properties
  if (!isElementProgressBar(element) || !range) {
    return
  }
  const [min, max, value] = [range.min.value, range.max.value, range.value.value]
  const asked = info.propValue
  const allowed = { min: Math.min(asked, max), max: Math.max(asked, min), value: clamp(asked, min, max) }
  const propValue = allowed[info.propName]
  const isValueOutside = { min: value < propValue, max: value > propValue, value: false }
  if (isValueOutside[info.propName]) {
    updatePropertyInfo(root, { ...info, propName: 'value', propValue })
  }
  updatePropertyInfo(root, { ...info, propValue })
}

/** Whether an element covers more or less than its size: a turned one does, and a band along a ring. */
const coversOtherSize = (element: Element): boolean =>
  getPlacement(element).rotation !== 0 || isCircularElement(element)

function updateContainerProperty(root: Element, container: ContainerElement, info: PropertyUpdateInfo): void {
  if (info.propName === 'width' || info.propName === 'height') {
    resizeContainer(container, info.propName, info.propValue)
    return
  }
  if (isElementComplicationSlot(container)) {
    updateComplicationSlot(root, container, info)
  }
  updateElementProperty(container, info.category, info.propName, info.propValue)
}

function updateLeafProperty(element: Element, info: PropertyUpdateInfo): void {
  if (isCircularElement(element)) {
    updateCircularElementProperty(element, info)
  } else {
    updateElementProperty(element, info.category, info.propName, info.propValue)
  }
  if (isElementRoundRect(element)) {
    updateRoundRectRadiusProperty(element)
  }
}

/** Keeps a container large enough for the rings in it, which would otherwise be too large for it ever after. */
function resizeContainer(container: Element, side: 'width' | 'height', asked: number): void {
  const { position, width, height } = getPlacement(container)
  const size = { width, height }[side]
  const least = Math.min(size, Math.ceil(size * getLeastFactor(container, side === 'width')))
  updateTransformInfo(container, { rect: { ...position, width, height, [side]: Math.max(asked, least) } })
}

function updateComplicationSlot(root: Element, slot: ComplicationSlot, info: PropertyUpdateInfo): void {
  if (info.propName === 'fixedProvider') {
    const canShow = (type: keyof typeof ComplicationDefaultProvider) =>
      ComplicationDefaultProvider[type]?.includes(info.propValue as ComplicationProvider)
    if (!canShow(slot.fixedComplicationType)) {
      const type = ComplicationSlotSupportedType[slot.complicationSlotType].find(canShow)
      changeFixedComplicationType(root, slot, type)
    }
  }
  if (info.propName === 'isFixed') {
    const order = slot.complicationTypeOrder
    const firstShown = order.find(type => slot.complicationTypes[type]?.activated) ?? order[0]
    const type = info.propValue ? slot.fixedComplicationType : firstShown
    if (type) {
      switchComplicationSlotSelectedType(root, slot.id, type)
    }
  }
}
