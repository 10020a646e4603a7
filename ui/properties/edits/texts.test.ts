/*
 * Checks text, curve, bar and font rules that come about through several edits in a row. Each test
 * opens a face with a selection, sends edits through apply or dispatchAll and reads the first
 * selected element back with read. Text measuring is replaced for the whole run, so the sizes
 * expected of curved text follow from simple arithmetic. The order of edits within a test matters,
 * as later limits rest on earlier values.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import type { FontInfo, TextStyle } from '../../../share/types/propertyValues'
import { deepClone } from '../../../share/util/objects'
import { createComplicationSlotElement } from '../../model/complications/complicationSlots'
import { ArcElement, TextElement } from '../../model/templates/elementTemplates'
import { CircularProgressBarElement } from '../../model/templates/progressBarTemplates'
import { DefaultBitmapFont, DefaultFont, TextStyleNone } from '../../model/templates/properties'
import { make, makeGroup, provideModelServices } from '../../model/testScene'
import { undo } from '../../store/history'
import { getMaxThickness } from '../../store/select/geometryValues'
import { addFontSuccess } from '../../store/setting'
import { openTestFace, type TestStore } from '../../store/testStore'
import { changeCurrentElementsDone } from '../../store/watchface/selection'
import { getFontOptions, isFontDeletable, isFontNameTaken } from '../fonts/fontOptions'
import { dispatchAll } from '../rows/useEdit'
import { arcCurve, barCurve, curvedEdit, textCurve } from './curve'
import type { Edit } from './edit'
import { maxEdit, minEdit, thicknessEdit, valueEdit } from './progressBar'
import { getCommonStyle, letterCaseEdit, type StyleName, styleEdit, textSizeEdit, toggleStyle } from './text'

/** Every line is a fourth higher than the font size. */
const measureText = (_text: string, cssFont: string) => {
  // The font string has to begin with its size, or parseFloat gives NaN. A size of 40 yields an
  // ascent of 40 and a descent of 10, a line of 50. The text itself has no influence.
  const size = Number.parseFloat(cssFont)
  return { width: size, fontBoundingBoxAscent: size, fontBoundingBoxDescent: size / 4 }
}
let restore = () => {}
beforeAll(() => {
  restore = provideModelServices({ measureText })
})
// The arrow function is needed: passing restore directly would hand over the empty function it
// holds until beforeAll has run.
afterAll(() => restore())

const apply = <Value>(store: TestStore, edit: Edit<Value>, value: Value) =>
  dispatchAll(store, state => edit.change(value, state))
/**
 * Reads the first selected element only. All edits of one call share a value type, so angles and
 * directions are read in separate calls.
 */
const read = <Value>(store: TestStore, ...edits: Edit<Value>[]) =>
  edits.map(edit => edit.getValues(store.getState())[0])

const styled = (...names: StyleName[]): TextStyle => ({
  ...TextStyleNone,
  ...Object.fromEntries(names.map(name => [name, true])),
})

// The first two rows swap one line for the other, the third switches a line off, and the last
// shows that a curved text loses its underline even when another flag is toggled.
test.each<[StyleName[], StyleName, boolean, StyleName[]]>([
  [['underline'], 'strikeThrough', false, ['strikeThrough']],
  [['strikeThrough', 'bold'], 'underline', false, ['underline', 'bold']],
  [['underline'], 'underline', false, []],
  [['bold', 'underline'], 'italic', false, ['bold', 'underline', 'italic']],
  [['bold', 'underline'], 'italic', true, ['bold', 'italic']],
])('a text with %j has, after %s (curved: %s), %j', (before, name, isCurved, after) =>
  expect(toggleStyle(styled(...before), name, isCurved)).toEqual(styled(...after)),
)

test('where texts differ, no style is on and letters count as written', () => {
  const store = openTestFace([make('a', TextElement), make('b', TextElement)], ['a'])
  apply(store, styleEdit, styled('bold'))
  apply(store, letterCaseEdit, 'uppercase')
  expect([getCommonStyle(store.getState()), letterCaseEdit.getValues(store.getState())]).toEqual([
    styled('bold'),
    ['uppercase'],
  ])
  // Only a was selected for the edits above, so b still has its template look and the two now
  // differ.
  store.dispatch(changeCurrentElementsDone({ elements: ['a', 'b'] }))
  expect([getCommonStyle(store.getState()), letterCaseEdit.getValues(store.getState())]).toEqual([styled(), ['none']])
})

