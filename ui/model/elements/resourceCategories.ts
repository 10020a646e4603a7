import type { Categories, CategoryKey } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import { getCategoryOf } from './elementProperties'

/** The categories that say which style or action entry supplies the resource. An element has one at most. */
const REFERENCE_INFO_CATEGORY = ['image', 'multimedia', 'textAppearance'] as const satisfies CategoryKey[]
type ReferenceInfoCategory = Categories[(typeof REFERENCE_INFO_CATEGORY)[number]]

export function getReferenceInfoCategory(element: Element): ReferenceInfoCategory | undefined {
  const name = REFERENCE_INFO_CATEGORY.find(category => getCategoryOf(element, category))
  return name && getCategoryOf(element, name)
}

export const hasReferenceInfoProperty = (properties?: object): boolean =>
  !!properties && Object.hasOwn(properties, 'referenceInfo')

export const hasReferenceInfoCategory = (element: Element): boolean => getReferenceInfoCategory(element) !== undefined
