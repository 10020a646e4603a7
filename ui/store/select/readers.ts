import type { Categories, CategoryKey } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import { isDefined } from '../../../share/util/values'
import { createListSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getSelectedElements } from './selection'

type Properties<Key extends CategoryKey> = Categories[Key]['properties']
type ValueOf<Property> = NonNullable<Property> extends { value: infer Value } ? Value : never
type Select<Value> = (state: RootState) => readonly Value[]

/** The answers for the selected elements, in selection order. Where there is none, the list is shorter. */
export const selectValues = <Value>(read: (element: Element) => Value): Select<NonNullable<Value>> =>
  createListSelector(
    [getSelectedElements],
    elements => elements.map(read).filter(value => isDefined(value)) as NonNullable<Value>[],
  )

/** One answer for each selected element, also where it is none. */
export const selectAllValues = <Value>(read: (element: Element) => Value): Select<Value> =>
  createListSelector([getSelectedElements], elements => elements.map(read))

/** The value of one property. A misspelt name does not compile. */
export const selectProperty = <Key extends CategoryKey, Name extends keyof Properties<Key>>(
  category: Key,
  name: Name,
): Select<ValueOf<Properties<Key>[Name]>> =>
  selectValues(element => {
    const property = element.categories[category]?.properties[name as never] as { value: unknown } | undefined
    return property?.value as ValueOf<Properties<Key>[Name]> | undefined
  }) as Select<ValueOf<Properties<Key>[Name]>>

export const selectCategory = <Key extends CategoryKey>(category: Key): Select<NonNullable<Categories[Key]>> =>
  selectValues(({ categories }) => categories[category]) as Select<NonNullable<Categories[Key]>>
