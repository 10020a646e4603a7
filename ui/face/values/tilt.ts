import type { GyroCategory } from '../../../share/types/category'
import type { DataSources } from '../../../share/types/dataSources'
import type { GyroTilt } from '../../../share/types/propertyValues'
import type { GyroValue } from '../../data/expression/previewValues'

type Target = GyroValue['type']

/** The value that changes nothing: sizes and opacity are per cent, moves are pixels and degrees. */
const getNeutral = (target: Target): 0 | 100 =>
  target === 'dimensionWidth' || target === 'dimensionHeight' || target === 'opacity' ? 100 : 0

/** The change of an element's value by a tilt of the wrist: a factor for sizes and opacity, else an addition. */
export function getTilt(gyro: GyroCategory | undefined, type: Target, { ACC_A_X, ACC_A_Y }: DataSources): GyroValue {
  const neutral = getNeutral(type)
  if (!gyro?.properties.enabled.value) {
    return { type, value: neutral / 100 }
  }
  const x = getAxisValue(gyro.properties.xAxis.value, type, neutral, ACC_A_X)
  const y = getAxisValue(gyro.properties.yAxis.value, type, neutral, ACC_A_Y)
  return { type, value: neutral ? (toFactor(x) / 100) * (toFactor(y) / 100) : x + y }
}

const toFactor = (percent: number): number => (Number.isNaN(percent) ? 100 : percent)

/** The change grows evenly from rest to the side's full range, and no further. */
function getAxisValue(
  { negative, positive }: { negative: GyroTilt; positive: GyroTilt },
  type: Target,
  neutral: number,
  angle: number,
): number {
  const side = angle < 0 ? negative : positive
  if (side.range === 0) {
    return angle < 0 ? side[type] : neutral
  }
  const share = Math.min(angle / side.range, 1)
  return neutral + (side[type] - neutral) * share
}
