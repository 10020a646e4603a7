/*
 * Applies edits to a test store and checks what they change in the face. The table compares the
 * properties of one category before and after an edit, then expects a single undo to bring the old
 * face back. The tests below it run several edits in a row, where an earlier choice has to survive
 * a later one or a change of selection.
 */
import { expect, test } from 'vitest'
import type { CategoryKey } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import { deepClone, isEqual } from '../../../share/util/objects'
import * as templates from '../../model/templates/elementTemplates'
import { make } from '../../model/testScene'
import { undo } from '../../store/history'
import { getFace, getFaceElement, openTestFace, type TestStore } from '../../store/testStore'
import { setCurrentElementsCategoryEnabled } from '../../store/watchface/properties'
import { changeCurrentElementsDone } from '../../store/watchface/selection'
import { indexTypeEdit } from '../motion/IndexSettings'
import { dispatchAll } from '../rows/useEdit'
import { hoursEdit, timeSourceEdit } from './clocks'
import type { Edit } from './edit'
import { handMovementEdit, sourceEdit, tensionEdit } from './hands'
import { playEdit } from './playback'
import { actionTypeEdit, appDescriptionEdit, appEdit, customAppIdEdit, tapAppliedEdit } from './taps'
import { editTiltAxis } from './tilt'

/**
 * Goes through dispatchAll, as the rows do, and hands its state on to the edit, which may need
 * current values to build its actions.
 */
const apply = <Value>(store: TestStore, edit: Edit<Value>, value: Value) =>
  dispatchAll(store, state => edit.change(value, state))

/** The properties that differ, by their names. */
function getChanges(before: Element, after: Element, category: CategoryKey): Record<string, unknown> {
  // Walks the names of the later element only: a property that was added is reported, one that was
  // removed is not.
  const old = before.categories[category]?.properties as Record<string, { value: unknown }>
  const all = Object.entries(after.categories[category]?.properties as typeof old)
  return Object.fromEntries(
    all.flatMap(([name, { value }]) => (isEqual(value, old[name]?.value) ? [] : [[name, value]])),
  )
}

const freeHand = make('a', templates.AnalogHandElementCustom)
/**
 * A copy, because the assignment below overwrites properties in place and other cases still use
 * freeHand.
 */
const sweepingHand = deepClone(freeHand)
// Each of these values differs from what the first case expects, for example a subAngle of 90
// against 0 and a roundCount of 3 against 1. A value that already matched would not appear among
// the changes.
Object.assign(sweepingHand.categories.rotation?.properties ?? {}, {
  movement: { value: 'sweep' },
  direction: { value: 'CCW' },
  sweepFrequency: { value: '5' },
  subAngle: { value: 90 },
  roundCount: { value: 3 },
})
/**
 * Starts with hideBeforePlay on, so that the last case can see it go off.
 */
const tapped = make('a', templates.MultimediaElement)
Object.assign(tapped.categories.trigger?.properties ?? {}, { play: { value: 'tap' }, hideBeforePlay: { value: true } })

const edited = <Value>(element: Element, category: CategoryKey, edit: Edit<Value>, value: Value, changes: object) => ({
  element,
  category,
  // The closure hides the value type, so edits of strings, numbers and other types fit into one
  // table.
  run: (store: TestStore) => apply(store, edit, value),
  changes,
})
/**
 * One round runs from 1 to 8, which is a span of seven.
 */
const WEEK = { roundCount: 1, subAngle: 0, startValue: 1, endValue: 8, syncWith: 'DAY_WEEK' }
// The changes have to be complete, since toEqual also fails on a property that changed but is not
// listed. That is how the sweeping second hand proves that its range stays. The curve is compared
// as text, including the floating-point remainder in 1.1400000000000001, so another order of the
// arithmetic can break that case.
test.each([
  [
    'a hand with another source turns as usual',
    edited(sweepingHand, 'rotation', sourceEdit, 'DAY_WEEK', {
      ...WEEK,
      movement: 'normal',
      direction: 'CW',
      sweepFrequency: '15',
    }),
  ],
  [
    'a free hand that springs makes one round a minute',
    edited(freeHand, 'rotation', handMovementEdit, 'tension', { movement: 'tension', roundCount: 1, endValue: 60 }),
  ],
  [
    'a second hand that sweeps keeps its range',
    edited(make('a', templates.AnalogHandElementSec), 'rotation', handMovementEdit, 'sweep', { movement: 'sweep' }),
  ],
  [
    'a curve follows from its strength',
    edited(freeHand, 'rotation', tensionEdit, 7, {
      tensionStrength: 7,
      tensionFunction: '0.67, 1.1400000000000001, 1.0, 1.0',
    }),
  ],
  [
    'a kind of mark brings its number along',
    edited(make('a', templates.IndexElement), 'index', indexTypeEdit, 'minSec', { indexType: 'minSec', number: 60 }),
  ],
  [
    'what plays at once is not hidden before',
    edited(tapped, 'trigger', playEdit, 'visible', { play: 'visible', hideBeforePlay: false }),
  ],
])('%s, and one undo takes it all back', (_name, { element, category, run, changes }) => {
  // The store gets a copy, so that element still holds the old values for getChanges.
  const store = openTestFace([deepClone(element)], ['a'])
  const before = getFace(store)
  run(store)
  expect(getChanges(element, getFaceElement(store, 'a'), category)).toEqual(changes)
  store.dispatch(undo())
  // toBe asks for the very same object, not just an equal one.
  expect(getFace(store)).toBe(before)
})

