import type { Element, LayerItemColor } from '../../../share/types/element'
import { isComplicationSlotBound } from '../elements/elementTypes'
import { getElement, traverseToRoot } from '../tree/sceneLookup'

export function lockElements(root: Element, ids: readonly string[], lock: boolean): void {
  for (const id of ids) {
    getElement(root, id).lock = lock
  }
}

export function toggleLockElements(root: Element, ids: readonly string[]): void {
  for (const id of ids) {
    const element = getElement(root, id)
    element.lock = !element.lock
  }
}

export function showElements(root: Element, ids: readonly string[], visible: boolean, alwaysOn: boolean): void {
  for (const id of ids) {
    showElement(root, id, visible, alwaysOn)
  }
}

export function showElement(root: Element, id: string, visible: boolean, alwaysOn: boolean): void {
  const element = getElement(root, id)
  if (!isComplicationSlotBound(element)) {
    element[alwaysOn ? 'visibleOnAOD' : 'visible'] = visible
  }
}

export function toggleVisibilityElements(root: Element, ids: readonly string[], alwaysOn: boolean): void {
  for (const id of ids) {
    toggleVisibilityElement(root, id, alwaysOn)
  }
}

export function toggleVisibilityElement(root: Element, id: string, alwaysOn: boolean): void {
  const element = getElement(root, id)
  const flag = alwaysOn ? 'visibleOnAOD' : 'visible'
  element[flag] = !element[flag]
}

export function setPivotVisibilityElements(root: Element, ids: readonly string[], visible: boolean): void {
  for (const id of ids) {
    setPivotVisibilityElement(root, id, visible)
  }
}

export function setPivotVisibilityElement(root: Element, id: string, visible: boolean): void {
  getElement(root, id).pivotVisibility = visible
}

export function rename(root: Element, id: string, name: string): void {
  getElement(root, id).name = name
}

export function updateLayerItemsColor(elements: readonly Element[], color: LayerItemColor): void {
  for (const element of elements) {
    element.layerItemColor = color
  }
}

/** Whether the element or a container above it is hidden in the mode. */
export function shouldHide(root: Element, element: Element, alwaysOn = false): boolean {
  const flag = alwaysOn ? 'visibleOnAOD' : 'visible'
  return traverseToRoot(root, element, node => !node[flag])
}

/** Whether the element or a container above it is locked. */
export function shouldLock(root: Element, element: Element): boolean {
  return traverseToRoot(root, element, node => node.lock)
}
