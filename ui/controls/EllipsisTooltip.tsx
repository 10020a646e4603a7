import type { ComponentProps } from 'react'
import { Tooltip } from './Tooltip'

/** Tells all of a text, but only where that is cut off. */
export const EllipsisTooltip = (props: Pick<ComponentProps<typeof Tooltip>, 'title' | 'children'>) => (
  <Tooltip {...props} onlyIfCut />
)
