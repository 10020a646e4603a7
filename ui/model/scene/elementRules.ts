import type { Element } from '../../../share/types/element'
import {
  isComplicationComponent,
  isComplicationSlotBound,
  isElementComplicationSlotGroup,
  isElementComplicationSlotInGroup,
} from '../elements/elementTypes'
import { featureFlags } from '../featureFlags'
import { getPlacement } from '../geometry/elementMatrices'
import { getParent, getParents, traverse } from '../tree/sceneLookup'

/** Whether a property is out of reach. An edge complication has a fixed place on the rim, which fixes most of them. */
export function shouldPropertyDisabled(root: Element, element: Element, boundOnly = false): boolean {
  if (featureFlags.ENABLE_PROPERTY_OF_EDGE_COMPLICATION) {
    return false
  }
  if (isElementComplicationSlotGroup(element) || isElementComplicationSlotInGroup(element)) {
    return true
  }
  return (
    isComplicationComponent(element) &&
    (!boundOnly || isComplicationSlotBound(element)) &&
    isElementComplicationSlotInGroup(getParent(root, element.id))
  )
}

/** The element's rotation on the screen. */
export function getAccumulatedRotation(root: Element, element: Element): number {
  return getParents(root, element.id).reduce(
    (sum, container) => sum + getPlacement(container).rotation,
    getPlacement(element).rotation,
  )
}

export function getAllAnimationId(container: Element, ids: string[]): void {
  for (const child of container.child ?? []) {
    traverse(child, ({ id, type }) => {
      if (type === 'animation') {
        ids.push(id)
      }
    })
  }
}
