/*
 * Tests how texts are measured, cut, styled and fitted to a curve, using a fake measureText with
 * simple proportions so that expected sizes can be worked out by hand. The fake is installed
 * before the tests and removed after them. The later tests start from one frozen scene, and each
 * edit gives a new scene, so they don't affect one another.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { FontInfo } from '../../../share/types/propertyValues'
import { setDefaultFont } from '../creation/defaultFonts'
import { updateCurvedTextEnabled, updateFont, updateTextSize } from '../edits/fontUpdates'
import { getPlacement } from '../geometry/elementMatrices'
import { getRing } from '../geometry/rings'
import { DigitalClockElementWithFormatHM } from '../templates/digitalClockTemplates'
import { TextElement } from '../templates/elementTemplates'
import { DefaultBitmapFont } from '../templates/properties'
import { TextAppearanceCategory } from '../templates/textCategories'
import { change, editScene, make, makeTestScene, provideModelServices } from '../testScene'
import { getElement } from '../tree/sceneLookup'
import { makeTextStyle } from './textBoxStyle'
import { getEllipsizedText, getTextSizeForHeight } from './textMeasurement'

/** Every character is as wide as half of the font size, and every line a fourth higher than it. */
const measureText = (text: string, cssFont: string) => {
  // parseFloat reads only a leading number, so the font string has to begin with its size, as in
  // `10px "Any"`. One that began with a style or weight word would give NaN.
  const size = Number.parseFloat(cssFont)
  // `length` counts UTF-16 units, so an emoji made of a surrogate pair is two characters wide. A
  // font of size 40 is 40 + 10 = 50 high.
  return { width: (text.length * size) / 2, fontBoundingBoxAscent: size, fontBoundingBoxDescent: size / 4 }
}
let restore = () => {}
beforeAll(() => {
  restore = provideModelServices({ measureText })
})
// The arrow function looks `restore` up when it is called. Passing `restore` itself would register
// the empty function it holds while the file loads.
afterAll(() => restore())

// The height is 1.25 times the size. At 60 that is 75, which fits in 100, so the upper limit is
// returned at once. At 50 it is 62.5, too high for 50, and the search narrows down to 40. In the
// last row the halfway size 1.2 rounds to the lower limit, which is returned although its height
// of 1.25 exceeds 1.
test.each([
  [100, 1, 60, 60],
  [50, 1, 50, 40],
  [1, 1, 1.4, 1],
])('in a height of %d the size between %d and %d is %d', (height, low, high, size) =>
  expect(getTextSizeForHeight('Any', height, low, high)).toBe(size),
)

test('a text is cut to its width', () => {
  const cut = (text: string, width: number) => getEllipsizedText(text, width, '10px "Any"')
  // Each character is 5 wide at size 10. All 8 take 40 and fit exactly; in 35 there is room for 7,
  // of which the ellipsis with its space takes 4 and leaves "Thu". A width of 1 still keeps one
  // letter.
  expect([cut('Thursday', 40), cut('Thursday', 35), cut('T', 1)]).toEqual(['Thursday', 'Thu... ', 'T... '])
  // Four emoji are 8 units, so 40 wide. Two with the ellipsis would also be 40, so in 35 only one
  // stays, at 30.
  expect([cut('🌧🌧🌧🌧', 35), cut('🌧🌧', 1)]).toEqual(['🌧... ', '🌧... '])
  // Joined emoji, combining accents and vowel signs must stay with their base, so the cut falls
  // between whole graphemes and not between code points.
  const words = ['👨‍👩‍👧👨‍👩‍👧', 'e\u0301te\u0301', 'हिन्दी', 'ชื่อ']
  expect(words.map(text => cut(text, 1))).toEqual(['👨‍👩‍👧... ', 'e\u0301... ', 'हि... ', 'ชื่... '])
})

test('a text box is styled by the appearance of its text', () => {
  const { properties, ...flags } = TextAppearanceCategory
  const color = { r: 255, g: 0, b: 0, a: 128 }
  const textAppearance: typeof TextAppearanceCategory = {
    ...flags,
    properties: {
      ...properties,
      font: { value: { type: 'custom', value: 'file:///fonts/a.ttf', name: 'My "Font"' } },
      style: { value: { bold: true, italic: false, underline: true, strikeThrough: true } },
      effect: { value: { type: 'shadow', dx: 1, dy: 2, radius: 3, color } },
      letterSpacing: { value: 5 },
    },
  }
  // The quotes in the font's name are escaped, underline wins when strikeThrough is set too, alpha
  // 128 becomes hex 80, and a spacing of 5 per cent becomes 0.05em.
  expect(makeTextStyle(textAppearance)).toMatchObject({
    fontFamily: '"project My \\"Font\\""',
    fontWeight: 700,
    textDecoration: 'underline',
    textShadow: '1px 2px 3px #ff000080',
    letterSpacing: '0.05em',
  })
})

