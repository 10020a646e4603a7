import type { Categories, CategoryKey } from '../../../share/types/category'
import type { Property } from '../../../share/types/property'
import { deepFreeze } from '../../../share/util/deepFreeze'
import { deepClone } from '../../../share/util/objects'

type Flags = [isExpanded: boolean, enabled: boolean, visibility: boolean]
type ValuesOf<Properties> = {
  [Key in keyof Properties]?: NonNullable<Properties[Key]> extends Property<infer Value> ? Value : never
}

/** A frozen template of a category, with its keys in the order of the saved document. */
export function makeCategory<Key extends CategoryKey>(
  type: Key,
  [isExpanded, enabled, visibility]: Flags,
  properties: Categories[Key]['properties'],
  furtherFlags: Pick<Categories[Key], 'supportExpression' | 'styleType'> = {},
): Categories[Key] {
  return deepFreeze({ type, isExpanded, enabled, visibility, ...furtherFlags, properties } as Categories[Key])
}

/** A category of its own: the template's copy with the given values in its properties. */
export function withValues<Category extends { properties: object }>(
  template: Category,
  values: ValuesOf<Category['properties']>,
): Category {
  const copy = deepClone(template)
  const properties = copy.properties as Record<string, Property>
  for (const [key, value] of Object.entries(values)) {
    properties[key] = { ...properties[key], value }
  }
  return copy
}
