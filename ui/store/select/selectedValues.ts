import type { Categories, CategoryKey } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import type { PropertyName, PropertyValue } from '../../../share/types/propertyChange'
import { isDefined } from '../../../share/util/lists'
import { getProperty } from '../../model/elements/elementProperties'
import { createListSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { getSelectedElements } from './selection'

type Select<Value> = (state: RootState) => readonly Value[]

/** The answers for the selected elements, in selection order. Elements without an answer are left out. */
export const selectValues = <Value>(read: (element: Element) => Value): Select<NonNullable<Value>> =>
  createListSelector(
    [getSelectedElements],
    elements => elements.map(read).filter(value => isDefined(value)) as NonNullable<Value>[],
  )

/** One entry for each selected element, also where there is no answer. */
export const selectAllValues = <Value>(read: (element: Element) => Value): Select<Value> =>
  createListSelector([getSelectedElements], elements => elements.map(read))

/** The value of one property. A misspelt name does not compile. */
export const selectProperty = <Key extends CategoryKey, Name extends PropertyName<Key>>(
  category: Key,
  name: Name,
): Select<PropertyValue<Key, Name>> =>
  selectValues(element => getProperty(element, category, name)?.value) as Select<PropertyValue<Key, Name>>

export const selectCategory = <Key extends CategoryKey>(category: Key): Select<NonNullable<Categories[Key]>> =>
  selectValues(({ categories }) => categories[category]) as Select<NonNullable<Categories[Key]>>
