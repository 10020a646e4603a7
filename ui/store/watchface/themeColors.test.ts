import { expect, test } from 'vitest'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { blackColor } from '../../../share/util/colors'
import { createComplicationSlotElement } from '../../model/complications/complicationSlots'
import { isThemeColorInfo } from '../../model/styles/styleGroups'
import { DefaultBitmapFont, DefaultFont } from '../../model/templates/properties'
import { make, makeGroup } from '../../model/testScene'
import { isThemeColorApplied } from '../select/themeColors'
import { getFace, getFaceElement, openTestFace } from '../testStore'
import { hideSelected, setIsAodEnabled, showSelected } from './layerStates'
import { changeComplicationSlotActivatedType, changeComplicationSlotSelectedType } from './slots'
import { renameStyleGroupElement } from './styleGroups'
import {
  addThemeColorSet,
  changeThemeColorListOrder,
  removeThemeColorSet,
  setApplyThemeColorProperty,
  setDefaultThemeColorIndex,
  toggleAllApplyThemeColorProperty,
  toggleApplyThemeColorProperty,
} from './themeColors'

test('the wearer can choose as soon as there are two sets of theme colours, and each keeps its name', () => {
  const store = openTestFace([])
  const getNames = () =>
    getFace(store)
      .styleGroup.styleGroups.filter(isThemeColorInfo)
      .map(({ styleOptions }) =>
        styleOptions.map(({ stringResId }) => stringResId.replace('ID_SYSTEM_STYLE_OPTION', '')),
      )
  const add = () =>
    store.dispatch(addThemeColorSet({ themeColorSet: { colors: [blackColor, blackColor, blackColor] } }))
  add()
  expect(getNames()).toEqual([])
  add()
  expect(getNames()).toEqual([['', '']])
  store.dispatch(renameStyleGroupElement({ id: 'theme_color', name: 'ID_DUSK', styleGroupOptionIndex: 0 }))
  add()
  store.dispatch(changeThemeColorListOrder({ originalIndex: 0, targetIndex: 2 }))
  expect(getNames()).toEqual([['', '', 'ID_DUSK']])
  for (const index of [0, -1, 5]) {
    store.dispatch(removeThemeColorSet({ index }))
  }
  expect([getNames(), getFace(store).themeColor.defaultThemeColorIndex]).toEqual([[['', 'ID_DUSK']], 1])
  store.dispatch(removeThemeColorSet({ index: 0 }))
  expect([getNames(), getFace(store).themeColor.themeColorList.length]).toEqual([[], 1])
})

test('the wearer can choose also while a slot shows another layout than the one that follows the theme', () => {
  const slot = createComplicationSlotElement('circle', { ttf: DefaultFont, bitmap: DefaultBitmapFont })
  const store = openTestFace([slot], [slot.id])
  const show = (propValue: ComplicationType) =>
    store.dispatch(
      changeComplicationSlotSelectedType({
        category: 'complicationSlotPreview',
        propName: 'selectedComplicationType',
        propValue,
      }),
    )
  show('rangedValue')
  const bar = getFaceElement(store, slot.id).child?.find(({ type }) => type === 'progressBar')
  expect(isThemeColorApplied(store.getState())).toBe(false)
  store.dispatch(setApplyThemeColorProperty({ ids: [bar?.id ?? ''], enableApplyThemeColor: true }))
  show('shortText')
  store.dispatch(hideSelected())
  expect(isThemeColorApplied(store.getState())).toBe(true) // in the always-on mode
  store.dispatch(setIsAodEnabled({ value: true }))
  store.dispatch(hideSelected())
  expect(isThemeColorApplied(store.getState())).toBe(false)
  store.dispatch(showSelected())
  for (const type of ['rangedValue', 'goalProgress', 'weightedElements'] as const) {
    expect(isThemeColorApplied(store.getState())).toBe(true)
    store.dispatch(changeComplicationSlotActivatedType({ type, activated: false }))
  }
  expect(isThemeColorApplied(store.getState())).toBe(false)
})

test.each([
  [1, 0, 0],
  [1, 1, 1],
  [1, 2, 1],
  [2, 2, 1],
  [0, 0, 0],
])('of three sets with set %d as the default, set %d goes, and the default is set %d', (chosen, index, left) => {
  const store = openTestFace([])
  for (const _set of [0, 1, 2]) {
    store.dispatch(addThemeColorSet({ themeColorSet: { colors: [blackColor] } }))
  }
  store.dispatch(setDefaultThemeColorIndex(chosen))
  store.dispatch(removeThemeColorSet({ index }))
  expect(getFace(store).themeColor.defaultThemeColorIndex).toBe(left)
})

test('an element takes the colours of a set in turn, and those of a group change together', () => {
  const store = openTestFace([makeGroup('group', [0, 0, 9, 9], [make('a'), make('b')])], ['group'])
  const getUse = (id: string) => {
    const { applyThemeColor, applyThemeColorType } = getFaceElement(store, id)
    return [applyThemeColor, applyThemeColorType]
  }
  const uses = Array.from({ length: 4 }, () => {
    store.dispatch(toggleApplyThemeColorProperty({ ids: ['a'] }))
    return getUse('a')
  })
  expect(uses).toEqual([
    [true, 0],
    [true, 1],
    [true, 2],
    [false, 0],
  ])
  store.dispatch(toggleApplyThemeColorProperty({ ids: ['a'] }))
  for (const isOn of [true, false]) {
    store.dispatch(toggleAllApplyThemeColorProperty())
    expect(['a', 'b', 'group'].map(id => getUse(id)[0])).toEqual([isOn, isOn, false])
  }
})
