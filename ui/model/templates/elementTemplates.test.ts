/*
 * Guards the shape of the element templates, which is also the shape of saved documents. The tests
 * check the order of keys, the match between a category's key and its type, the freezing, and some
 * first values of progress bars, clocks and dates. The templates are built once on import and
 * shared by the tests.
 */
import { expect, test } from 'vitest'
import * as clocks from './digitalClockTemplates'
import * as elements from './elementTemplates'
import * as progressBars from './progressBarTemplates'

const { AnimationElement, ArcElement, ColonElement, EllipseElement, GroupElement, IndexElement } = elements
const { AnalogClockElement, AnalogHandElementSec, IcuDateElement, ImageElement, MaskElement } = elements
const { DigitalClockGroupElementVariable, MultimediaElement, RoundRectElement, TextElement } = elements
const { LinearProgressBarElement, CircularProgressBarElementWithoutAction } = progressBars
const { DigitalClockElementTime, DigitalClockElementWithFormatS, DigitalClockElementSecTensDigit } = clocks

// A row holds a template, its type and the categories that follow the five common ones, in order.
// An override of a common category, such as the dimension of IcuDateElement, isn't listed because
// it stays in the common place.
test.each([
  [GroupElement, 'group', 'action'],
  [MaskElement, 'mask', 'action'],
  [ImageElement, 'image', 'image gyro action style'],
  [AnalogClockElement, 'analogClock', 'rotation gyro'],
  [AnalogHandElementSec, 'analogHandSec', 'image rotation gyro style'],
  [DigitalClockGroupElementVariable, 'digitalClockGroup', 'digitalClockType'],
  [AnimationElement, 'animation', 'animation trigger gyro action'],
  [TextElement, 'text', 'text textAppearance style curvedText gyro action'],
  [ColonElement, 'colon', 'colon text textAppearance style curvedText gyro'],
  [DigitalClockElementTime, 'digitalClock', 'digitalClockType text textAppearance style curvedText gyro action'],
  [DigitalClockElementWithFormatS, 'digitalClock', 'digitalClockType text textAppearance style curvedText gyro'],
  [IcuDateElement, 'date', 'date text textAppearance style curvedText gyro action'],
  [EllipseElement, 'drawEllipse', 'gyro action stroke'],
  [RoundRectElement, 'drawRoundRect', 'gyro action corner stroke'],
  [ArcElement, 'drawArc', 'gyro action stroke arc'],
  [LinearProgressBarElement, 'progressBar', 'progressBarType range gyro action'],
  [CircularProgressBarElementWithoutAction, 'progressBar', 'progressBarType range gyro'],
  [IndexElement, 'index', 'image index gyro style'],
  [MultimediaElement, 'multimedia', 'multimedia trigger gyro style action'],
])('the saved keys of %#, $1', (template, type, categories) => {
  expect(template.type).toBe(type)
  // Only the first twelve keys are compared, since templates may add fields of their own behind
  // them, such as child, timeFormat or cachedDimension.
  expect(Object.keys(template).slice(0, 12).join(' ')).toBe(
    'id name type visible visibleOnAOD lock pivotVisibility applyThemeColor applyThemeColorType conditionalLine' +
      ' categories layerItemColor',
  )
  // The second argument of expect is printed when the comparison fails, so whoever adds a category
  // learns what older files need.
  const missing = 'files of today lack a new category, so formatChanges.ts needs a version'
  // Joining the keys to one string makes their order count as well; toEqual on two objects would
  // ignore it.
  expect(Object.keys(template.categories).join(' '), missing).toBe(
    `placement dimension rotate matrix color ${categories}`,
  )
})

test('every category lies under its own type, and nothing in a template can be changed', () => {
  // Each export of the three modules is taken as a template, so a helper exported from one of them
  // would break this loop. The spreads merge by name: of two exports with the same name, only the
  // later one would be checked.
  for (const template of Object.values({ ...elements, ...clocks, ...progressBars })) {
    // A category stored under a wrong key, such as a stroke under corner, makes the two lists
    // differ.
    expect(Object.values(template.categories).map(({ type }) => type)).toEqual(Object.keys(template.categories))
    // Object.assign throws a TypeError when it writes to a frozen target. If placement were
    // missing, the empty object would accept the value without an error and the expectation would
    // fail, so the gap can't pass unnoticed.
    expect(() => Object.assign(template.categories.placement?.properties.position.value ?? {}, { x: 1 })).toThrow()
  }
})

test('a progress bar parks the size of its other shape', () => {
  const { categories, cachedDimension } = LinearProgressBarElement
  // toMatchObject ignores properties that aren't named, so the dimension may hold more than these
  // four.
  const linear = { width: { value: 150 }, height: { value: 10 }, cap: { value: 'round' }, link: { value: false } }
  expect(categories.dimension?.properties).toMatchObject(linear)
  // The parked size is that of the circle, 100 by 100 with a thickness of 10, though the template
  // itself is linear.
  const circular = { width: { value: 100 }, height: { value: 100 }, cap: { value: 'round' }, thickness: { value: 10 } }
  expect(cachedDimension.properties).toMatchObject(circular)
})

test('clocks and dates show their texts, without seconds in the always-on mode', () => {
  expect(DigitalClockElementWithFormatS.visibleOnAOD).toBe(false)
  expect(DigitalClockElementSecTensDigit.visibleOnAOD).toBe(false)
  // Dividing by ten and rounding down leaves the tens digit: 37 seconds give 3.7 and so 3.
  expect(DigitalClockElementSecTensDigit.categories.text?.properties.text.value).toBe('(floor([SEC] / 10))')
  expect(IcuDateElement.categories.text).toMatchObject({
    visibility: false,
    properties: { text: { value: '(icuText("MMMd"))' } },
  })
})
