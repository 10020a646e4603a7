import type { Categories, CategoryKey } from './category'

/** A new value for one property that elements may have. */
export type PropertyChange<Key extends CategoryKey = CategoryKey, Name extends string = string> = {
  [Each in Key]: Changes[Each][Name & keyof Changes[Each]]
}[Key]

// The compiler looks changes up by their names, which is far quicker than a search through all of them.
type Changes = { [Key in CategoryKey]: ChangesOf<Key, Required<Categories[Key]['properties']>> }
/** Changes reach properties alone. Records that categories keep beside them have no `expression`. */
type ChangesOf<Key, Properties> = {
  [Name in keyof Properties as 'expression' extends keyof Properties[Name] ? Name : never]: {
    category: Key
    propName: Name
    propValue: Properties[Name]['value' & keyof Properties[Name]]
  }
}

/** The change of one element, as every edit hands it to the central setter. */
export type PropertyUpdateInfo<Key extends CategoryKey = CategoryKey, Name extends string = string> = {
  id: string
} & PropertyChange<Key, Name>

export type PropertyName<Key extends CategoryKey = CategoryKey> = { [Each in Key]: keyof Changes[Each] & string }[Key]
export type PropertyValue<Key extends CategoryKey, Name extends string> = PropertyChange<Key, Name>['propValue']

/**
 * The place of a property, for a view that edits several of them: `PropertyPlace<number>` names all that take a number,
 * and `{ ...place, propValue: 5 }` is a change.
 */
export type PropertyPlace<Value = never> = PlaceOf<PropertyChange, Value>
type PlaceOf<Change extends PropertyChange, Value> = Change extends unknown
  ? [Value] extends [Change['propValue']]
    ? Pick<Change, 'category' | 'propName'>
    : never
  : never
