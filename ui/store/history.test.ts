import { expect, test } from 'vitest'
import { make } from '../model/testScene'
import {
  dispatchColorPickerUndoable,
  dispatchColorPickerUndoableEnd,
  dispatchColorPickerUndoableStart,
  dispatchUndoable,
  dispatchUndoableEnd,
  dispatchUndoableStart,
} from './dispatchUndoable'
import { canDoRedo, canDoUndo, clearHistory, redo, undo } from './history'
import { getFaceElement, openTestFace, type TestStore } from './testStore'
import { initWatchfaceSlice } from './watchface/document'
import { renameElement } from './watchface/layerStates'
import { setProperty } from './watchface/properties'
import { changeCurrentElementsDone } from './watchface/selection'

const open = () => openTestFace([make('a', undefined, [0, 0, 9, 9]), make('b')])
const rename = (name: string, id = 'a') => renameElement({ id, name })
const getNames = (store: TestStore) => ['a', 'b'].map(id => getFaceElement(store, id).name).join(' ')
const countSteps = (store: TestStore) => {
  const { past, future } = store.getState().watchface
  return [past.length, future.length]
}

test('the first edit after opening can be undone and redone', () => {
  const store = open()
  expect(canDoUndo(store.getState())).toBe(false)
  dispatchUndoable(store.dispatch, rename('x'))
  store.dispatch(undo())
  expect([getNames(store), ...countSteps(store)]).toEqual(['a b', 0, 1])
  store.dispatch(redo())
  expect([getNames(store), ...countSteps(store)]).toEqual(['x b', 1, 0])
  store.dispatch(clearHistory())
  store.dispatch(undo())
  expect(getNames(store)).toBe('x b')
})

test('all changes between the outermost start and end are one step', () => {
  const store = open()
  dispatchUndoableStart(store.dispatch)
  for (let at = 0; at < 100; at++) {
    dispatchUndoable(store.dispatch, rename(`a${at}`))
  }
  dispatchColorPickerUndoable(store.dispatch, rename('y', 'b'))
  dispatchUndoableEnd(store.dispatch)
  dispatchUndoableEnd(store.dispatch)
  expect([getNames(store), ...countSteps(store)]).toEqual(['a99 y', 1, 0])
  store.dispatch(undo())
  expect(getNames(store)).toBe('a b')
})

test('an empty bracket, a selection and a failed action add no step and keep what can be redone', () => {
  const store = open()
  dispatchUndoable(store.dispatch, rename('x'))
  store.dispatch(undo())
  dispatchUndoable(store.dispatch, rename('a'))
  const place = { id: 'a', category: 'placement', propName: 'position' } as const
  dispatchUndoable(store.dispatch, setProperty({ ...place, propValue: { x: 0, y: 0 } }))
  expect(() => dispatchUndoable(store.dispatch, rename('x', 'nobody'))).toThrow('NOT_FOUND_ELEMENT')
  store.dispatch(changeCurrentElementsDone({ elements: ['b'] }))
  expect(countSteps(store)).toEqual([0, 1])
  expect(store.getState().watchface.open).toBeUndefined()
  store.dispatch(redo())
  expect(getNames(store)).toBe('x b')
})

test('a change outside a bracket survives undo and redo', () => {
  const store = open()
  dispatchUndoable(store.dispatch, rename('x'))
  store.dispatch(rename('y', 'b'))
  store.dispatch(undo())
  expect(getNames(store)).toBe('a b')
  store.dispatch(redo())
  expect(getNames(store)).toBe('x y')
})

test('an undo ends what is open, and only the colour dialog goes on', () => {
  const store = open()
  dispatchUndoableStart(store.dispatch)
  dispatchColorPickerUndoableStart(store.dispatch)
  store.dispatch(rename('x'))
  expect(canDoUndo(store.getState())).toBe(true)
  store.dispatch(undo())
  expect(getNames(store)).toBe('a b')
  dispatchUndoableEnd(store.dispatch)
  store.dispatch(rename('y'))
  expect([canDoRedo(store.getState()), ...countSteps(store)]).toEqual([false, 0, 1])
  dispatchColorPickerUndoableEnd(store.dispatch)
  expect([getNames(store), ...countSteps(store)]).toEqual(['y b', 1, 0])
})

test('another document starts without open brackets', () => {
  const store = open()
  dispatchUndoableStart(store.dispatch)
  store.dispatch(rename('x'))
  store.dispatch(initWatchfaceSlice())
  dispatchUndoableEnd(store.dispatch)
  expect(countSteps(store)).toEqual([0, 0])
})
