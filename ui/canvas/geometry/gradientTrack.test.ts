import { expect, test } from 'vitest'
import type { GradientData } from '../../../share/types/color'
import { make } from '../../model/testScene'
import { type GradientEnd, getGradientTrack } from './gradientTrack'

const element = make('box', undefined, [0, 0, 200, 100])
const stops = { colors: [], weights: [] }
const linear: GradientData = { ...stops, startPos: { value: { x: 0, y: 50 } }, endPos: { value: { x: 100, y: 50 } } }
const radial: GradientData = { ...stops, centerPos: { value: { x: 50, y: 50 } }, radius: { value: 50 } }
const sweep = (start: number, end: number): GradientData => ({
  ...stops,
  centerPos: { value: { x: 50, y: 50 } },
  startAngle: { value: start },
  endAngle: { value: end },
})

test.each<[string, GradientData, GradientEnd, [number, number], unknown]>([
  ['a start', linear, 'startPos', [20, 10], { startPos: { value: { x: 10, y: 60 } }, endPos: linear.endPos }],
  [
    'a start beyond the end',
    linear,
    'startPos',
    [230, 10],
    { startPos: { value: { x: 100, y: 60 } }, endPos: linear.endPos },
  ],
  [
    'an end before the start',
    linear,
    'endPos',
    [-230, 0],
    { startPos: linear.startPos, endPos: { value: { x: 0, y: 50 } } },
  ],
  ['a middle', radial, 'centerPos', [-20, 0], { centerPos: { value: { x: 40, y: 50 } } }],
  ['a middle out of the element', radial, 'centerPos', [20, 80], { centerPos: { value: { x: 60, y: 100 } } }],
  // The radius is per cent of the larger side, as it is drawn.
  ['a radius', radial, 'radius', [20, 99], { radius: { value: 60 } }],
  ['a radius below nothing', radial, 'radius', [-101, 0], undefined],
])('%s is dragged', (_name, gradient, end, [x, y], expected) =>
  expect(getGradientTrack(element, gradient)?.moveEnd(end, { way: { x, y }, point: { x, y } })).toEqual(expected),
)

test('stops lie on an arc that passes 12 o’clock, and follow the pointer round it', () => {
  const track = getGradientTrack(element, sweep(270, 90))
  expect(track?.getPlace(0.5)).toMatchObject({ angle: 360 })
  expect(getGradientTrack(element, sweep(90, 90))?.getPlace(0.5)).toMatchObject({ angle: 270 })
  // A quarter of the circle is half of the arc.
  expect(track?.getProgress({ way: { x: 50, y: 50 }, point: { x: 150, y: 50 } })).toBeCloseTo(0.5)
  const past = getGradientTrack(element, sweep(359, 90))?.moveEnd('startAngle', {
    way: { x: 2, y: 0 },
    point: { x: 101, y: -7.3 },
  })
  expect(past?.startAngle?.value).toBeCloseTo(1, 0)
})
