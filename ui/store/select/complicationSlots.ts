import type { CategoryKey } from '../../../share/types/category'
import type { ComplicationSlot, ComplicationSlotType } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { COMPLICATION_TYPES, SUPPORTED_TYPE_REFERENCE } from '../../model/complications/complicationTypes'
import { isElementComplicationSlot } from '../../model/elements/elementTypes'
import type { RootState } from '../rootReducer'
import { selectProperty, selectValues } from './selectedValues'
import { getSelectedElements } from './selection'

export const getComplicationSlotDefaultProviderValues = selectProperty('complicationSlotPreview', 'defaultProvider')
export const getComplicationSlotFixedProviderValues = selectProperty('complicationSlotPreview', 'fixedProvider')
export const getComplicationSlotIsFixedProviderValues = selectProperty('complicationSlotPreview', 'isFixed')
export const getComplicationSlotFixedTypeValues = selectValues(element =>
  isElementComplicationSlot(element) ? element.fixedComplicationType : undefined,
)

/** The parts of the selected slots that show this field. */
export const getComplicationComponentLinkedElementIdValues = (category: CategoryKey) =>
  selectValues(({ categories }) => {
    const properties = categories[category]?.properties
    return properties && 'linkedElementId' in properties ? properties.linkedElementId.value || undefined : undefined
  })

/** The first selected element, if it is a slot. */
export function getSelectedSlot(state: RootState): ComplicationSlot | undefined {
  const [first] = getSelectedElements(state)
  return first && isElementComplicationSlot(first) ? first : undefined
}

/** The type that lends another one its layouts, in a slot of the shape. */
export const getLendingType = (shape: ComplicationSlotType, type: ComplicationType): ComplicationType | undefined =>
  SUPPORTED_TYPE_REFERENCE[shape][type]

type SlotTypes = Pick<ComplicationSlot, 'complicationSlotType' | 'complicationTypes'>

/**
 * The types that get a section of layouts. Of several types that show the same layouts, the lender gets it, or else the
 * first activated borrower.
 */
export function getShownComplicationTypes({ complicationSlotType, complicationTypes }: SlotTypes) {
  const isActivated = (type: ComplicationType) => complicationTypes[type]?.activated ?? false
  const borrowers = Object.keys(SUPPORTED_TYPE_REFERENCE[complicationSlotType]) as ComplicationType[]
  const getFirstBorrower = (lender: ComplicationType) =>
    borrowers.find(type => getLendingType(complicationSlotType, type) === lender && isActivated(type))
  return (Object.keys(complicationTypes) as ComplicationType[]).filter(isActivated).flatMap(type => {
    const info = complicationTypes[type]
    const lender = getLendingType(complicationSlotType, type)
    if (!info || (lender && (isActivated(lender) || getFirstBorrower(lender) !== type))) {
      return []
    }
    const { currentLayout, layouts } = (lender && complicationTypes[lender]) || info
    return [{ name: type, ...info, currentLayout, layouts }]
  })
}

/** The type itself, and the others that show the same layouts in a slot of that shape. */
function getTitleCandidates(shape: ComplicationSlotType, type: ComplicationType): ComplicationType[] {
  const borrowed = Object.values(SUPPORTED_TYPE_REFERENCE[shape])
  const lender = getLendingType(shape, type) ?? (borrowed.includes(type) ? type : undefined)
  const others = COMPLICATION_TYPES.filter(other => getLendingType(shape, other) === lender)
  return lender ? [...new Set([type, ...others])] : []
}

/** The title above the layouts of a shown type: all activated types that use them, or its own name. */
export function getSupportedTypeTitle({ complicationSlotType, complicationTypes }: SlotTypes, type: ComplicationType) {
  const candidates = getTitleCandidates(complicationSlotType, type)
  return candidates.length > 0 ? candidates.filter(candidate => complicationTypes[candidate]?.activated) : [type]
}
