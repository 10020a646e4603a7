import type { ComplicationSlot } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import {
  ComplicationDefaultProvider,
  ComplicationDefaultProviderOptions,
  type ComplicationProvider,
} from './complicationProviders'
import { ComplicationSlotSupportedType, SUPPORTED_TYPE_REFERENCE } from './complicationTypes'

// The choices that a designer has for a slot.

type Slot = Pick<ComplicationSlot, 'complicationSlotType' | 'complicationTypes' | 'complicationTypeOrder'>

const canShow = (type: ComplicationType, provider: string): boolean =>
  ComplicationDefaultProvider[type]?.includes(provider as ComplicationProvider) ?? false

/** The types that the wearer's data may have, the preferred one first. */
const getActivatedTypes = ({ complicationTypeOrder, complicationTypes }: Slot): ComplicationType[] =>
  complicationTypeOrder.filter(type => complicationTypes[type]?.activated)

/** The providers with which an editable slot can begin. */
export const getDefaultProviders = (slot: Slot): ComplicationProvider[] => [
  ...new Set(getActivatedTypes(slot).flatMap(type => ComplicationDefaultProvider[type] ?? [])),
]

/** The type that a default provider is shown as. */
export const getTypeOfProvider = (slot: Slot, provider: string): ComplicationType | undefined =>
  provider === 'EMPTY' ? undefined : getActivatedTypes(slot).find(type => canShow(type, provider))

/** The providers that a fixed slot can show, whichever types are activated. */
export const getFixedProviders = ({ complicationTypeOrder }: Slot): ComplicationProvider[] =>
  (Object.keys(ComplicationDefaultProviderOptions) as ComplicationProvider[]).filter(
    provider => provider !== 'EMPTY' && complicationTypeOrder.some(type => canShow(type, provider)),
  )

export const getFixedTypes = ({ complicationSlotType }: Slot, provider: string): ComplicationType[] =>
  ComplicationSlotSupportedType[complicationSlotType].filter(type => canShow(type, provider))

/**
 * Whether a type can be switched off, and the type that takes its place if the slot shows it or its layouts. The last
 * activated type stays.
 */
export function getDeactivation(
  slot: Slot,
  type: ComplicationType,
  shownType: ComplicationType | undefined,
): { next?: ComplicationType } | undefined {
  const others = getActivatedTypes(slot).filter(other => other !== type)
  if (others.length === 0) {
    return undefined
  }
  const isShown = type === shownType || SUPPORTED_TYPE_REFERENCE[slot.complicationSlotType][type] === shownType
  return isShown ? { next: others[0] } : {}
}
