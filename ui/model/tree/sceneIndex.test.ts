/*
 * Tests finding elements by id: in a draft whose tree is being rearranged, for ids that are
 * absent, and for an id used twice. The helpers build a small frozen scene with one group of a, b
 * and c.
 */
import { createNextState } from '@reduxjs/toolkit'
import { expect, test } from 'vitest'
import { newScene } from '../scene/sceneTree'
import { GroupElement, ImageElement } from '../templates/elementTemplates'
import { make, makeGroup, makeTestScene } from '../testScene'
import { getElement, getParent, getParents, removeChild } from './sceneLookup'

const makeScene = () => makeTestScene([makeGroup('group', [0, 0, 50, 50], [make('a'), make('b'), make('c')])])

test('elements are found in a working copy whose places have shifted', () => {
  const scene = makeScene()
  // Looking c up before the edit matters: a place remembered from this call, third in the group,
  // is wrong once a is removed.
  expect(getElement(scene, 'c').id).toBe('c')
  const changed = createNextState(scene, draft => {
    removeChild(getParent(draft, 'a'), 'a')
    getElement(draft, 'c').name = 'after a removal'
    draft.child.unshift(make('new', ImageElement))
    // With a gone, b is first in its group, so the splice takes b and puts it at the front of the
    // scene. The group is left with c alone.
    draft.child.unshift(...getParent(draft, 'b').child.splice(0, 1))
    getElement(draft, 'b').name = 'after a move'
    getElement(draft, 'new').name = 'after an insertion'
    expect(() => getElement(draft, 'a')).toThrow('NOT_FOUND_ELEMENT')
  })
  const names = ['c', 'b', 'new'].map(id => getElement(changed, id).name)
  expect(names).toEqual(['after a removal', 'after a move', 'after an insertion'])
  // The edits went to the draft, so the scene it came from must still give the old name.
  expect(getElement(scene, 'c').name).toBe('c')
})

test('an id that is not in the tree is an error that names it', () => {
  const scene = makeScene()
  // The root has no parents, which is an empty list here but an error for getParent below.
  expect(getParents(scene, scene.id)).toEqual([])
  for (const find of [() => getParent(scene, scene.id), () => getElement(scene, 'nobody')]) {
    expect(find).toThrow('NOT_FOUND_ELEMENT')
  }
  expect(catchError(() => getElement(scene, 'nobody'))).toMatchObject({ cause: 'not found element for nobody' })
})

test('of two elements with one id the first is found', () => {
  const twins = [
    make('twin', GroupElement, undefined, { name: 'first' }),
    make('twin', ImageElement, undefined, { name: 'second' }),
  ]
  expect(getElement({ ...newScene(), child: twins }, 'twin').name).toBe('first')
})

/**
 * Returns the error itself, so that its `cause` can be checked, which toThrow with a message
 * doesn't do. If nothing is thrown, the undefined result fails the match.
 */
function catchError(run: () => void): unknown {
  try {
    run()
  } catch (error) {
    return error
  }
  return undefined
}
