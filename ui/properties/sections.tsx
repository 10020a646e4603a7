import type { ComponentType } from 'react'
import { Dimension } from './geometry/Dimension'
import { Placement } from './geometry/Placement'
import type { SectionKey } from './shownSections'

/** The view of each category. One without a view shows its title alone. */
export const SECTIONS: Partial<Record<SectionKey, ComponentType<{ category: SectionKey }>>> = {
  placement: Placement,
  dimension: Dimension,
}
