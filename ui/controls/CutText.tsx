import type { CSSProperties } from 'react'
import { EllipsisTooltip } from './EllipsisTooltip'

/** A text in one line. Where it has no room it ends in an ellipsis, and its tooltip shows it whole. */
export const CutText = ({ text, ...look }: { text: string; className?: string; style?: CSSProperties }) => (
  <EllipsisTooltip title={text}>
    <span dir="auto" {...look}>
      {text}
    </span>
  </EllipsisTooltip>
)