test('a date has its hours again after other moments', () => {
  const store = openTestFace([make('a', templates.IcuDateElement)], ['a'])
  const getText = () => getFaceElement(store, 'a').categories.text?.properties.text.value
  apply(store, hoursEdit, 5)
  const text = getText()
  apply(store, timeSourceEdit, 'weatherLastUpdated')
  expect(getText()).not.toBe(text)
  // This change names no offset, so the 5 can only come from what the time source kept in the
  // meantime.
  apply(store, timeSourceEdit, 'hours')
  expect([getText(), hoursEdit.getValues(store.getState())]).toEqual([text, [5]])
})

test('an axis that answers in one of two layers is switched on in both', () => {
  const store = openTestFace([make('a'), make('b')], ['a'])
  const edit = editTiltAxis('y')
  apply(store, edit, true)
  // Only a was selected when the axis was switched on, so the two layers now differ.
  store.dispatch(changeCurrentElementsDone({ elements: ['a', 'b'] }))
  expect(edit.getValues(store.getState())).toEqual([true, false])
  apply(store, edit, true)
  expect(edit.getValues(store.getState())).toEqual([true, true])
})

test('a tap of an old file that is switched off as a whole shows so, and is switched on in one step', () => {
  const store = openTestFace([make('a')], ['a'])
  apply(store, tapAppliedEdit, true)
  // Switches off the whole category while the tap inside it stays applied, so the edit has to look
  // at both.
  store.dispatch(setCurrentElementsCategoryEnabled({ category: 'action', isEnabled: () => false }))
  // Taken after the category was switched off, so the undo below may take back nothing but the
  // last edit.
  const before = getFace(store)
  expect(tapAppliedEdit.getValues(store.getState())).toEqual([false])
  apply(store, tapAppliedEdit, true)
  expect(tapAppliedEdit.getValues(store.getState())).toEqual([true])
  store.dispatch(undo())
  expect(getFace(store)).toBe(before)
})

test('an app comes back with its kind of action, and layers whose apps differ keep what is not changed', () => {
  const store = openTestFace([make('a'), make('b')], ['a', 'b'])
  const getActions = () => ['a', 'b'].map(id => getFaceElement(store, id).categories.action?.properties.action.value)
  apply(store, actionTypeEdit, 'openApp')
  apply(store, appEdit, 'custom')
  // The spaces at both ends are dropped and the inner quotes stay, as the expected ids below show.
  apply(store, customAppIdEdit, ' com.example."tides" ')
  const chosen = getActions()
  // Going to 'none' and back has to restore the whole action, with its app.
  apply(store, actionTypeEdit, 'none')
  apply(store, actionTypeEdit, 'openApp')
  expect(getActions()).toEqual(chosen)
  store.dispatch(changeCurrentElementsDone({ elements: ['b'] }))
  apply(store, customAppIdEdit, 'com.example.moon')
  store.dispatch(changeCurrentElementsDone({ elements: ['a', 'b'] }))
  // Two layers with different ids give one entry together, not one each.
  expect(customAppIdEdit.getValues(store.getState())).toEqual([''])
  apply(store, appDescriptionEdit, 'ID_OPEN')
  apply(store, appEdit, 'ALARM')
  // Both layers take the new app and text, while each keeps its own customAppId although the type
  // is now 'system'. toMatchObject leaves further fields of the action unchecked.
  const app = { type: 'system', appId: 'ALARM', stringResId: 'ID_OPEN' }
  expect(getActions()).toMatchObject([
    { value: { ...app, customAppId: 'com.example."tides"' } },
    { value: { ...app, customAppId: 'com.example.moon' } },
  ])
})
