/*
 * Draws the controls for an ellipse without knowing which kind of element it belongs to: the curve
 * in the props supplies values, limits and actions. ArcAppearance, CurvedText and Range each pass
 * a curve of their own, so a change here reaches all three. The rows work through edits, while the
 * preset buttons run curve.applyPreset through useUndoable.
 */
import type { LucideIcon } from 'lucide-react'
import { IconButton } from '../../controls/Button'
import { Titled } from '../../controls/fields/Titled'
import { BottomArc, BottomLeftArc, BottomRightArc, TopArc, TopLeftArc, TopRightArc } from '../../controls/icons/curves'
import { CIRCULAR_DIRECTION_OPTION_VALUES } from '../../model/elements/propertyOptions'
import type { CurvePreset } from '../../model/geometry/curvePresets'
import { useAppSelector } from '../../store/hooks'
import { getPropertyDisabledValue } from '../../store/select/complicationData'
import type { CurveEdits } from '../edits/curve'
import { LinkedRows } from '../rows/LinkedRows'
import { NumberRow } from '../rows/NumberRow'
import rows from '../rows/rows.module.css'
import { SelectRow } from '../rows/SelectRow'
import { useUndoable } from '../rows/useEdit'
import styles from './curves.module.css'

/** An ellipse, and which part of it is used. */
export const CircularRange = ({ curve }: { curve: CurveEdits }) => (
  <>
    <Titled title="Curving">
      <LinkedRows edit={curve.link}>
        <NumberRow edit={curve.width} label="Width of the ellipse" symbol="W" min={curve.getMinSides} />
        <NumberRow edit={curve.height} label="Height of the ellipse" symbol="H" min={curve.getMinSides} />
      </LinkedRows>
    </Titled>
    <Titled title="Range">
      <RangePreset applyPreset={curve.applyPreset} />
    </Titled>
    <div className={rows.two}>
      <NumberRow edit={curve.startAngle} title="Start" min={-360} max={360} />
      <NumberRow edit={curve.sweepAngle} title="Angular distance" min={1} max={360} />
    </div>
    <SelectRow edit={curve.direction} title="Direction" options={CIRCULAR_DIRECTION_OPTION_VALUES} />
  </>
)

/** Ready-made ranges. While the range is locked, their place stays empty. */
function RangePreset({ applyPreset }: Pick<CurveEdits, 'applyPreset'>) {
  // The lock is read here because applyPreset only creates an action and carries no isLocked, as
  // the edits do.
  const isLocked = useAppSelector(getPropertyDisabledValue)
  const change = useUndoable()
  return (
    <div className={styles.presets}>
      {!isLocked &&
        PRESETS.map(({ preset, label, Icon }) => (
          <IconButton key={preset} label={label} onClick={() => change(() => [applyPreset(preset)])}>
            <Icon className="icon" />
          </IconButton>
        ))}
    </div>
  )
}

/**
 * The order here is the order of the buttons. Each preset serves as the React key and as the
 * argument of applyPreset, so it may occur only once: a click on "Top right" runs
 * applyPreset('topRight').
 */
const PRESETS: readonly { preset: CurvePreset; label: string; Icon: LucideIcon }[] = [
  { preset: 'topRight', label: 'Top right', Icon: TopRightArc },
  { preset: 'bottomRight', label: 'Bottom right', Icon: BottomRightArc },
  { preset: 'bottomLeft', label: 'Bottom left', Icon: BottomLeftArc },
  { preset: 'topLeft', label: 'Top left', Icon: TopLeftArc },
  { preset: 'top', label: 'Top', Icon: TopArc },
  { preset: 'bottom', label: 'Bottom', Icon: BottomArc },
]
