import { type CSSProperties, memo } from 'react'
import { EllipsisTooltip } from './EllipsisTooltip'

type CutTextProps = { text: string; className?: string; style?: CSSProperties }

/**
 * A text in one line. Where it has no room it ends in an ellipsis, and its tooltip shows it whole. As the title of a
 * field it is not drawn again with each value.
 */
export const CutText = memo(function CutText({ text, ...look }: CutTextProps) {
  return (
    <EllipsisTooltip title={text}>
      <span dir="auto" {...look}>
        {text}
      </span>
    </EllipsisTooltip>
  )
})
