import type { ComplicationLinkCategory } from '../../../share/types/category'
import type { ComplicationSlot, Element } from '../../../share/types/element'

// A slot has a category for every data field that its parts can show, which names the part that shows it.

/** Links the parts that the slot shows. */
export function linkComplicationSlotComponent(slot: ComplicationSlot): void {
  for (const part of slot.child) {
    setLink(slot, part, part.id)
  }
}

/** Unlinks the fields of parts that the slot no longer shows. */
export function clearComplicationSlotLinkedElements(parts: readonly Element[], slot: ComplicationSlot): void {
  for (const part of parts) {
    setLink(slot, part, '')
  }
}

function setLink(slot: ComplicationSlot, { complicationField: field }: Element, id: string): void {
  // Slots from damaged documents may lack the category.
  const link: ComplicationLinkCategory | undefined = field && field !== 'clipper' ? slot.categories[field] : undefined
  if (link) {
    link.properties.linkedElementId.value = id
    link.enabled = id !== ''
  }
}
