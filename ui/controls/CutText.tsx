import { useState } from 'react'
import { Tooltip } from './Tooltip'

/** A text in one line. Where it has no room it ends in an ellipsis, and its tooltip shows it whole. */
export function CutText({ text, className }: { text: string; className?: string }) {
  const [isCut, setIsCut] = useState(false)
  return (
    <Tooltip title={text} open={isCut}>
      <span
        className={className}
        onPointerEnter={({ currentTarget }) => setIsCut(currentTarget.scrollWidth > currentTarget.clientWidth)}
      >
        {text}
      </span>
    </Tooltip>
  )
}
