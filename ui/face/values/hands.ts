import type { RotationCategory } from '../../../share/types/category'
import type { DataSources, DataSourceTag } from '../../../share/types/dataSources'
import { clamp } from '../../../share/util/math'
import { getOwn } from '../../../share/util/objects'
import { getDataSource } from '../../data/expression/previewValues'
import { convertValidTimeZone } from '../../data/time/timeZones'
import { getTickSource } from '../../model/elements/rotationSources'

type Rotation = RotationCategory['properties']

/** The value of the hand's source, in the hand's own time zone. A hand that stands still has none. */
export function getTick(rotation: Rotation, moment: DataSources | undefined): number | undefined {
  if (!moment || !rotation.enabled.value) {
    return undefined
  }
  const timeZone = convertValidTimeZone(rotation.timezone.value)
  const values = timeZone ? getDataSource(moment, { timeZone }) : moment
  const source = getTickSource(rotation.syncWith.value, rotation.movement.value)
  return Number(getOwn(values as Record<DataSourceTag, unknown>, source)) || 0
}

/** Degrees, clockwise. A sweeping hand is already on its way to the next tick. */
export function getHandAngle(rotation: Rotation, tick: number | undefined, isSweeping = false): number {
  if (tick === undefined) {
    return 0
  }
  const { startValue, endValue, roundCount, subAngle, direction, movement } = rotation
  const range = endValue.value - startValue.value
  const turn = roundCount.value * 360 + subAngle.value
  const perTick = range === 0 ? 0 : (direction.value === 'CW' ? turn : -turn) / range
  const ticks = clamp(tick, startValue.value, endValue.value) - startValue.value
  return (ticks + (isSweeping && movement.value === 'sweep' ? 1 : 0)) * perTick
}

/** The angle from which the hand reaches `to` in its own direction, by less than a whole turn. */
export function getTurnStart({ direction }: Rotation, from: number, to: number): number {
  const step = (to - from) % 360
  if (direction.value === 'CW') {
    return to - (step < 0 ? step + 360 : step)
  }
  return to - (step > 0 ? step - 360 : step)
}

/** The way of a hand from one tick to the next; undefined for a hand that is there at once. */
export function getHandTiming({ movement, tensionDuration, tensionFunction, sweepFrequency }: Rotation) {
  switch (movement.value) {
    case 'tension':
      return { duration: tensionDuration.value * 1000, easing: toBezier(tensionFunction.value) }
    case 'sweep':
      // A frequency that the watch decides has no number.
      return { duration: 1000, easing: `steps(${Number(sweepFrequency.value) || DEFAULT_FREQUENCY})` }
    default:
      return undefined
  }
}

const DEFAULT_FREQUENCY = 15

function toBezier(text: string): string {
  const controls = text
    .split(/[\s,]+/)
    .filter(Boolean)
    .map(Number)
  // The first and the third are shares of the duration. The page refuses others.
  const isValid = controls.every((value, index) => (index % 2 ? Number.isFinite(value) : value >= 0 && value <= 1))
  return controls.length === 4 && isValid ? `cubic-bezier(${controls.join(', ')})` : 'linear'
}
