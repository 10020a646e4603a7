import type { CategoryKey } from '../../share/types/category'
import type { Element, ElementType } from '../../share/types/element'
import type { ComplicationType } from '../../share/types/propertyValues'
import { getCommonValue } from '../../share/util/lists'
import { COMPLICATION_TYPES } from '../model/complications/complicationTypes'
import { isComplicationComponent, isElementAnalogHandInAnalogClock } from '../model/elements/elementTypes'
import { featureFlags } from '../model/featureFlags'
import { createListSelector } from '../store/createDocumentSelector'
import type { RootState } from '../store/rootReducer'
import { getCategoryEnabledValues, getCommonCategoryName, getIsExpandedValues } from '../store/select/categories'
import { getLendingType, getSelectedSlot } from '../store/select/complicationSlots'
import { getBgIsExpandedValue } from '../store/select/face'
import { isClipperOfMaskSelected } from '../store/select/masks'
import { currentElementsTypes, getSelectedElements } from '../store/select/selection'
import { hasNoneActionOnly } from '../store/select/tapActions'

/** A category of the selected elements, or the canvas where they share none. */
export type SectionKey = CategoryKey | 'backgroundColor'

/** These categories stand first; the others follow as the element has them. */
const CATEGORY_ORDER: readonly CategoryKey[] = [
  'placement',
  'dimension',
  'corner',
  'rotate',
  'image',
  'stroke',
  'color',
  'gyro',
  'action',
]
/** The categories that are about one slot. */
const SLOT_CATEGORIES: readonly SectionKey[] = [
  'complicationSlotPreview',
  'shortText',
  'shortTitle',
  'longText',
  'longTitle',
  'icon',
  'smallImage',
  'largeImage',
  'rangedValue',
]

/** The sections that the selection has, from the top. */
export const getShownSections = (state: RootState): readonly SectionKey[] =>
  getCommonCategories(state).filter(key => getSectionTitle(state, key) !== undefined)

/** The categories that all selected elements show, in the order of the first one. */
const getCommonCategories = createListSelector(
  [getSelectedElements, isClipperOfMaskSelected],
  (elements, hasClipper): readonly SectionKey[] => {
    const [first = [], ...others] = elements.map(element => listCategories(element, hasClipper))
    const common = first.filter(key => others.every(keys => keys.includes(key)))
    const shown = others.length > 0 ? common.filter(key => !SLOT_CATEGORIES.includes(key)) : common
    return common.length > 0 ? shown : ['backgroundColor']
  },
)

function listCategories(element: Element, hasClipper: boolean): SectionKey[] {
  const all = (Object.keys(element.categories) as CategoryKey[]).filter(
    key => element.categories[key]?.visibility && isVisibleCategory(key, element, hasClipper),
  )
  return [...CATEGORY_ORDER.filter(key => all.includes(key)), ...all.filter(key => !CATEGORY_ORDER.includes(key))]
}

const HIDDEN_BESIDE_CLIPPER: readonly CategoryKey[] = ['image', 'color', 'action', 'stroke']

function isVisibleCategory(key: CategoryKey, element: Element, hasClipper: boolean): boolean {
  const isPart = isComplicationComponent(element)
  return !(
    (isPart && key === 'image') ||
    (isPart && hasClipper && (key === 'gyro' || key === 'rotate')) ||
    (hasClipper && HIDDEN_BESIDE_CLIPPER.includes(key)) ||
    (isElementAnalogHandInAnalogClock(element.type) && key === 'gyro')
  )
}

/** Gives nothing for a category that the selection shows without a section. */
export function getSectionTitle(state: RootState, key: SectionKey): string | undefined {
  if (isLeftOut(state, key)) {
    return undefined
  }
  return key === 'rotation' ? getRotationTitle(state) : (getCommonCategoryName(state, key as CategoryKey) ?? key)
}

function isLeftOut(state: RootState, key: SectionKey): boolean {
  const slot = getSelectedSlot(state)
  return (
    (key === 'action' && hasNoneActionOnly(state)) ||
    (key === 'arc' && !featureFlags.DRAW_ARC) ||
    (key === 'image' && !featureFlags.COLOR_ADJUSTMENT) ||
    // The type that a slot shows has its section under the type that lends the layouts.
    (slot !== undefined &&
      COMPLICATION_TYPES.includes(key as ComplicationType) &&
      getLendingType(slot.complicationSlotType, key as ComplicationType) !== undefined)
  )
}

/** Hands for hours and minutes turn by themselves. */
const ROTATION_TITLES: Partial<Record<ElementType, string>> = {
  analogHandCustom: 'Radial indicator',
  analogClock: 'CLOCK SETTING',
  analogHandSec: 'HANDS SETTING',
}

function getRotationTitle(state: RootState): string | undefined {
  const type = getCommonValue(currentElementsTypes(state))
  return type && ROTATION_TITLES[type]
}

/** A section is open when it is for some of the elements, and of use when it is for all. A tap can always be set up. */
export const getSectionState = (state: RootState, key: SectionKey): { isOpen: boolean; isEnabled: boolean } =>
  key === 'backgroundColor'
    ? { isOpen: getBgIsExpandedValue(state), isEnabled: true }
    : {
        isOpen: getIsExpandedValues(state, key).some(Boolean),
        isEnabled: key === 'action' || getCategoryEnabledValues(state, key).every(Boolean),
      }
