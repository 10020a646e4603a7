import type { Element, Scene } from '../../../share/types/element'
import type { PropertyExpression } from '../../../share/types/expression'
import type { Property } from '../../../share/types/property'
import { icuTextFunction } from '../../data/expression/icuText'
import { getUnsupportedDataSources, getUnsupportedFunctions } from '../../data/unsupportedDataSources'
import {
  isElementBase,
  isElementComplicationSlot,
  isElementComplicationSlotGroup,
  isElementIcuDate,
} from '../elements/elementTypes'
import { updateTextExpression } from '../elements/expressions'
import { NoneAction } from '../elements/tapActions'
import { SUPPORTED_ACTIONS, UNSUPPORTED_DATE_SOURCES, UNSUPPORTED_SWEEP_FREQUENCIES } from '../profiles'
import { TimeSourceProperty } from '../templates/properties'

/** The features of a face that a phone does not have, in the order of their use. */
export type LostFeatures = {
  expressions: Set<string>
  conditionalLines: Set<string>
  timeSources: Set<string>
  sweepFrequencies: Set<string>
}

/** Removes from a watch's scene the features that no phone has, and adds to `lost` those that the face has used. */
export function convertToPhone(scene: Scene, lost: LostFeatures): void {
  visitElements(scene, element => {
    findExpressions(element, lost)
    disableUnsupportedActions(element)
    initializeUnsupportedCondition(element, lost)
    resetTimeSource(element, lost)
    resetSweepFrequency(element, lost)
  })
  scene.child = scene.child.filter(
    element => !isElementComplicationSlot(element) && !isElementComplicationSlotGroup(element),
  )
}

/** Visits all elements of a record, also those that a slot's layouts keep. */
function visitElements(record: unknown, visit: (element: Element) => void): void {
  if (typeof record !== 'object' || record === null) {
    return
  }
  if (isElementBase(record)) {
    visit(record)
  }
  for (const value of Object.values(record)) {
    visitElements(value, visit)
  }
}

const TAGS = Object.keys(getUnsupportedDataSources('mobile') ?? {}).map(tag => `[${tag}]`)
const FUNCTIONS = Object.keys(getUnsupportedFunctions('mobile') ?? {})

function findExpressions({ categories }: Element, { expressions }: LostFeatures): void {
  for (const category of Object.values(categories)) {
    for (const property of Object.values(category?.properties ?? {}) as (Property | undefined)[]) {
      const text = getSearchedText(property?.expression)
      const found = [
        ...TAGS.filter(tag => text.includes(tag)),
        ...FUNCTIONS.filter(name => text.includes(name)).map(call),
      ]
      for (const name of found) {
        expressions.add(name)
      }
    }
  }
}
const call = (name: string): string => `${name}()`

function getSearchedText(expression: PropertyExpression | undefined): string {
  if (Array.isArray(expression)) {
    return expression.map(({ format, value }) => (format === 'expression' ? value : '')).join('\n')
  }
  return typeof expression === 'object' ? Object.values(expression).join('\n') : (expression ?? '')
}

function disableUnsupportedActions(element: Element): void {
  const action = element.categories.action?.properties
  const isSupported = !action || SUPPORTED_ACTIONS.mobile.includes(action.actionType.value)
  if (!isSupported && action.enabled.value && !isElementComplicationSlot(element)) {
    action.enabled.value = false
    action.actionType.value = 'none'
    action.action.value = NoneAction
  }
}

function initializeUnsupportedCondition({ conditionalLine }: Element, { conditionalLines }: LostFeatures): void {
  const { activatedCondition, event } = conditionalLine
  if (activatedCondition === 'Event' && event.eventType === 'UnReadNoti') {
    event.eventType = 'none'
    conditionalLines.add('Unread Notification')
  } else if (activatedCondition === 'Steps' || activatedCondition === 'Weather') {
    conditionalLines.add(activatedCondition)
  }
}

function resetTimeSource(element: Element, { timeSources }: LostFeatures): void {
  const date = isElementIcuDate(element) ? element.categories.date.properties : undefined
  const type = date?.timeSource?.value.type
  const text = element.categories.text?.properties.text
  if (date?.timeSource && type && UNSUPPORTED_DATE_SOURCES.mobile.includes(type) && text) {
    timeSources.add(type)
    date.timeSource.value = { ...TimeSourceProperty.value }
    text.value = icuTextFunction(date.icuFormat?.value, date.timeSource.value)
    updateTextExpression(element, text.value)
  }
}

function resetSweepFrequency({ type, categories }: Element, { sweepFrequencies }: LostFeatures): void {
  const frequency = categories.rotation?.properties.sweepFrequency
  if (type === 'analogHandSec' && frequency && UNSUPPORTED_SWEEP_FREQUENCIES.mobile.includes(frequency.value)) {
    sweepFrequencies.add(frequency.value)
    frequency.value = '15'
  }
}
