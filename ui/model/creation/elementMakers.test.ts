import { afterEach, beforeEach, expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import { TOTAL_SECONDS } from '../../data/time/timeOfDay'
import { refineResourceID } from '../identifiers'
import { addChildElement, newGroup, newScene } from '../scene/sceneTree'
import { ImageElement, TextElement } from '../templates/elementTemplates'
import { clearElementIndex, createNewElement, getNextElementIndex, loadElementIndex } from '../templates/newElement'
import { DefaultBitmapFont, DefaultFont } from '../templates/properties'
import { provideModelServices } from '../testScene'
import {
  createDrawElement,
  createNewAnalogHandsElement,
  createNewAnimationElement,
  createNewImageElement,
  type ImageFile,
} from './elementMakers'
import { createNewDigitalClockElement, createNewTextElement } from './textMakers'

const fonts = { ttf: DefaultFont, bitmap: DefaultBitmapFont }
const file: ImageFile = {
  path: 'a',
  fileName: 'photo.final.png',
  size: { w: 8, h: 9 },
  isAod: false,
  layerNaming: 'Number',
}

let restore: () => void
beforeEach(() => {
  let count = 0
  restore = provideModelServices({ nameCounters: {}, getUId: () => `id ${++count}` })
})
afterEach(() => restore())

test('names are numbered by kind and go on after those of a loaded scene', () => {
  const makeImage = () => createNewImageElement(file)
  const sequence = createNewAnimationElement([{ name: 'one', path: '' }], false, undefined, 'Number')
  expect([sequence, makeImage()].map(({ name }) => name)).toEqual(['Image Sequence 1', 'Image 2'])
  const scene = newScene()
  for (const image of [makeImage(), makeImage(), makeImage()]) {
    addChildElement(scene, image)
  }
  newGroup(scene.child.slice(1), scene)
  clearElementIndex()
  loadElementIndex(scene)
  expect([makeImage().name, getNextElementIndex('group'), getNextElementIndex('mask')]).toEqual(['Image 4', 2, 1])
  expect(createNewImageElement({ ...file, layerNaming: 'File' }).name).toBe('photo.final')
  expect(createDrawElement('Ellipse').name).toBe('Ellipse')
  expect([0, '', undefined].map(suffix => createNewElement(ImageElement, false, suffix).name)).toEqual([
    'Image 0',
    '',
    'Image',
  ])
})

test('a new element is visible all day and shares nothing with its template', () => {
  const image = createNewElement(ImageElement)
  expect(image.conditionalLine.id).toBe(image.id)
  expect(image.conditionalLine.timeItems).toMatchObject([{ id: image.id, start: 0, end: TOTAL_SECONDS }])
  expect(ImageElement.conditionalLine.timeItems).toEqual([])
})

test('an element that is made in the always-on mode is hidden in the normal one, except for the hands of a clock', () => {
  const getModes = ({ visible, visibleOnAOD }: Element) => [visible, visibleOnAOD]
  const makeHand = (type: 'analogHandSec' | 'analogHandHour' | 'analogHandCustom') =>
    createNewAnalogHandsElement({ ...file, isAod: true, type })
  const made = [
    createNewTextElement(TextElement, fonts, true),
    makeHand('analogHandCustom'),
    makeHand('analogHandHour'),
    makeHand('analogHandSec'),
  ]
  expect(made.map(getModes)).toEqual([
    [false, true],
    [false, true],
    [true, true],
    [true, false],
  ])
})

test('a hand turns with the source of its type', () => {
  const hand = createNewAnalogHandsElement({ ...file, type: 'analogHandHour' })
  const { syncWith, roundCount, endValue } = hand.categories.rotation?.properties ?? {}
  expect([syncWith?.value, roundCount?.value, endValue?.value]).toEqual(['HOUR_0_23', 2, 24])
})

test('several digits make a group that carries their settings', () => {
  const group = createNewDigitalClockElement(['mm_1', 'mm_10'], fonts, true)
  expect([group.name, group.visible]).toEqual(['Variable_MM', false])
  for (const digit of group.child ?? []) {
    expect([digit.visible, digit.categories.digitalClockType?.visibility]).toEqual([true, false])
  }
  expect(createNewDigitalClockElement(['hm'], fonts).name).toBe('HH:MM')
  expect(createNewDigitalClockElement(['custom'], fonts).name).toBe('Time 1')
})

test('names of resource files keep to the characters and the length that a build accepts', () => {
  restore()
  const id = '[0-9a-f]{8}_[0-9a-f]{4}_4[0-9a-f]{3}_[89ab][0-9a-f]{3}_[0-9a-f]{12}'
  expect(refineResourceID('My-Photo (1).PNG')).toMatch(new RegExp(`^olz_my_photo1_${id}\\.png$`))
  expect(refineResourceID('no extension')).toMatch(new RegExp(`^olz_noextension_${id}$`))
  expect(refineResourceID(`${'a'.repeat(96)}.png`)).toHaveLength(120)
  expect(refineResourceID(`${'ä'.repeat(300)}.png`)).toMatch(new RegExp(`^olz__${id}\\.png$`))
})
