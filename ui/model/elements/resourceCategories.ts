import type { Categories, CategoryKey } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'

/** The categories that say which style or action entry supplies the resource. An element has one at most. */
const REFERENCE_INFO_CATEGORY = ['image', 'multimedia', 'textAppearance'] as const satisfies CategoryKey[]
type ReferenceInfoCategory = Categories[(typeof REFERENCE_INFO_CATEGORY)[number]]

export function getCategoryOf<Key extends CategoryKey>(element: Element, name: Key): Categories[Key] | undefined
export function getCategoryOf(element: Element, name: string): Categories[CategoryKey] | undefined
export function getCategoryOf(element: Element, name: string): Categories[CategoryKey] | undefined {
  return Object.hasOwn(element.categories, name) ? element.categories[name as CategoryKey] : undefined
}

export function getReferenceInfoCategory(element: Element): ReferenceInfoCategory | undefined {
  const name = REFERENCE_INFO_CATEGORY.find(category => getCategoryOf(element, category))
  return name && getCategoryOf(element, name)
}

export const hasReferenceInfoCategory = (element: Element): boolean => getReferenceInfoCategory(element) !== undefined
