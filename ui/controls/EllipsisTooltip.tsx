import type { ComponentProps } from 'react'
import { Tooltip } from './Tooltip'

/** For a text that may be cut off: tells all of it, but only where it is. */
export const EllipsisTooltip = (props: Pick<ComponentProps<typeof Tooltip>, 'title' | 'children'>) => (
  <Tooltip {...props} onlyIfCut />
)
