import { expect, test } from 'vitest'
import { make } from '../../model/testScene'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { setNotice } from '../../store/editor/editor'
import { clearHistory, undo } from '../../store/history'
import { getNotice } from '../../store/select/editor'
import { setHealthStepGoal } from '../../store/setting'
import { openTestFace } from '../../store/testStore'
import { setBackgroundRgbColor } from '../../store/watchface/colors'
import { hideSelected, lockSelected, setIsAodEnabled } from '../../store/watchface/layerStates'
import { deleteSelected } from '../../store/watchface/layerTree'
import { addShape } from '../../store/watchface/newLayers'
import { changeCurrentElements } from '../../store/watchface/selection'
import { createAppStore } from '../appStore'

const SHARED = 'Also changes the normal face'

test.each([
  ['a layer of both views', deleteSelected(), ['x'], SHARED],
  ['a layer of the always-on view alone', deleteSelected(), ['y'], ''],
  ['visibility, which has two values', hideSelected(), ['x'], ''],
  ['the lock', lockSelected(), ['x'], ''],
  ['a new layer, which only this view gets', addShape({ shape: 'Ellipse' }), [], ''],
  [
    'the canvas, which has two colours',
    setBackgroundRgbColor({ isAodMode: true, color: { r: 9, g: 9, b: 9, a: 255 } }),
    [],
    '',
  ],
])('under always-on an edit tells what else it changes: %s', (_name, action, selected, notice) => {
  const store = openTestFace(
    [make('x'), make('y', undefined, undefined, { visible: false })],
    selected,
    createAppStore(),
  )
  store.dispatch(clearHistory())
  store.dispatch(setIsAodEnabled({ value: true }))
  store.dispatch(setNotice('Saved'))
  dispatchUndoable(store.dispatch, changeCurrentElements({ elements: selected }))
  expect(getNotice(store.getState())).toBe('Saved')
  dispatchUndoable(store.dispatch, action)
  expect(getNotice(store.getState())).toBe(notice)
  store.dispatch(setNotice('Saved'))
  store.dispatch(undo())
  expect(getNotice(store.getState())).toBe(notice)
  // The project is more than the face.
  store.dispatch(setNotice('Saved'))
  store.dispatch(setHealthStepGoal(5000))
  expect(getNotice(store.getState())).toBe('')
})
