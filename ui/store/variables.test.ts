import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { LAYER_COLORS, variables } from './variables'

const tokens = readFileSync('ui/controls/tokens.css', 'utf8')
const read = (token: string) => new RegExp(`--${token}:\\s*([^;]+);`).exec(tokens)?.[1]

test('code and styles agree on sizes and colours', () => {
  const sizes = [
    'title-bar',
    'toolbar',
    'side-tabs',
    'ruler-size',
    'time-bar',
    'footer',
    'scrollbar',
    'dialog-small',
  ].map(read)
  const { tooltipDelay, watchfaceBgColor, watchfaceBorderColor, ...pixels } = variables
  expect(sizes).toEqual(Object.values(pixels).map(size => `${size}px`))
  expect([watchfaceBgColor, watchfaceBorderColor]).toEqual([read('watch'), read('watch-edge')])
  expect(`${tooltipDelay}ms`).toBe(read('motion-wait'))
  const { Default: _default, ...colors } = LAYER_COLORS
  for (const [name, color] of Object.entries(colors)) {
    expect(read(`layer-${name.toLowerCase()}`)).toBe(color)
  }
})