test('an ellipse and its line leave room for each other, linked or not', () => {
  const store = openTestFace([make('bar', CircularProgressBarElement)], ['bar'])
  const size = () => read(store, barCurve.width, barCurve.height)
  apply(store, thicknessEdit, 60)
  // A ring of 100 by 100 has room for a line of 50 at most, so 60 is cut to half the side.
  expect([read(store, thicknessEdit), getMaxThickness(store.getState())]).toEqual([[50], [50, 50]])
  apply(store, thicknessEdit, 10)
  apply(store, barCurve.link, false)
  apply(store, barCurve.width, 200)
  expect(size()).toEqual([200, 100])
  apply(store, barCurve.link, true)
  // At a ratio of 2 to 1, a width of 30 would give a height of 15. A line of 10 needs sides of at
  // least 20, so the height stops at 20 and the linked width at 40.
  apply(store, barCurve.width, 30)
  expect(size()).toEqual([40, 20])
  apply(store, barCurve.link, false)
  // Unlinked, the height is held at 20 by itself and the width stays as it was.
  apply(store, barCurve.height, 5)
  expect(size()).toEqual([40, 20])
})

test.each([
  ['bar', CircularProgressBarElement, barCurve],
  ['arc', ArcElement, arcCurve],
])('a preset of a round %s keeps the direction', (_name, template, curve) => {
  const store = openTestFace([make('ring', template)], ['ring'])
  apply(store, curve.direction, 'CCW')
  dispatchAll(store, () => [curve.applyPreset('topLeft')])
  // Counter-clockwise the quarter starts at its far end, so it runs from 360 back by 90 degrees to
  // 270.
  expect([read(store, curve.startAngle, curve.sweepAngle), read(store, curve.direction)]).toEqual([[360, 90], ['CCW']])
  // Both angles come from one preset and must return with one undo.
  store.dispatch(undo())
  expect(read(store, curve.startAngle, curve.sweepAngle)).toEqual([0, 360])
})

test('the values of a bar stay in order', () => {
  const store = openTestFace([make('bar', CircularProgressBarElement)], ['bar'])
  // Raising the minimum pushes the current value up with it. Lowering the maximum afterwards stops
  // at the minimum of 80 instead of pushing the others down.
  apply(store, minEdit, 80)
  expect(read(store, valueEdit, minEdit, maxEdit)).toEqual([80, 80, 100])
  apply(store, maxEdit, 10)
  expect(read(store, valueEdit, minEdit, maxEdit)).toEqual([80, 80, 80])
})

test('a curved text has room for its letters', () => {
  const store = openTestFace([make('a', TextElement), make('b', TextElement)], ['a', 'b'])
  apply(store, textSizeEdit, 60)
  apply(store, curvedEdit, true)
  // Curving cuts the size from 60 to 40. With the measuring above, a line of size 40 is 50 high,
  // and the smallest side is twice that, 100.
  expect([read(store, textSizeEdit), textCurve.getMinSides(store.getState())]).toEqual([[40], [100, 100]])
  // Unlike the presets of round bars above, this one is expected to end up counter-clockwise: from
  // 270 back by 180 degrees to 90.
  dispatchAll(store, () => [textCurve.applyPreset('bottom')])
  expect([read(store, textCurve.startAngle, textCurve.sweepAngle), read(store, textCurve.direction)]).toEqual([
    [270, 180],
    ['CCW'],
  ])
})

test('a font that only a hidden layout of a slot uses can not be deleted', () => {
  const font = (name: string): FontInfo => ({ type: 'custom', name, value: `file:///${name}.ttf` })
  const write = (id: string, name: string): Element => {
    const text = make(id, TextElement)
    const appearance = text.categories.textAppearance?.properties
    if (appearance) {
      // Changes the element in place, which has to happen before openTestFace takes it over.
      appearance.ttf.value = font(name)
    }
    return text
  }
  // Cloned because the test pushes elements into its layouts, which must not reach an object
  // shared with others.
  const slot = deepClone(createComplicationSlotElement('circle', { ttf: DefaultFont, bitmap: DefaultBitmapFont }))
  const { shortText, icon } = slot.complicationTypes
  // The text lies in a group, as a designer may have put it there.
  const group = makeGroup('group', [0, 0, 9, 9], [write('hidden', 'Hidden')])
  icon?.layouts.icon?.elements.push(group)
  // A layout keeps what it held when the slot turned to it. A copied slot has its own ids for that.
  shortText?.layouts.shortTextIconTitle?.elements.push(write('old', 'Unused'))
  const store = openTestFace([slot, write('text', 'Shown')])
  for (const name of ['Hidden', 'Shown', 'Unused']) {
    store.dispatch(addFontSuccess({ name, path: font(name).value }))
  }
  const state = store.getState()
  // A font counts as used if it occurs in a layout that is not shown, even inside a group. The
  // leftover text in the other layout does not count, so its font may go.
  expect(['Hidden', 'Shown', 'Unused'].map(name => isFontDeletable(state, font(name).value))).toEqual([
    false,
    false,
    true,
  ])
  expect(getFontOptions(state)).toHaveLength(4)
  // Names are compared without regard to case, as 'unused' is taken by the added 'Unused'. The
  // first and third names are taken although the test never added them.
  expect(['roboto-BOLD', 'unused', 'sync_to_device', 'Another'].map(name => isFontNameTaken(state, name))).toEqual([
    true,
    true,
    true,
    false,
  ])
})
