/*
 * Changes the editing state of elements (lock, visibility, pivot, name, layer colour, use of theme
 * colours) and answers questions about what applies to them. The changing functions take the root
 * and ids, look each element up and write into it in place, without returning anything. Several
 * questions depend on the element's place in the tree: hiding and locking are inherited from
 * containers, rotations add up along the way to the root, and the limits on edge complications
 * depend on the parent.
 */
import type { ComplicationType, Element, ElementType, LayerItemColor } from '../../../share/types/element'
import type { ThemeColorUse } from '../../../share/types/propertyValues'
import { COMPLICATION_TYPES } from '../complications/complicationTypes'
import { featureFlags } from '../featureFlags'
import { getPlacement } from '../geometry/elementMatrices'
import { getElement, getParent, getParents, traverse, traverseToRoot } from '../scene/sceneLookup'
import {
  isClipperOfElementMask,
  isElementComplicationSlotGroup,
  isElementComplicationSlotInGroup,
  isThemeColorInfoType,
} from './elementTypes'

export function lockElements(root: Element, ids: readonly string[], lock: boolean): void {
  for (const id of ids) {
    getElement(root, id).lock = lock
  }
}

/**
 * Each element flips its own lock, so a mixed selection stays mixed: locked and unlocked become
 * unlocked and locked. An id listed twice ends as it began.
 */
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
  // The clipper of a slot is passed over silently, so showing or hiding a whole selection leaves
  // its flags as they were.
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
  // The two modes have separate flags, and only the chosen one flips.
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

/** The element or a container above it is hidden in that mode. */
export function shouldHide(root: Element, element: Element, alwaysOn = false): boolean {
  // An element whose own flag is true still counts as hidden if, say, its group has visibleOnAOD
  // set to false and alwaysOn is true.
  const flag = alwaysOn ? 'visibleOnAOD' : 'visible'
  return traverseToRoot(root, element, node => !node[flag])
}

/** The element or a container above it is locked. */
export function shouldLock(root: Element, element: Element): boolean {
  return traverseToRoot(root, element, node => node.lock)
}

export const isAnalogClock = (element: Element): boolean => element.type === 'analogClock'
export const isComplicationComponent = (element: Element): boolean => !!element.complicationField
export const isComplicationSlotBound = (element: Element): boolean => element.complicationField === 'clipper'
export const isComplicationType = (value: unknown): value is ComplicationType =>
  COMPLICATION_TYPES.includes(value as ComplicationType)

/**
 * These are the types that elementKinds lists as unable to hold others. The set is kept by hand,
 * so a new type gets no theme colour until it is added here.
 */
const THEME_COLOR_TYPES: ReadonlySet<ElementType> = new Set([
  'text',
  'image',
  'drawEllipse',
  'drawRectangle',
  'drawRoundRect',
  'drawArc',
  'analogHandCustom',
  'analogHandHour',
  'analogHandMin',
  'analogHandSec',
  'index',
  'digitalClock',
  'date',
  'colon',
  'progressBar',
  'animation',
  'multimedia',
])

export const canApplyThemeColor = (type: ElementType): boolean => THEME_COLOR_TYPES.has(type)

/** What clips a mask or a slot shows no colour of its own. */
export const canThemeColorApplyElement = (parent: Element, element: Element): boolean =>
  canApplyThemeColor(element.type) && !isComplicationSlotBound(element) && !isClipperOfElementMask(parent, element)

export type ThemeColorRequest = {
  ids: readonly string[]
  /** "stroke" for the outline; none for the element itself. */
  category?: string
  /**
   * The two settings are independent; one that is left out keeps its stored value.
   */
  enableApplyThemeColor?: boolean
  applyThemeColorType?: number
}

export function updateEnableApplyThemeColor(root: Element, request: ThemeColorRequest): void {
  for (const id of request.ids) {
    const target = getThemeColorTarget(getElement(root, id), request.category)
    // Compared with undefined rather than tested for truth, because false and 0 are values to
    // store. An element without a target is skipped, and the loop goes on with the next id.
    if (target && request.enableApplyThemeColor !== undefined) {
      target.applyThemeColor = request.enableApplyThemeColor
    }
    if (target && request.applyThemeColorType !== undefined) {
      target.applyThemeColorType = request.applyThemeColorType
    }
  }
}

/** The place of an edge complication on the rim is fixed, and with it most of its properties. */
export function shouldPropertyDisabled(root: Element, element: Element, boundOnly = false): boolean {
  // With the feature on, no property is disabled, whatever the element.
  if (featureFlags.ENABLE_PROPERTY_OF_EDGE_COMPLICATION) {
    return false
  }
  if (isElementComplicationSlotGroup(element) || isElementComplicationSlotInGroup(element)) {
    return true
  }
  // The parts inside a slot of the group are disabled too. With boundOnly this holds just for the
  // clipper: a shortText part gives true without it and false with it. The parent is looked up
  // last, only for parts of a complication.
  return (
    isComplicationComponent(element) &&
    (!boundOnly || isComplicationSlotBound(element)) &&
    isElementComplicationSlotInGroup(getParent(root, element.id))
  )
}

/** The element's rotation on the screen. */
export function getAccumulatedRotation(root: Element, element: Element): number {
  // Plain addition: an element at 10 in a group at 20 inside another at 30 gives 60. The sum isn't
  // brought back into one turn, so 350 and 20 give 370.
  return getParents(root, element.id).reduce(
    (sum, container) => sum + getPlacement(container).rotation,
    getPlacement(element).rotation,
  )
}

/**
 * Appends to the caller's array and keeps what is already in it. The walk starts at the children,
 * so the container's own id isn't added even if it is an animation.
 */
export function getAllAnimationId(container: Element, ids: string[]): void {
  for (const child of container.child ?? []) {
    traverse(child, ({ id, type }) => {
      if (type === 'animation') {
        ids.push(id)
      }
    })
  }
}

/**
 * Without a category the element itself carries the theme colour fields. For "stroke" they are in
 * the outline's themeColorInfo. Any other category has no target, so the request changes nothing.
 */
function getThemeColorTarget(element: Element, category: string | undefined): ThemeColorUse | undefined {
  if (!category) {
    return isThemeColorInfoType(element) ? element : undefined
  }
  return category === 'stroke' ? element.categories.stroke?.properties.themeColorInfo.value : undefined
}
