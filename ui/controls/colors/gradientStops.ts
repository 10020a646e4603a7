import type { GradientStops, RgbaColor } from '../../../share/types/color'
import { clamp } from '../../../share/util/math'

/** A gradient with the one of its stops that is edited. */
export type PickedStop = { gradient: GradientStops; index: number }
type Stop = { color: RgbaColor; weight: number; isPicked?: boolean }

const MIN_STOP_COUNT = 2

/** A stop may pass its neighbours. */
export function moveStop({ gradient, index }: PickedStop, weight: number): PickedStop {
  const moved = clamp(Math.round(weight), 0, 100)
  return toGradient(
    toStops(gradient).map((stop, at) => (at === index ? { ...stop, weight: moved, isPicked: true } : stop)),
  )
}

/** Adds a stop in the colour that the gradient has at that place. */
export function addStop(gradient: GradientStops, weight: number): PickedStop {
  const stops = toStops(gradient)
  const after = stops.find(stop => stop.weight >= weight) ?? stops.at(-1)
  const before = stops.findLast(stop => stop.weight < weight) ?? after
  if (!after || !before) {
    return { gradient, index: 0 }
  }
  const share = after === before ? 0 : (weight - before.weight) / (after.weight - before.weight)
  const mix = (key: keyof RgbaColor) => Math.round(before.color[key] + share * (after.color[key] - before.color[key]))
  const color = { r: mix('r'), g: mix('g'), b: mix('b'), a: mix('a') }
  return toGradient([...stops, { color, weight: Math.round(weight), isPicked: true }])
}

/** Gives nothing where too few stops would be left. */
export function removeStop({ gradient, index }: PickedStop): PickedStop | undefined {
  const stops = toStops(gradient)
  return stops.length > MIN_STOP_COUNT
    ? { ...toGradient(stops.toSpliced(index, 1)), index: Math.max(index - 1, 0) }
    : undefined
}

export const setStopColor = ({ gradient, index }: PickedStop, color: RgbaColor): GradientStops => ({
  ...gradient,
  colors: gradient.colors.with(index, color),
})

const toStops = ({ colors, weights }: GradientStops): Stop[] =>
  colors.map((color, index) => ({ color, weight: weights[index] ?? 100 }))

/** Sorts the stops by their places. */
function toGradient(stops: readonly Stop[]): PickedStop {
  const ordered = stops.toSorted((one, other) => one.weight - other.weight)
  return {
    gradient: { colors: ordered.map(({ color }) => color), weights: ordered.map(({ weight }) => weight) },
    index: Math.max(
      ordered.findIndex(({ isPicked }) => isPicked),
      0,
    ),
  }
}
