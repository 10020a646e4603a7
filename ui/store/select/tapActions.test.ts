/*
 * Checks what a tap does in a preview and which actions the selection is offered. Most cases put a
 * small scene into a test store and read the result through the selectors; the cases about
 * resources ask the model directly. The image with two further styles and two action pictures
 * serves both kinds, so a change to it shifts the expected values in several tests.
 */
import { expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import { ChangeImageAction, OpenAppAction } from '../../model/elements/tapActions'
import { setStyleRes } from '../../model/styles/elementStyles'
import { getResourceRef } from '../../model/styles/shownResource'
import { TextElement } from '../../model/templates/elementTemplates'
import { make } from '../../model/testScene'
import { getFaceElement, openTestFace } from '../testStore'
import { setResourceReferenceInfo } from '../watchface/media'
import { getActionData, getActionOptions } from './tapActions'

/** An image with the further styles "1" and "2", of which "2" is in use, and a tap that brings "x" and then "y". */
function makeImage(): Element {
  const image = make('image')
  for (const path of ['1', '2']) {
    // The image's own picture stays at index 0, so these two styles get the indexes 1 and 2.
    setStyleRes(image, { name: path, path })
  }
  // The categories are changed in place, before the image goes into a store.
  const { action, image: picture, style } = image.categories
  Object.assign(picture?.properties ?? {}, { image: { value: 'own' }, referenceInfo: { type: 'style', value: 2 } })
  Object.assign(style?.properties.images ?? {}, { savedStyleIndex: 2 })
  const value = [{ path: 'x' }, { path: 'y' }]
  Object.assign(action?.properties ?? {}, { action: { value: { ...ChangeImageAction, value } } })
  return image
}

test('taps step through the pictures of the action and back to the style in use', () => {
  const store = openTestFace([makeImage()])
  // Does one tap as a preview would: reads the effect, dispatches the edit, then returns the
  // resource that the element shows afterwards.
  const tap = () => {
    const data = getActionData(store.getState(), 'image')
    // This check also narrows the type, since the second entry is an edit only for changes of
    // media and a name for apps.
    if (data?.[0] === 'changeImage') {
      store.dispatch(data[1])
    }
    return getResourceRef(getFaceElement(store, 'image'))
  }
  // The reference starts at style 2. The first tap gives action 0, "x", the next action 1, "y".
  // Then 1 + 1 equals the count of 2, so the third returns to the saved style "2", and the fourth
  // starts again at "x".
  expect([tap(), tap(), tap(), tap()]).toEqual(['x', 'y', '2', 'x'])
  // The action had more pictures when this one was chosen.
  store.dispatch(setResourceReferenceInfo({ id: 'image', type: 'action', value: 7 }))
  // Place 7 is beyond the two pictures, so the style in use shows. The tap computes 8, which is
  // more than 2, and so starts again at place 0.
  expect([getResourceRef(getFaceElement(store, 'image')), tap()]).toEqual(['2', 'x'])
})

// Without an index the saved style 2 answers. Index 3 is past the last style and gives nothing,
// not a fallback to the picture in use.
test.each([
  ['no style, but what is in use', undefined, '2'],
  ['its own', 0, 'own'],
  ['another style', 1, '1'],
  ['a style that it lacks', 3, undefined],
])('an image that is asked for %s', (_name, styleIndex, expected) =>
  expect(getResourceRef(makeImage(), styleIndex)).toBe(expected),
)

test('a text shows its own font in every style', () => {
  expect(getResourceRef(make('text', TextElement), 2)).toBe('SYNC_TO_DEVICE')
})

// A system app is reported by its label, a custom one by its id. Where no name is found there is
// no effect at all, so the lookup below gives undefined.
test.each([
  [{ type: 'system', appId: 'HEALTH_HEART_RATE' }, 'Heart rate'],
  [{ type: 'system', appId: 'GAMES' }, undefined],
  [{ type: 'custom', customAppId: 'com.example.radio' }, 'com.example.radio'],
  [{ type: 'custom', customAppId: '' }, undefined],
])('a tap that opens %o', (app, expected) => {
  const image = make('image')
  const value = { ...OpenAppAction, value: app }
  Object.assign(image.categories.action?.properties ?? {}, { action: { value } })
  expect(getActionData(openTestFace([image]).getState(), 'image')?.[1]).toBe(expected)
})

// Only the selection counts: the text on the same face doesn't take away the change of image. With
// the text alone selected, both changes of media drop out and two actions remain.
test('media can be changed where all selected elements show that kind', () => {
  const store = openTestFace([make('image'), make('other'), make('text', TextElement)], ['image', 'other'])
  const getOptions = (): string[] => getActionOptions(store.getState()).map(({ value }) => value)
  expect(getOptions()).toEqual(['none', 'openApp', 'changeImage'])
  expect(getActionOptions(openTestFace([make('text', TextElement)], ['text']).getState())).toHaveLength(2)
})
