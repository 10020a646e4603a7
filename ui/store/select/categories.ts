import type { CategoryKey } from '../../../share/types/category'
import { memoize } from '../../../share/util/memoize'
import {
  CATEGORY_COMPLICATION_DISPLAY_NAMES,
  CATEGORY_DISPLAY_NAMES,
  CATEGORY_ICU_DISPLAY_NAMES,
  CATEGORY_SHAPE_DISPLAY_NAMES,
} from '../../model/elements/categoryTables'
import { isComplicationComponent, isElementDraw, isElementIcuDate } from '../../model/elements/elementTypes'
import type { RootState } from '../rootReducer'
import { selectValues } from './selectedValues'
import { getSelectedElements } from './selection'

// The sections of the properties panel, each for a category of the selected elements.

const selectExpanded = memoize((key: CategoryKey) => selectValues(({ categories }) => categories[key]?.isExpanded))
const selectEnabled = memoize((key: CategoryKey) => selectValues(({ categories }) => categories[key]?.enabled))

/** Whether the section is open, for each selected element that has the category. */
export const getIsExpandedValues = (state: RootState, key: CategoryKey): readonly boolean[] =>
  selectExpanded(key)(state)
export const getCategoryEnabledValues = (state: RootState, key: CategoryKey): readonly boolean[] =>
  selectEnabled(key)(state)

/** A section's title, which tells more where all elements are of one kind; nothing when none has the category. */
export function getCommonCategoryName(state: RootState, key: CategoryKey): string | undefined {
  const elements = getSelectedElements(state)
  if (elements.length > 0 && !elements.some(({ categories }) => categories[key])) {
    return undefined
  }
  return (
    (elements.every(isComplicationComponent) ? CATEGORY_COMPLICATION_DISPLAY_NAMES[key] : undefined) ??
    (elements.every(isElementDraw) ? CATEGORY_SHAPE_DISPLAY_NAMES[key] : undefined) ??
    (elements.every(isElementIcuDate) ? CATEGORY_ICU_DISPLAY_NAMES[key] : undefined) ??
    CATEGORY_DISPLAY_NAMES[key]
  )
}
