import type { Element } from '../../../share/types/element'
import { getActionEnabled } from '../elements/elementAccessors'
import { getParent, getPathTo } from '../tree/sceneLookup'

// A tap acts on a container or on what lies in it. Plain groups only pass it on.

export function findParentActionEnabledRecursive(root: Element, element: Element): boolean {
  return getContainersBelowRoot(root, element).some(getActionEnabled)
}

export function findChildActionEnabledRecursive(group: Element): boolean {
  return getTappableChildren(group).some(getActionEnabled)
}

export function disableParentAction(root: Element, element: Element): void {
  getContainersBelowRoot(root, element).forEach(disableAction)
}

export function disableChildAction(group: Element): void {
  getTappableChildren(group).forEach(disableAction)
}

function getContainersBelowRoot(root: Element, element: Element): Element[] {
  const [, ...containers] = getPathTo(root, getParent(root, element.id).id)
  return containers
}

function getTappableChildren(group: Element): Element[] {
  return (group.child ?? []).flatMap(child => (child.type === 'group' ? getTappableChildren(child) : [child]))
}

function disableAction(element: Element): void {
  if (element.categories.action) {
    element.categories.action.properties.enabled.value = false
  }
}
