/*
 * Wraps the starting values of a slot in property objects, each read from a table by type or by
 * shape. The order of those tables matters: the first entry of a list is what a new slot begins
 * with.
 */
import type { ComplicationSlotType } from '../../../share/types/element'
import type { Property } from '../../../share/types/property'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { ComplicationDefaultProvider } from './complicationProviders'
import { ComplicationSlotSupportedType, DefaultComplicationLayout } from './complicationTypes'

export function ComplicationDefaultProviderProperty(type: ComplicationType): Property<string> {
  return { value: ComplicationDefaultProvider[type][0] }
}

/** The provider that a slot begins with. A fixed slot gets the type's second one, where there is one. */
export function ComplicationSlotDefaultProviderProperty(type: ComplicationType, fixed = false): Property<string> {
  // A list with one entry uses it twice: weightedElements gives EMPTY either way, while
  // goalProgress gives EMPTY, or STEP_COUNT when fixed.
  const [first, second = first] = ComplicationDefaultProvider[type]
  return { value: fixed ? second : first }
}

export function ComplicationSlotDefaultSelectedTypeProperty(shape: ComplicationSlotType): Property<ComplicationType> {
  return { value: ComplicationSlotSupportedType[shape][0] }
}

export function ComplicationLayoutProperty(type: ComplicationType): Property<string> & { type: string } {
  return { type, value: DefaultComplicationLayout[type] }
}
