/*
 * Checks how stored colours become what the page draws: the opacity with its expression, the
 * tinted sweep gradient, and the extra stops between colours of different opacity. Each test
 * changes a fresh ellipse in place and passes it, or its colour category, to the functions under
 * test.
 */
import { expect, test } from 'vitest'
import type { ColorCategory } from '../../../share/types/category'
import { ColorWhite } from '../../../share/util/colors'
import { newDataSources } from '../../data/dataSources'
import { setColorType } from '../../model/colors/gradientEdits'
import { handleUpdateExpression } from '../../model/elements/expressions'
import { EllipseElement } from '../../model/templates/elementTemplates'
import { make } from '../../model/testScene'
import { getOpacity } from './colors'
import { getConicGradient, getFill } from './fills'

const red = { r: 255, g: 0, b: 0, a: 255 }

// The expression is added to the stored percentage and the sum is clamped: 80 - 30 gives 0.5,
// while 80 + 40 = 120 stops at 1.
test.each([
  [80, '-30', 0.5],
  [80, '40', 1],
  [80, undefined, 0.8],
])('an opacity of %d per cent with the expression %s is %d', (percent, value, opacity) => {
  const element = make('a', EllipseElement)
  Object.assign(element.categories.color?.properties.color.value ?? {}, { a: (percent / 100) * 255 })
  handleUpdateExpression(element, { id: '', category: 'color', propName: 'color', value })
  expect(getOpacity(element, newDataSources())).toBeCloseTo(opacity)
  // Without a moment the expression is not evaluated, so each row gives the stored 0.8 times 0.7
  // for an opened mask.
  expect(getOpacity(element, undefined, { isOpened: true })).toBeCloseTo(0.56)
})

test('a gradient is tinted, its stops in order, and a clipper has none', () => {
  const element = make('a', EllipseElement)
  setColorType(element, 'color', 'sweep')
  const category = element.categories.color as ColorCategory
  const sweep = category.properties.gradientColors?.value.gradientDatas.sweep
  Object.assign(sweep ?? {}, {
    colors: [ColorWhite, { r: 0, g: 255, b: 0, a: 255 }],
    weights: [100, 0],
    startAngle: { value: 270 },
    endAngle: { value: 90 },
  })
  // Sorting by weight puts green first. Multiplied by the red tint, green turns black and white
  // turns red. The span 90 - 270 = -180 gets a whole turn added, so weight 100 lies at 180deg.
  const fill = getFill(category, red)
  expect(fill.kind === 'sweep' && getConicGradient(fill)).toBe(
    'conic-gradient(from 270deg at 50% 50%, #000000ff 0deg, #ff0000ff 180deg)',
  )
  expect(getFill(category, red, true).kind).toBe('solid')
})

test('a colour that turns transparent keeps its hue, whatever the next stop would have', () => {
  const element = make('a', EllipseElement)
  setColorType(element, 'color', 'linear')
  const category = element.categories.color as ColorCategory
  const colors = [red, { r: 0, g: 0, b: 255, a: 0 }, red]
  Object.assign(category.properties.gradientColors?.value.gradientDatas.linear ?? {}, { colors, weights: [0, 80, 100] })
  const fill = getFill(category, ColorWhite)
  const stops = fill.kind === 'linear' ? fill.stops : []
  expect(new Set(stops.map(({ color }) => color.slice(0, 7)))).toEqual(new Set(['#ff0000', '#0000ff']))
  // Blue appears once, as the stop itself. The blends on both sides of it take their hue from red,
  // since a colour with alpha 0 has no share in the mix.
  expect(stops.filter(({ color }) => color.startsWith('#0000ff'))).toEqual([{ color: '#0000ff00', weight: 80 }])
  // Halfway from weight 0 to 80 the alpha is 127.5, rounded to 128, which is 80 in hex.
  expect(stops.find(({ weight }) => weight === 40)?.color).toBe('#ff000080')
})
