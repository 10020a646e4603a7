import { Info } from 'lucide-react'
import { Tooltip } from '../../controls/Tooltip'
import { useAppSelector } from '../../store/hooks'
import { getToolTipVisibility } from '../../store/select/preferences'

/** Explains what stands before it, unless the designer does without tooltips. */
export const Hint = ({ text }: { text: string }) =>
  useAppSelector(getToolTipVisibility) && (
    <Tooltip title={text} side="right">
      <span role="img" aria-label={text}>
        <Info className="icon s14" />
      </span>
    </Tooltip>
  )
