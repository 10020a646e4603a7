import type { Element } from '../../share/types/element'

/** Completes the curved texts and circular bars of a new edge slot. */
export function initComplicationSlot(_slot: Element): void {}
