import type { ComponentType } from 'react'
import type { CategoryKey } from '../../share/types/category'
import { Dimension } from './geometry/Dimension'
import { Placement } from './geometry/Placement'

/** What the panel shows of each category, in this order. */
export const SECTIONS: readonly { category: CategoryKey; title: string; View: ComponentType }[] = [
  { category: 'placement', title: 'Placement', View: Placement },
  { category: 'dimension', title: 'Dimension', View: Dimension },
]
