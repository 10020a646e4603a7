import { Info } from 'lucide-react'
import { useAppSelector } from '../store/hooks'
import { getToolTipVisibility } from '../store/select/preferences'
import { Tooltip } from './Tooltip'

/** A mark that explains what stands before it, unless the designer does without tooltips. */
export const Hint = ({ text, align }: { text: string; align?: 'start' }) =>
  useAppSelector(getToolTipVisibility) && (
    <Tooltip title={text} side="right" align={align}>
      <span role="img" aria-label={text}>
        <Info className="icon s14" />
      </span>
    </Tooltip>
  )
