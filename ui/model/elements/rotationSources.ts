import type { HandMovement } from '../../../share/types/propertyValues'
import { deepFreeze } from '../../../share/util/deepFreeze'
import { getOwn } from '../../../share/util/objects'

/** The data source that turns a hand. Its values from start to end make `roundCount` rounds. */
export type RotationSource = { source: string; label: string; startValue: number; endValue: number; roundCount: number }
export type Option<Value extends string = string> = { label: string; value: Value }

const makeSource = (source: string, label: string, startValue: number, endValue: number, roundCount = 1) => ({
  source,
  label,
  startValue,
  endValue,
  roundCount,
})

const sources = [
  makeSource('HOUR_0_23', 'Hour in Day', 0, 24, 2),
  makeSource('MIN', 'Minute in Hour', 0, 60),
  makeSource('SEC', 'Second in Minute', 0, 60),
  makeSource('DAY_1_31', 'Day of Month', 0, 31),
  makeSource('MON', 'Month of Year', 0, 12),
  makeSource('DAY_WEEK', 'Day of Week', 1, 8),
  makeSource('DAY_IN_YEAR', 'Day of Year', 0, 365),
  makeSource('MOON_PO', 'Moon Phase Position', 0, 28),
  makeSource('MOON_TY', 'Moon Phase Type', 0, 8),
]

export const RotationSources: Readonly<Record<string, Readonly<RotationSource>>> = deepFreeze(
  Object.fromEntries(sources.map(source => [source.source, source])),
)
export const RotationSourceOptions: readonly Option[] = deepFreeze(
  sources.map(({ label, source }) => ({ label, value: source })),
)
/** The number of sources that are about the time. The others stand in a menu of their own. */
export const RotationTimeSourcCount = 7

const normal: Option<HandMovement> = { label: 'Normal', value: 'normal' }
const MovementOptionSecond: readonly Option<HandMovement>[] = deepFreeze([
  normal,
  { label: 'Sweep', value: 'sweep' },
  { label: 'Tension', value: 'tension' },
])
const MovementOptionMinute: readonly Option<HandMovement>[] = deepFreeze([
  normal,
  { label: 'Jump Minute', value: 'jumpMinute' },
])
const MovementOptionHour: readonly Option<HandMovement>[] = deepFreeze([
  normal,
  { label: 'Jump Hour', value: 'jumpHour' },
])
const MovementOptionElse: readonly Option<HandMovement>[] = deepFreeze([normal])

const MOVEMENT_OPTIONS: Readonly<Record<string, readonly Option<HandMovement>[]>> = {
  HOUR_0_23: MovementOptionHour,
  MIN: MovementOptionMinute,
  SEC: MovementOptionSecond,
}
/** The movements by which a hand may get from one value of the source to the next. */
export const getMovementOptions = (source: string) => getOwn(MOVEMENT_OPTIONS, source) ?? MovementOptionElse

const JUMPS: Readonly<Record<string, HandMovement>> = { HOUR_0_23: 'jumpHour', MIN: 'jumpMinute' }
const STEADY_TAGS: Readonly<Record<string, string>> = { HOUR_0_23: 'HOUR_0_23_MIN', MIN: 'MIN_SEC' }
/** The tag that turns the hand. A hand for hours or minutes moves on between them, unless it jumps. */
export const getTickSource = (syncWith: string, movement: HandMovement): string =>
  movement === JUMPS[syncWith] ? syncWith : (getOwn(STEADY_TAGS, syncWith) ?? syncWith)

/** The choices of a sweeping hand's updates per second. */
export const DefaultSweepOptionFrequency: readonly Option[] = deepFreeze(
  ['2', '5', '10', '15'].map(value => ({ label: `${value} (Hz)`, value })),
)
export const SyncToDeviceFrequency: Option = deepFreeze({ label: 'SYNC_TO_DEVICE', value: 'SYNC_TO_DEVICE' })
const ATTR_SWEEP_FREQUENCY: readonly string[] = deepFreeze(
  [...DefaultSweepOptionFrequency, SyncToDeviceFrequency].map(({ value }) => value),
)
export const isSweepFrequencyType = (value?: string): boolean => !!value && ATTR_SWEEP_FREQUENCY.includes(value)
