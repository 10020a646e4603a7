import { expect, test } from 'vitest'
import type { ComplicationSlot } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { createComplicationSlotElement } from '../../model/complications/complicationSlots'
import { DefaultBitmapFont, DefaultFont } from '../../model/templates/properties'
import { make } from '../../model/testScene'
import { getFaceElement, openTestFace } from '../testStore'
import { setCurrentElementsProperty } from './properties'
import {
  changeComplicationSlotActivatedType,
  changeComplicationSlotFixedType,
  changeComplicationSlotLayout,
  changeComplicationSlotSelectedType,
  changeComplicationSlotSupportedTypesOrder,
  deleteComplicationSlotLayout,
} from './slots'

const preview = { category: 'complicationSlotPreview', propName: 'selectedComplicationType' } as const
const layout = { category: 'complicationSlotPreview', propName: 'layout' } as const

function open(change: (slot: ComplicationSlot) => void = () => {}) {
  const slot = createComplicationSlotElement('smallBox', { ttf: DefaultFont, bitmap: DefaultBitmapFont })
  change(slot)
  const store = openTestFace([slot, make('image')], [slot.id, 'image'])
  const getSlot = () => getFaceElement(store, slot.id) as ComplicationSlot
  const getPreview = () => getSlot().categories.complicationSlotPreview?.properties
  const getLayout = (type: ComplicationType) => getSlot().complicationTypes[type]?.currentLayout
  return { ...store, getSlot, getPreview, getLayout }
}

test('a type that is shown is offered, and a provider that no offered type can show is reset', () => {
  const { dispatch, getSlot, getPreview } = open()
  const provider = {
    category: 'complicationSlotPreview',
    propName: 'defaultProvider',
    propValue: 'FAVORITE_CONTACT',
  } as const
  dispatch(setCurrentElementsProperty(provider))
  dispatch(changeComplicationSlotActivatedType({ type: 'icon', activated: false }))
  expect(getPreview()?.defaultProvider.value).toBe('FAVORITE_CONTACT')
  dispatch(changeComplicationSlotActivatedType({ type: 'smallImage', activated: false }))
  expect(getPreview()?.defaultProvider.value).toBe('EMPTY')
  dispatch(changeComplicationSlotActivatedType({ type: 'longText', activated: true }))
  expect([getSlot().complicationTypes.icon?.activated, getSlot().complicationTypes.longText]).toEqual([
    false,
    undefined,
  ])
  dispatch(changeComplicationSlotSelectedType({ ...preview, propValue: 'icon' }))
  expect(getSlot().complicationTypes.icon?.activated).toBe(true)
  expect(getSlot().child.map(part => part.complicationField)).toEqual(['clipper', 'icon'])
  dispatch(changeComplicationSlotFixedType({ type: 'rangedValue' }))
  expect([getSlot().fixedComplicationType, getPreview()?.selectedComplicationType.value]).toEqual([
    'rangedValue',
    'rangedValue',
  ])
})

test('a slot keeps the proportions of all its layouts when it gets a tiny size and then its own again', () => {
  const slot = createComplicationSlotElement('circle', { ttf: DefaultFont, bitmap: DefaultBitmapFont })
  const store = openTestFace([slot], [slot.id])
  const getSizes = () =>
    Object.values((getFaceElement(store, slot.id) as ComplicationSlot).complicationTypes)
      .flatMap(({ layouts }) => Object.values(layouts).flatMap(({ elements }) => elements))
      .map(({ categories }) => Math.round(categories.dimension?.properties.width.value ?? 0))
  const before = getSizes()
  for (const propValue of [1, 92]) {
    store.dispatch(setCurrentElementsProperty({ category: 'dimension', propName: 'width', propValue }))
  }
  expect(getSizes()).toEqual(before)
})

test('a deleted layout gives way to the first that is left, if any', () => {
  const { dispatch, getSlot, getLayout } = open()
  dispatch(changeComplicationSlotLayout({ ...layout, propValue: 'shortTextTitle' }))
  dispatch(deleteComplicationSlotLayout({ ...layout, propValue: 'shortText' }))
  expect(getLayout('shortText')).toBe('shortTextTitle')
  dispatch(deleteComplicationSlotLayout({ ...layout, propValue: 'shortTextTitle' }))
  expect(getLayout('shortText')).toBe('shortTextIcon')
  dispatch(deleteComplicationSlotLayout({ ...layout, propValue: 'shortTextIconTitle' }))
  dispatch(deleteComplicationSlotLayout({ ...layout, propValue: 'shortTextIcon' }))
  expect(getLayout('shortText')).toBe('shortTextIcon')
  expect(getSlot().complicationTypes.shortText?.layouts.shortTextIcon?.activated).toBe(false)
})

test('a slot whose document does not say which layout it shows turns away from it all the same', () => {
  const { dispatch, getSlot, getLayout } = open(({ complicationTypes }) => {
    Object.assign(complicationTypes.shortText ?? {}, { currentLayout: '' })
  })
  dispatch(deleteComplicationSlotLayout({ ...layout, propValue: 'shortTextIconTitle' }))
  expect(getLayout('shortText')).toBe('shortText')
  expect(getSlot().child.map(part => part.name)).toEqual(['Slot bound', 'Text'])
})

test('the types change places within their list', () => {
  const { dispatch, getSlot, getState } = open()
  dispatch(changeComplicationSlotSupportedTypesOrder({ originalIndex: 0, targetIndex: 2 }))
  expect(getSlot().complicationTypeOrder).toEqual(['smallImage', 'icon', 'shortText', 'rangedValue'])
  const before = getState()
  dispatch(changeComplicationSlotSupportedTypesOrder({ originalIndex: 0, targetIndex: 5 }))
  dispatch(changeComplicationSlotSupportedTypesOrder({ originalIndex: -1, targetIndex: 1 }))
  expect(getState()).toBe(before)
})
