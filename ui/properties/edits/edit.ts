import type { UnknownAction } from '@reduxjs/toolkit'
import type { CategoryKey } from '../../../share/types/category'
import type { PropertyExpression } from '../../../share/types/expression'
import type { PropertyChange, PropertyName, PropertyValue } from '../../../share/types/propertyChange'
import type { ExpressionChange } from '../../model/elements/expressions'
import type { RootState } from '../../store/rootReducer'
import { getExpressionEnabled } from '../../store/select/expressionValues'
import { selectProperty } from '../../store/select/selectedValues'
import { setCurrentElementsExpressionProperty, setCurrentElementsProperty } from '../../store/watchface/properties'

/** One value that the selected elements share, and how the designer changes it. It has no view. */
export type Edit<Value> = {
  /** One value for each selected element that has it. An unchanged state has to give the very same list. */
  getValues: (state: RootState) => readonly Value[]
  /** The actions that give the value to all of them; together they are one undo step. */
  change: (value: Value, state: RootState) => readonly UnknownAction[]
  /** Absent for a value that can't follow the watch. */
  tags?: TagEdit
  /** Whether nothing can be changed now. Absent for what stays free while other properties are locked. */
  isLocked?: (state: RootState) => boolean
}

/** The expressions that are added to a value. */
export type TagEdit = {
  getValues: (state: RootState) => readonly (string | undefined)[]
  change: (expression: string) => UnknownAction
  isAllowed: (state: RootState) => boolean
}

type Extras = Pick<Edit<never>, 'tags' | 'isLocked'>

/** A property that all selected elements get in the same way. */
export const editProperty = <Key extends CategoryKey, Name extends PropertyName<Key>>(
  category: Key,
  propName: Name,
  getValues: Edit<PropertyValue<Key, Name>>['getValues'] = selectProperty(category, propName),
  extras?: Extras,
): Edit<PropertyValue<Key, Name>> => ({
  getValues,
  change: propValue => [setCurrentElementsProperty({ category, propName, propValue } as PropertyChange)],
  ...extras,
})

/** The tags of a property, or of one coordinate of a point. They are offered where every selected element allows them. */
export const editTags = <Key extends CategoryKey>(
  category: Key,
  propName: PropertyName<Key>,
  getValues: (state: RootState) => readonly (PropertyExpression | undefined)[],
  detailPropName?: 'x' | 'y',
): TagEdit => ({
  // Only texts keep their tags in runs.
  getValues: getValues as TagEdit['getValues'],
  change: value =>
    setCurrentElementsExpressionProperty({ category, propName, detailPropName, value } as ExpressionChange),
  isAllowed: state => getExpressionEnabled(state, category),
})
