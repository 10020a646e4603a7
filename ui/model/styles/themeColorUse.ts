import type { Element, ElementType } from '../../../share/types/element'
import type { ThemeColorUse } from '../../../share/types/propertyValues'
import {
  isClipperOfElementMask,
  isComplicationSlotBound,
  isElementGroupType,
  isThemeColorInfoType,
} from '../elements/elementTypes'
import { getElement } from '../tree/sceneLookup'

/** Whether elements of the type can have a theme colour: all but containers. */
export const canApplyThemeColor = (type: ElementType): boolean => !isElementGroupType(type)

/** Whether the element can have a theme colour. The clipper of a mask or a slot shows no colour of its own. */
export const canThemeColorApplyElement = (parent: Element, element: Element): boolean =>
  canApplyThemeColor(element.type) && !isComplicationSlotBound(element) && !isClipperOfElementMask(parent, element)

export type ThemeColorRequest = {
  ids: readonly string[]
  /** "stroke" for the outline; none for the element itself. */
  category?: string
  enableApplyThemeColor?: boolean
  applyThemeColorType?: number
}

export function updateEnableApplyThemeColor(root: Element, request: ThemeColorRequest): void {
  for (const id of request.ids) {
    const target = getThemeColorTarget(getElement(root, id), request.category)
    if (target && request.enableApplyThemeColor !== undefined) {
      target.applyThemeColor = request.enableApplyThemeColor
    }
    if (target && request.applyThemeColorType !== undefined) {
      target.applyThemeColorType = request.applyThemeColorType
    }
  }
}

function getThemeColorTarget(element: Element, category: string | undefined): ThemeColorUse | undefined {
  if (!category) {
    return isThemeColorInfoType(element) ? element : undefined
  }
  return category === 'stroke' ? element.categories.stroke?.properties.themeColorInfo.value : undefined
}
