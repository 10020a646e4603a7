import type { ComponentProps } from 'react'
import { Tooltip } from './Tooltip'

/** The tooltip of a text that may be cut off: it tells all of the text, but only where that is cut. */
export const EllipsisTooltip = (props: Pick<ComponentProps<typeof Tooltip>, 'title' | 'children'>) => (
  <Tooltip {...props} onlyIfCut />
)
