/*
 * Checks which property sections a selection gets, and in what order. Each test opens a store with
 * made elements, selects some of them and reads getShownSections from the state. The table
 * compares the titles that a user reads, while the two tests after it compare the bare keys.
 */
import { expect, test } from 'vitest'
import type { Element } from '../../share/types/element'
import {
  createComplicationSlotElement,
  createComplicationSlotGroupElement,
} from '../model/complications/complicationSlots'
import { createDrawElement, createNewAnalogHandsElement } from '../model/creation/elementMakers'
import { createNewTextElement } from '../model/creation/textMakers'
import { IcuDateElement, TextElement, TextElementWithoutAction } from '../model/templates/elementTemplates'
import { DefaultBitmapFont, DefaultFont } from '../model/templates/properties'
import { make } from '../model/testScene'
import { loadSettings } from '../store/setting'
import { openTestFace } from '../store/testStore'
import { makeMask } from '../store/watchface/grouping'
import { changeCurrentElementsDone } from '../store/watchface/selection'
import { getSectionTitle, getShownSections } from './shownSections'

const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
/**
 * The two types differ in ROTATION_TITLES: the free hand has a title there and the minute hand has
 * none, so only the first can show a rotation section.
 */
const hand = (type: 'analogHandCustom' | 'analogHandMin') =>
  createNewAnalogHandsElement({ type, path: '', fileName: '', size: { w: 9, h: 9 }, isAod: false, layerNaming: 'File' })
const text = () => createNewTextElement(TextElement, fonts)
const slot = (shape: 'circle' | 'line') => createComplicationSlotElement(shape, fonts)
/**
 * The slot is taken out of a group, as its first child. The cast hides the undefined that an empty
 * group would give.
 */
const edgeSlot = () => createComplicationSlotGroupElement('edgeDuo', fonts).child?.[0] as Element
const shape = () => createDrawElement('RoundRect')

const GEOMETRY = 'Placement, Dimension, Rotate'
// A row holds the name, a function that makes the elements when the case runs, and the titles
// joined by a comma and a space. With nothing selected the list falls back to the canvas. Two
// slots of the same kind still lose their slot sections, because those are dropped as soon as a
// second element is selected.
test.each<[string, () => Element[], string]>([
  ['nothing', () => [], 'Watch Face Canvas'],
  ['a text', () => [text()], `${GEOMETRY}, Color, Gyro, Action, Text Field, Font Setting, Curved Text`],
  ['an image', () => [make('x')], `${GEOMETRY}, Image Appearance, Color, Gyro, Action`],
  ['an image and a text', () => [make('x'), text()], `${GEOMETRY}, Color, Gyro, Action`],
  ['two shapes', () => [shape(), shape()], 'Placement, Dimension, Corner, Rotate, Outline, Fill, Gyro, Action'],
  ['a shape and a text', () => [shape(), text()], `${GEOMETRY}, Color, Gyro, Action`],
  ['a free hand', () => [hand('analogHandCustom')], `${GEOMETRY}, Image Appearance, Color, Gyro, Radial indicator`],
  ['a minute hand', () => [hand('analogHandMin')], `${GEOMETRY}, Image Appearance, Color`],
  [
    'a date',
    () => [make('x', IcuDateElement)],
    `${GEOMETRY}, Color, Gyro, Action, Date and Time, Font Setting, Curved Text`,
  ],
  [
    'a text of a slot',
    () => [make('x', TextElementWithoutAction, undefined, { complicationField: 'shortText' })],
    `${GEOMETRY}, Color, Gyro, Test Text, Font Setting, Curved Text`,
  ],
  ['a slot', () => [slot('line')], `${GEOMETRY}, Color, Complication Settings, Text, Title, Icon`],
  ['two slots', () => [slot('line'), slot('line')], `${GEOMETRY}, Color`],
  [
    'an edge slot',
    () => [edgeSlot()],
    `${GEOMETRY}, Color, Complication Settings, Text, Title, Range Settings, Icon, Small Image`,
  ],
])('the sections of %s', (_name, makeElements, titles) => {
  const elements = makeElements()
  // All the elements made are selected, in the order in which they were made.
  const state = openTestFace(
    elements,
    elements.map(({ id }) => id),
  ).getState()
  // Splitting the titles compares a whole list, so an extra section or a changed order fails as
  // well. No title may contain the separator itself.
  expect(getShownSections(state).map(key => getSectionTitle(state, key))).toEqual(titles.split(', '))
})

test('the shape of a mask has neither colour nor action, and so has what is selected with it', () => {
  const store = openTestFace([make('shape'), make('x'), make('y')], ['shape', 'x'])
  store.dispatch(makeMask())
  // The plain element `y` was not part of the selection that became the mask. It still loses its
  // image, color, action and stroke, since one flag for the clipper applies to all selected
  // elements.
  store.dispatch(changeCurrentElementsDone({ elements: ['y', 'shape'] }))
  expect(getShownSections(store.getState())).toEqual(['placement', 'dimension', 'rotate', 'gyro'])
})

test('on a phone only pictures react to a tap', () => {
  const store = openTestFace([make('x'), text()], ['x'])
  // The profile changes while only the picture is selected, so the first check covers a picture
  // alone.
  store.dispatch(loadSettings({ profileType: 'mobile' }))
  expect(getShownSections(store.getState())).toContain('action')
  // The text gets its id when it is made, so the ids are read back from the first scene.
  const all = store.getState().watchface.present.scenes[0]?.child.map(({ id }) => id) ?? []
  // One text in the selection is enough to take the action away from the picture, too.
  store.dispatch(changeCurrentElementsDone({ elements: all }))
  expect(getShownSections(store.getState())).not.toContain('action')
})
