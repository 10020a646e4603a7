/*
 * Shows the cap style of the selected elements and, where they have a thickness, a number field
 * for it. Both rows write through the edits of the progress bar, also when ArcAppearance shows
 * them for an arc.
 */
import { ButtCap, RoundCap, SquareCap } from '../../controls/icons/curves'
import { useAppSelector } from '../../store/hooks'
import { getDimensionHasThicknessValues, getMaxThickness } from '../../store/select/geometryValues'
import { capEdit, thicknessEdit } from '../edits/progressBar'
import { ChoiceRow } from '../rows/ChoiceRow'
import { NumberRow } from '../rows/NumberRow'
import rows from '../rows/rows.module.css'

/** The line of a bar or an arc. */
export function ArcStroke() {
  const hasThickness = useAppSelector(getDimensionHasThicknessValues)
  return (
    <div className={rows.two}>
      <ChoiceRow edit={capEdit} title="Cap style" choices={CAPS} />
      {hasThickness && <NumberRow edit={thicknessEdit} title="Thickness" symbol="T" min={1} max={getMaxThickness} />}
    </div>
  )
}

/**
 * `as const` keeps each value a literal type such as 'butt', where it would otherwise widen to
 * string.
 */
const CAPS = [
  { value: 'butt', label: 'Butt', icon: <ButtCap className="icon s18" /> },
  { value: 'round', label: 'Round', icon: <RoundCap className="icon s18" /> },
  { value: 'square', label: 'Square', icon: <SquareCap className="icon s18" /> },
] as const
