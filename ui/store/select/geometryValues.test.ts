import { expect, test } from 'vitest'
import { ArcElement, TextElement } from '../../model/templates/elementTemplates'
import { LinearProgressBarElement } from '../../model/templates/progressBarTemplates'
import { change, make } from '../../model/testScene'
import { openTestFace } from '../testStore'
import { setProperty } from '../watchface/properties'
import { isLinked } from './geometryValues'

test('what is drawn along an ellipse is linked by the sides of the ellipse, all else by those of its box', () => {
  const elements = [
    make('image'),
    make('text', TextElement),
    make('bar', LinearProgressBarElement),
    make('arc', ArcElement),
  ]
  const store = openTestFace(elements, ['image', 'text', 'bar', 'arc'])
  const set = (...edits: ReturnType<typeof change>[]) => {
    for (const edit of edits) {
      store.dispatch(setProperty(edit))
    }
    return isLinked(store.getState())
  }
  expect(
    set(
      change('text', 'dimension', 'link', false),
      change('text', 'curvedText', 'link', true),
      change('bar', 'range', 'circularLink', true),
      change('arc', 'arc', 'link', false),
    ),
  ).toBe(false)
  expect(set(change('text', 'curvedText', 'enabled', true))).toBe(true)
  expect(set(change('text', 'curvedText', 'link', false))).toBe(false)
  expect(set(change('bar', 'progressBarType', 'barType', 'circular'))).toBe(true)
  expect(set(change('bar', 'range', 'circularLink', false), change('arc', 'arc', 'link', true))).toBe(true)
})
