import { expect, test } from 'vitest'
import type { Element } from '../../../share/types/element'
import { make, makeGroup } from '../../model/testScene'
import { setLayerSearchText } from '../editor/editor'
import { openTestFace } from '../testStore'
import { setTransformProperty } from '../watchface/geometry'
import { updateCollapseChild } from '../watchface/layerStates'
import { changeCurrentElementsDone } from '../watchface/selection'
import { getContainersToOpen, getLayerRows } from './layerRows'

const open = () => {
  const makeOpen = (id: string, children: Element[], further?: Partial<Element>) =>
    makeGroup(id, [0, 0, 50, 50], children, { collapse: false, ...further })
  const clipped = [make('clipped'), makeOpen('in mask', [make('deep')])]
  const mask = makeOpen('mask', [make('shape'), ...clipped], { type: 'mask', clipper: 'shape' })
  return openTestFace([make('a.b'), makeOpen('group', [make('A'), mask]), make('top')])
}

test('the rows from the top, with what stands further right, and without what is closed', () => {
  const store = open()
  const list = () => getLayerRows(store.getState()).map(({ id, depth }) => `${depth} ${id}`)
  const all = ['0 top', '0 group', '1 mask', '2 in mask', '7 deep', '2 clipped', '2 shape', '1 A', '0 a.b']
  expect(list()).toEqual(all)
  store.dispatch(updateCollapseChild('in mask'))
  expect(list()).toEqual(all.toSpliced(4, 1))
  store.dispatch(updateCollapseChild('group'))
  expect(list()).toEqual(['0 top', '0 group', '0 a.b'])
  store.dispatch(changeCurrentElementsDone({ elements: ['deep'] }))
  expect(getContainersToOpen(store.getState())).toEqual(['in mask', 'group'])

  store.dispatch(setLayerSearchText({ info: 'a' }))
  expect(list()).toEqual(['0 mask', '0 in mask', '0 shape', '0 A', '0 a.b'])
  store.dispatch(setLayerSearchText({ info: 'a.b' }))
  expect(list()).toEqual(['0 a.b'])
})

test('a drag lists no rows anew', () => {
  const store = open()
  const rows = getLayerRows(store.getState())
  store.dispatch(setTransformProperty({ id: 'deep', rect: { x: 1, y: 2, width: 3, height: 4 } }))
  expect(getLayerRows(store.getState())).toBe(rows)
  expect(rows.find(({ id }) => id === 'clipped')).toMatchObject({ level: 2, position: 2, siblings: 3 })
})
