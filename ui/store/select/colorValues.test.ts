/*
 * Covers what the colour controls read from a mixed selection, and how a theme colour replaces an
 * element's own. The first test changes the selection in one store and reads the selectors after
 * each change; the second calls getThemeColor directly, without a store.
 */
import { expect, test } from 'vitest'
import { ColorWhite } from '../../../share/util/colors'
import { setColorType } from '../../model/colors/gradientEdits'
import { createDrawElement, createNewProgressBarElement } from '../../model/creation/elementMakers'
import { createNewTextElement } from '../../model/creation/textMakers'
import { TextElement } from '../../model/templates/elementTemplates'
import { DefaultBitmapFont, DefaultFont } from '../../model/templates/properties'
import { openTestFace } from '../testStore'
import { changeCurrentElementsDone } from '../watchface/selection'
import { getColors, getGradientColorTypes, getSupportedGradientType, hasBackgroundOpacity } from './colorValues'
import { getThemeColor } from './themeColors'

test('the panel offers the gradients that all selected elements can have', () => {
  const shape = createDrawElement('Ellipse')
  // The gradient is set before the face opens, so the ellipse is the one element here with a
  // radial fill.
  setColorType(shape, 'color', 'radial')
  const arc = createDrawElement('Arc')
  const bar = createNewProgressBarElement('linear')
  const text = createNewTextElement(TextElement, { ttf: DefaultFont, bitmap: DefaultBitmapFont })
  const store = openTestFace([shape, arc, bar, text])
  const select = (...elements: { id: string }[]) => {
    store.dispatch(changeCurrentElementsDone({ elements: elements.map(({ id }) => id) }))
    return store.getState()
  }
  expect(getSupportedGradientType(select(shape, bar))).toEqual(['linear', 'radial', 'sweep'])
  // The shortest list of kinds wins, and the arc's has a single entry. In the next check the text
  // can have no gradient, which leaves nothing to offer.
  expect(getSupportedGradientType(select(shape, arc))).toEqual(['sweep'])
  expect(getSupportedGradientType(select(shape, text))).toBeUndefined()
  expect(getGradientColorTypes(select(shape, arc))).toEqual(['radial', 'solid'])
  // A centre proves that the gradient was returned, not the plain colour that the element also
  // keeps.
  expect(getColors(select(shape))[0]).toHaveProperty('centerPos')
  expect([hasBackgroundOpacity(select(bar)), hasBackgroundOpacity(select(bar, arc))]).toEqual([true, false])
})

const red = { r: 255, g: 0, b: 0, a: 255 }
const blue = { r: 0, g: 0, b: 255, a: 255 }
test.each([
  ['the chosen set', 1, false, blue],
  ['the first set, for a picture that shows no choice', 1, true, red],
  ['none, where the chosen set is gone', 7, false, ColorWhite],
  ['none, where none is chosen', undefined, false, ColorWhite],
])('a white element takes its tint from %s', (_name, defaultThemeColorIndex, withFirstSet, shown) => {
  // Only the middle colour differs between the sets, and applyThemeColorType 1 picks it. Red thus
  // means set 0, blue set 1, and white that the element kept its own colour, as it must whenever
  // applyThemeColor is false.
  const themeColorList = [red, blue].map(color => ({ colors: [ColorWhite, color, ColorWhite] }))
  const tint = (applyThemeColor: boolean) =>
    getThemeColor(
      { themeColorList, defaultThemeColorIndex },
      ColorWhite,
      { applyThemeColor, applyThemeColorType: 1 },
      withFirstSet,
    )
  expect([tint(true), tint(false)]).toEqual([shown, ColorWhite])
})
