import type { Categories, CategoryKey } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import type { Property } from '../../../share/types/property'
import type { PropertyName, PropertyValue } from '../../../share/types/propertyChange'
import { getOwn, isEqual } from '../../../share/util/objects'

// Access to categories and properties by names that are only known at run time. Elements lack many of them.

export function getCategoryOf<Key extends CategoryKey>(element: Element, name: Key): Categories[Key] | undefined
export function getCategoryOf(element: Element, name: string): Categories[CategoryKey] | undefined
export function getCategoryOf(element: Element, name: string): Categories[CategoryKey] | undefined {
  return getOwn(element.categories, name)
}

/** The property's record; nothing when the element lacks the category or the property. */
export function getProperty(element: Element, category: string, name: string): Property | undefined {
  return getOwn(getCategoryOf(element, category)?.properties as Record<string, Property> | undefined, name)
}

/** Stores the value where there is such a property, and changes nothing else. */
export function updateElementProperty<Key extends CategoryKey, Name extends PropertyName<Key>>(
  element: Element,
  category: Key,
  propName: Name,
  value: PropertyValue<Key, Name>,
): void {
  const property = getProperty(element, category, propName)
  if (property) {
    setValue(property, value)
  }
}

/** Sets the value of a property. An equal record stays, so that nothing counts as changed. */
export function setValue<Value>(property: Property<Value>, value: Value): void {
  if (!isEqual(property.value, value)) {
    property.value = value
  }
}
