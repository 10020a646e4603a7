import { expect, test } from 'vitest'
import { make } from '../model/testScene'
import { getElementRecords } from './elementRecords'
import { openTestFace } from './testStore'
import { deleteSelectedDone } from './watchface/layerTree'
import { addNewElement } from './watchface/newLayers'

test('a deleted element is kept for its views alone', () => {
  const store = openTestFace([make('shown'), make('hidden')], ['shown', 'hidden'])
  const records = getElementRecords(store)
  records.subscribe('shown', () => {})
  store.dispatch(deleteSelectedDone())
  store.dispatch(addNewElement({ element: make('new') }))
  expect(records.get('new').id).toBe('new')
  expect(records.get('shown').id).toBe('shown')
  expect(() => records.get('hidden')).toThrow()
})
