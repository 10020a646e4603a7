import type { ComplicationField } from '../../../share/types/category'
import type { DataSources } from '../../../share/types/dataSources'
import type { ComplicationSlot, Element } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { getOwn } from '../../../share/util/objects'
import {
  type ComplicationRange,
  type ComplicationValue,
  DummyComplicationData,
  getPredefinedRecord,
  type LocalizedComplicationText,
} from '../../data/complicationData'
import { calculateExpression } from '../../data/expression/evaluate'
import { getDataSource, getExpressionResultList } from '../../data/expression/previewValues'
import { createTagGetter, getExpressionResults } from '../../data/expression/segments'
import { HiddenComplicationFieldType } from '../../model/complications/hiddenComplicationLayouts'
import { isComplicationImage, isComplicationTextElement } from '../../model/elements/derivedAccessors'
import { getRangeMax, getRangeMin, getRangeValue } from '../../model/elements/elementAccessors'
import { isElementComplicationSlot, isElementComplicationSlotGroup } from '../../model/elements/elementTypes'
import { shouldPropertyDisabled } from '../../model/scene/elementRules'
import type { RootState } from '../rootReducer'
import { getCurrentScene, getParentOf } from './face'
import { getSelectedElements } from './selection'
import { getCurrentStringResourceMap } from './texts'
import { getThemeColorCount } from './themeColors'
import { getDataSources } from './watchData'

// In the editor, the parts of a slot have no data of a real watch. The canvas shows dummy data, which the designer can
// type over; previews show the samples of the watch's own providers.

type PreviewData = string | ComplicationRange | LocalizedComplicationText | undefined

/** The data field that a part shows. The bound of a slot shows none. */
const getField = ({ complicationField }: Element): ComplicationField | undefined =>
  complicationField === 'clipper' ? undefined : complicationField

/** The value of a range that nobody has changed. */
const DEFAULT_RANGE_VALUE = 75

/** The slot to which a part belongs. */
function getSlotOf(state: RootState, part: Element): ComplicationSlot | undefined {
  const parent = getParentOf(state, part.id)
  return parent && isElementComplicationSlot(parent) ? parent : undefined
}

export const getComplicationType = (slot: ComplicationSlot | undefined): ComplicationType =>
  slot?.categories.complicationSlotPreview?.properties.selectedComplicationType.value ?? 'shortText'

/** The provider that the slot shows unless the wearer chooses another one. */
export function getComplicationProvider(slot: ComplicationSlot | undefined): string | undefined {
  const preview = slot?.categories.complicationSlotPreview?.properties
  return (preview?.isFixed.value ? preview.fixedProvider : preview?.defaultProvider)?.value
}

/** The designer's own value for a part; false for an element that shows no data of a complication. */
export function getComplicationOverrideValue(part: Element): PreviewData | false {
  if (isComplicationTextElement(part)) {
    return part.categories.text?.properties.text.value
  }
  if (isComplicationImage(part)) {
    return part.categories.image?.properties.image.value
  }
  return part.complicationField === 'rangedValue' && part.categories.range
    ? { min: getRangeMin(part), max: getRangeMax(part), value: getRangeValue(part) }
    : false
}

/** Whether the designer has given the part a value of its own. */
export function isComplicationOverridden(part: Element): boolean {
  const value = getComplicationOverrideValue(part)
  return typeof value === 'object' ? 'value' in value && value.value !== DEFAULT_RANGE_VALUE : Boolean(value)
}

export function getDummyComplicationData(state: RootState, part: Element): ComplicationValue | undefined {
  const field = getField(part)
  return field && DummyComplicationData[getComplicationType(getSlotOf(state, part))][field]
}