/**
 * Built while the file loads, so before beforeAll installs the fake measurement. Heights that the
 * tests expect have to come from the edits they make.
 */
const scene = makeTestScene([make('text', TextElement), make('clock', DigitalClockElementWithFormatHM)])
const getAppearance = (root: typeof scene, id = 'text') => getElement(root, id).categories.textAppearance?.properties

test('a text that is switched to a curve gives up what a curve cannot show', () => {
  const bitmap: FontInfo = { type: 'bitmap', value: 'digits', name: 'Digits' }
  const style = { bold: true, italic: false, underline: false, strikeThrough: true }
  const curved = editScene(scene, draft => {
    Object.assign(getAppearance(draft)?.style ?? {}, { value: style })
    updateFont(draft, change('text', 'textAppearance', 'font', bitmap))
    updateTextSize(draft, change('text', 'textAppearance', 'textSize', 60))
    updateCurvedTextEnabled(draft, change('text', 'curvedText', 'enabled', true))
  })
  // The height limit is 50, half of an ellipse 100 across. Size 60 would be 75 high, so it drops
  // to 40, which is exactly 50. The bitmap font and the strike-through go, while bold stays.
  expect(getAppearance(curved)).toMatchObject({
    font: { value: { type: 'system', height: 50 } },
    textSize: { value: 40 },
    textAlign: { value: 'center' },
    style: { value: { ...style, strikeThrough: false } },
  })
  const element = getElement(curved, 'text')
  expect(element.categories.style?.styleType).toBe('ttfs')
  expect([getRing(element)?.thickness, getPlacement(element).width, getPlacement(element).height]).toEqual([
    50, 50, 100,
  ])

  const small = editScene(curved, draft => updateTextSize(draft, change('text', 'textAppearance', 'textSize', 8)))
  // Size 8 is 8 * 1.25 = 10 high, and the ring is as thick as the font is high. Size 90 is then
  // held at the same limit of 40 as before.
  expect(getRing(getElement(small, 'text'))?.thickness).toBe(10)
  const large = editScene(small, draft => updateTextSize(draft, change('text', 'textAppearance', 'textSize', 90)))
  expect(getAppearance(large)?.textSize.value).toBe(40)
})

test('a font family comes back with the font and the style last used in it', () => {
  const choose = (root: typeof scene, font: Pick<FontInfo, 'type'> & Partial<FontInfo>) =>
    editScene(root, draft =>
      updateFont(draft, change('clock', 'textAppearance', 'font', { value: '', name: '', ...font })),
    )
  const getFamily = (root: typeof scene) => getElement(root, 'clock').categories.style?.styleType
  const chosen = choose(scene, { type: 'custom', value: 'file:///fonts/a.ttf', name: 'My Font' })
  const bitmap = choose(chosen, { type: 'bitmap' })
  expect([getFamily(bitmap), getAppearance(bitmap, 'clock')?.font.value.name]).toEqual(['bitmapFonts', 'Bitmap font 1'])
  // Only the kind of font is asked for here, and the custom font chosen before the bitmap one
  // returns, although the request says `system`.
  const back = choose(bitmap, { type: 'system' })
  expect([getFamily(back), getAppearance(back, 'clock')?.font.value.name]).toEqual(['ttfs', 'My Font'])

  const fonts = { ttf: { type: 'system', value: 'Rubik-Bold', name: 'Rubik-Bold' }, bitmap: DefaultBitmapFont } as const
  // The default font is set without any choice by the designer. It must be remembered too, or the
  // way through the bitmap font and back would lose it.
  const untouched = editScene(scene, draft => setDefaultFont(getElement(draft, 'clock'), fonts))
  const asBefore = choose(choose(untouched, { type: 'bitmap' }), { type: 'system' })
  expect(getAppearance(asBefore, 'clock')?.font.value.name).toBe('Rubik-Bold')
})
