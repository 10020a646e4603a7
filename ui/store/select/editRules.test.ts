import { expect, test } from 'vitest'
import { DigitalClockElementMinUnitDigit } from '../../model/templates/digitalClockTemplates'
import { AnalogClockElement, AnalogHandElementSec } from '../../model/templates/elementTemplates'
import { make, makeGroup, makeSlot } from '../../model/testScene'
import { copySelectedSuccess, styleCopySelectedSuccess } from '../clipboard'
import { setLayerSearchText } from '../editor/editor'
import { openTestFace, type TestStore } from '../testStore'
import { setIsAodEnabled } from '../watchface/layerStates'
import { changeCurrentElementsDone } from '../watchface/selection'
import * as rules from './editRules'

const makeClock = () => make('clock', AnalogClockElement, undefined, { child: [make('second', AnalogHandElementSec)] })
const makeSlotPair = () => {
  const left = { ...makeSlot('left', [0, 0, 92, 92]), complicationSlotPosition: 'left' } as const
  return makeGroup('pair', [0, 0, 92, 92], [left], {
    type: 'complicationSlotGroup',
    complicationSlotGroupType: 'edgeDuo',
  })
}
const open = () =>
  openTestFace([
    make('image'),
    make('hidden', undefined, undefined, { visible: false, lock: true, pivotVisibility: false }),
    make('digit', DigitalClockElementMinUnitDigit),
    makeGroup('group', [0, 0, 50, 50], [make('inner')]),
    makeClock(),
    makeSlotPair(),
  ])

/** The commands that are offered, without "canDo". */
const getOffers = (store: TestStore, ...elements: string[]) => {
  store.dispatch(changeCurrentElementsDone({ elements }))
  const offered = Object.entries(rules).filter(
    ([name, isOffered]) => /^canDo/.test(name) && isOffered(store.getState()),
  )
  return offered.map(([name]) => name.replace('canDo', '')).join(' ')
}

test.each([
  [[], ''],
  [['image'], 'Delete Copy Cut StyleCopy Hide HidePivot ResetPivot Lock Reorder Group'],
  [['hidden'], 'Delete Copy Cut StyleCopy Show ShowPivot UnLock Reorder Group'],
  [['image', 'hidden'], 'Delete Copy Cut Reorder Group Mask'],
  [['image', 'inner'], 'Delete Copy Cut Hide HidePivot ResetPivot Lock Reorder'],
  [['group'], 'Delete Copy Cut StyleCopy Hide HidePivot ResetPivot Lock Reorder Group Ungroup'],
  [['clock'], 'Delete Copy Cut Hide HidePivot ResetPivot Lock Reorder Group'],
  [['image', 'second'], 'Hide HidePivot ResetPivot Lock Reorder'],
  [['digit'], 'StyleCopy Hide HidePivot ResetPivot Lock Reorder'],
  [['left'], 'Delete StyleCopy Hide HidePivot ResetPivot Lock Reorder'],
  [['left bound'], 'HidePivot ResetPivot Lock Reorder'],
])('with %j selected, the editor offers: %s', (ids, offers) => {
  expect(getOffers(open(), ...ids)).toBe(offers)
})

test('shown is what the mode shows', () => {
  const store = open()
  store.dispatch(setIsAodEnabled({ value: true }))
  expect(getOffers(store, 'hidden')).toContain('Hide')
})

test('a paste needs a copy of its own kind and a place, and a search leaves the order alone', () => {
  const store = open()
  store.dispatch(copySelectedSuccess({ content: '[]', clipboardType: 'Layer' }))
  expect([getOffers(store), getOffers(store, 'image', 'digit')]).toEqual([
    'PasteLayers Paste',
    'Hide HidePivot ResetPivot Lock Reorder',
  ])
  store.dispatch(setLayerSearchText({ info: 'i' }))
  expect(getOffers(store, 'group')).toBe('Delete Copy Cut StyleCopy Hide HidePivot ResetPivot Lock')
  store.dispatch(styleCopySelectedSuccess({ content: '[]', clipboardType: 'Style' }))
  expect([getOffers(store), getOffers(store, 'clock')]).toEqual([
    'StylePaste',
    'Delete Copy Cut Hide HidePivot ResetPivot Lock',
  ])
})