/** The provider's data for the part at a moment; nothing for an element that shows no data of a complication. */
export function getPredefineComplicationData(state: RootState, part: Element, moment: DataSources): PreviewData {
  const field = getField(part)
  if (!field) {
    return undefined
  }
  const slot = getSlotOf(state, part)
  const type = getComplicationType(slot)
  const record = getPredefinedRecord(getComplicationProvider(slot) ?? 'EMPTY', type, moment)
  const layout = slot?.complicationTypes[type]?.currentLayout ?? ''
  const substitute = getOwn(HiddenComplicationFieldType, layout)?.[field]
  const value = translate(state, record[field] || (substitute && record[substitute]) || '')
  const isCalculated = isComplicationTextElement(part) || field === 'icon' || field === 'smallImage'
  return isCalculated && typeof value === 'string' ? getTextAt(value, moment) : value
}

function getTextAt(text: string, moment: DataSources): string {
  // A picture's address is no expression, and long.
  if (text.startsWith('data:')) {
    return text
  }
  // The names of days and months follow a change of the language only with the next tick.
  const reading = getDataSource(moment)
  return getExpressionResultList(getExpressionResults(text, createTagGetter(reading)), reading) ?? text
}

function translate(state: RootState, value: ComplicationValue): PreviewData {
  if (!isLocalizedComplicationDataFieldsType(value)) {
    return value
  }
  const { textId, arg } = value
  if (getOwn(getCurrentStringResourceMap(state, 'system'), textId) === undefined) {
    return value
  }
  return getFormattedPredefinedData(getOwn(getCurrentStringResourceMap(state, 'all'), textId), arg)
}

/** Puts each argument in the place of the next "%1$s", whatever signs it holds. */
export const getFormattedPredefinedData = (template: string | undefined, ...args: string[]): string =>
  args.reduce((text, arg) => text.replace('%1$s', () => arg), template ?? '')

export const isLocalizedComplicationDataFieldsType = (value: unknown): value is LocalizedComplicationText =>
  typeof value === 'object' &&
  value !== null &&
  'textId' in value &&
  'arg' in value &&
  typeof value.textId === 'string' &&
  typeof value.arg === 'string'

export type ComplicationPreview = {
  /** Whether the canvas asks, which shows the values that the designer has typed over the data. */
  isEditing?: boolean
  isDummy?: boolean
  moment?: DataSources
}

/** The data that a part shows; nothing for an element that shows no data of a complication. */
export function getComplicationData(
  state: RootState,
  part: Element,
  { isEditing, isDummy, moment = getDataSources(state) }: ComplicationPreview = {},
): { data: PreviewData } | undefined {
  if (!getField(part)) {
    return undefined
  }
  if (isEditing && isComplicationOverridden(part)) {
    return { data: getComplicationOverrideValue(part) || undefined }
  }
  return { data: isDummy ? getDummyComplicationData(state, part) : getPredefineComplicationData(state, part, moment) }
}

/** A number of the part's bar; nothing where the bar's own range counts, and on the canvas. */
export function getComplicationRange(
  state: RootState,
  part: Element,
  key: keyof ComplicationRange,
  { isEditing, isDummy, moment = getDataSources(state) }: ComplicationPreview = {},
): { data?: number } | undefined {
  const found = isEditing ? undefined : getComplicationData(state, part, { isDummy, moment })
  if (!found) {
    return undefined
  }
  const value = typeof found.data === 'object' ? getOwn(found.data as ComplicationRange, key) : undefined
  const result = typeof value === 'string' ? calculateExpression(value, createTagGetter(moment)).value : value
  return typeof result === 'number' ? { data: result } : {}
}

/** Whether a complication's picture is drawn grey, so that a theme colour can tint it. */
export const shouldApplyGrayScaleFilter = (state: RootState, element: Element): boolean =>
  Boolean(element.complicationField && element.applyThemeColor) && getThemeColorCount(state) > 0

/** Whether the selection has a fixed place on the rim, so that its properties can't be changed. */
export const getPropertyDisabledValue = (state: RootState): boolean =>
  getSelectedElements(state).some(element => shouldPropertyDisabled(getCurrentScene(state), element))

/** Whether a slot group can be added, since the rim has room for one. */
export const canAddComplicationSlotGroup = (state: RootState): boolean =>
  !getCurrentScene(state).child.some(isElementComplicationSlotGroup)
