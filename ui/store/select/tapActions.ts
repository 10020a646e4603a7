import type { Element, ElementType } from '../../../share/types/element'
import type { ActionType, OpenAppValue, ReferenceInfo } from '../../../share/types/propertyValues'
import { isDefined } from '../../../share/util/lists'
import { getWaitingParts } from '../../model/complications/writtenLayouts'
import { getActionEnabled, getActionValue } from '../../model/elements/elementAccessors'
import { isElementComplicationSlot } from '../../model/elements/elementTypes'
import { ActionConstans, Actions, SystemApps } from '../../model/elements/tapActions'
import { createListSelector } from '../createDocumentSelector'
import type { RootState } from '../rootReducer'
import { setResourceReferenceInfo } from '../watchface/media'
import { getAllElements, getElementById } from './face'
import { getSupportedActions } from './plugins'
import { selectProperty } from './selectedValues'
import { currentElementsTypes } from './selection'
import { getSavedStyleIndex, getStyleResource } from './styles'

// The effects of a tap on an element.

export const getActionInteractionValues = selectProperty('action', 'interaction')
export const getActionTypeValues = selectProperty('action', 'actionType')
export const getActionValues = selectProperty('action', 'action')

/** The tap actions of the whole face, also in layouts that their slots don't show at present. */
export const getAllActionEnabledValues = createListSelector([getAllElements], elements =>
  [...elements, ...elements.filter(isElementComplicationSlot).flatMap(getWaitingParts)]
    .filter(getActionEnabled)
    .map(getActionValue)
    .filter(isDefined),
)

type ActionOption = { label: string; value: ActionType }
const ACTION_OPTIONS: readonly ActionOption[] = ActionConstans.map(value => ({ label: Actions[value], value }))
/** The type that an element needs, so that a tap can change its picture or animation. */
const MEDIA_TYPES: Partial<Record<ActionType, ElementType>> = { changeImage: 'image', changeMultimedia: 'multimedia' }

/** The actions that all selected elements can have. */
export const getActionOptions = createListSelector([currentElementsTypes, getSupportedActions], (types, supported) =>
  ACTION_OPTIONS.filter(({ value }) => {
    const wanted = MEDIA_TYPES[value]
    return supported.includes(value) && (!wanted || types.every(type => type === wanted))
  }),
)
export const hasNoneActionOnly = (state: RootState): boolean =>
  getActionOptions(state).every(({ value }) => value === 'none')

/** The name of the app that opens, or the edit that shows the next picture or animation. */
type ActionData =
  | readonly [type: 'openApp', app: string]
  | readonly [type: 'changeImage' | 'changeMultimedia', next: ReturnType<typeof setResourceReferenceInfo>]

/** The effect of a tap in a preview. */
export function getActionData(state: RootState, id: string): ActionData | undefined {
  const element = getElementById(state, id)
  const action = getActionValue(element)
  const reference = getReferenceInfo(element)
  if (!action?.value || action.type === 'none' || isStyleMissing(element, reference)) {
    return undefined
  }
  if (action.type === 'openApp') {
    const app = getAppName(action.value)
    return app ? ['openApp', app] : undefined
  }
  const next = reference && getNextReference(element, reference, action.value.length)
  return next && [action.type, setResourceReferenceInfo({ id, ...next })]
}

function getReferenceInfo({ categories }: Element): ReferenceInfo | undefined {
  return (categories.image ?? categories.multimedia)?.properties.referenceInfo
}

const isStyleMissing = (element: Element, { type, value }: ReferenceInfo = { value: 0 }): boolean =>
  type === 'style' && value > 0 && !getStyleResource(element)[value]

const getAppName = ({ type, appId, customAppId }: OpenAppValue): string | undefined =>
  type === 'system' ? SystemApps.find(({ value }) => value === appId)?.label : customAppId

/** The next resource: a tap goes from the style in use over all that it can bring, and back to the style. */
function getNextReference(element: Element, { type, value }: ReferenceInfo, count: number): ReferenceInfo | undefined {
  const next = type === 'action' ? value + 1 : 0
  if (count === 0) {
    return undefined
  }
  return next === count
    ? { type: 'style', value: getSavedStyleIndex(element) }
    : { type: 'action', value: next > count ? 0 : next }
}
