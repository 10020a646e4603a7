import { getCommonValue } from '../../../share/util/lists'
import { getOwn } from '../../../share/util/objects'
import { Titled } from '../../controls/fields/Titled'
import { MenuField } from '../../controls/menu/MenuField'
import type { MenuLine } from '../../controls/menu/menuLine'
import {
  DefaultSweepOptionFrequency,
  getMovementOptions,
  type RotationSource,
  RotationSourceOptions,
  RotationSources,
  RotationTimeSourcCount,
  SyncToDeviceFrequency,
} from '../../model/elements/rotationSources'
import { useAppSelector, useStateValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import {
  getRotationEnabledValues,
  getRotationEndValues,
  getRotationMovements,
  getRotationStartValues,
  getRotationSyncWiths,
} from '../../store/select/behaviorValues'
import { getUnsupportedSweepFrequency } from '../../store/select/plugins'
import * as hands from '../edits/hands'
import { CheckRow } from '../rows/CheckRow'
import { NumberRow } from '../rows/NumberRow'
import styles from '../rows/rows.module.css'
import { SelectRow } from '../rows/SelectRow'
import { dispatchAll } from '../rows/useEdit'

/** Second hands choose their movement alone; a free hand also what it follows, and how far that turns it. */
export function HandSettings({ isFree }: { isFree: boolean }) {
  const isTurning = useAppSelector(
    state => getRotationEnabledValues(state).every(Boolean) && !hands.isAngleTagged(state),
  )
  return (
    <>
      {isFree && <CheckRow edit={hands.appliedEdit} title="Apply Rotation Properties" />}
      {isTurning && isFree && (
        <>
          <SourceField />
          <Turn />
        </>
      )}
      {isTurning && <Movement isFree={isFree} />}
    </>
  )
}

/** The source that all hands follow. Nothing where they differ. */
const getCommonSource = (state: RootState): string | undefined => getCommonValue(getRotationSyncWiths(state))

function SourceField() {
  const source = useAppSelector(getCommonSource)
  const text = source === undefined ? 'Mixed' : (getOwn(RotationSources, source)?.label ?? '-')
  return (
    <Titled title="Sync with">
      <MenuField text={text} label="Sync with" menuInfos={SOURCE_MENU} align="end" />
    </Titled>
  )
}

const SOURCE_LINES = RotationSourceOptions.map(
  ({ label, value }): MenuLine => ({
    name: label,
    isChecked: state => getCommonSource(state) === value,
    run: store => dispatchAll(store, state => hands.sourceEdit.change(value, state)),
  }),
)
const SOURCE_MENU = [
  ...SOURCE_LINES.slice(0, RotationTimeSourcCount),
  { name: 'Conditions', isIndented: true, subMenuInfos: SOURCE_LINES.slice(RotationTimeSourcCount) },
]

/** The smallest part of a source's range that can turn a hand. */
const GAP = 0.1
/** The bounds of each hand. Those of its source win over those of its own range, which a file may hold reversed. */
const selectBounds = (read: (source: RotationSource, start: number, end: number) => number) => (state: RootState) => {
  const ends = getRotationEndValues(state)
  const sources = getRotationSyncWiths(state).map(key => getOwn(RotationSources, key))
  return getRotationStartValues(state).flatMap((start, index) => {
    const source = sources[index]
    return source ? read(source, start, ends[index] ?? start) : []
  })
}
const START = {
  min: selectBounds(({ startValue }) => startValue),
  max: selectBounds(({ startValue }, _start, end) => Math.max(startValue, end - GAP)),
}
const END = {
  min: selectBounds(({ endValue }, start) => Math.min(endValue, start + GAP)),
  max: selectBounds(({ endValue }) => endValue),
}

const DIRECTIONS = [
  { label: 'CW', value: 'CW' },
  { label: 'CCW', value: 'CCW' },
] as const

/** How far the hand turns, and over which values of its source. */
function Turn() {
  const disabled = useAppSelector(state => hands.isAnimated(getRotationMovements(state)[0]))
  const whole = { min: 0, decimalPoint: 0, disabled }
  return (
    <>
      <Titled title="Rotate">
        <div className={styles.three}>
          <NumberRow edit={hands.roundCountEdit} label="Rounds" symbol="Time" {...whole} />
          <NumberRow edit={hands.subAngleEdit} label="Angle" symbol="°" {...whole} />
          <SelectRow edit={hands.directionEdit} label="Direction" options={DIRECTIONS} disabled={disabled} />
        </div>
      </Titled>
      <Titled title="Value">
        <div className={styles.two}>
          <NumberRow edit={hands.startValueEdit} label="Start" symbol="Start" {...START} disabled={disabled} />
          <NumberRow edit={hands.endValueEdit} label="End" symbol="End" {...END} disabled={disabled} />
        </div>
      </Titled>
    </>
  )
}

function Movement({ isFree }: { isFree: boolean }) {
  const { source, movement, unsupported } = useStateValue(state => ({
    source: getCommonSource(state) ?? 'HOUR_0_23',
    movement: getRotationMovements(state)[0],
    unsupported: getUnsupportedSweepFrequency(state),
  }))
  const frequencies = [...DefaultSweepOptionFrequency, ...(isFree ? [] : [SyncToDeviceFrequency])]
  return (
    <>
      <SelectRow edit={hands.handMovementEdit} title="Movement Effect" options={getMovementOptions(source)} />
      {movement === 'sweep' && (
        <SelectRow
          edit={hands.sweepFrequencyEdit}
          title="Update Frequency(Hz)"
          options={frequencies.filter(({ value }) => !unsupported.includes(value))}
        />
      )}
      {movement === 'tension' && (
        <div className={styles.two}>
          <NumberRow edit={hands.tensionEdit} title="Tension Strength" symbol="%" min={0} max={100} decimalPoint={0} />
        </div>
      )}
    </>
  )
}
