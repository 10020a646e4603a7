import { expect, test } from 'vitest'
import { make } from '../../model/testScene'
import {
  addConditionalLineItem,
  copyConditionalLineItem,
  deleteConditionalLineItem,
  loopConditionalLineItem,
  pasteConditionalLineItem,
  setActivatedConditionalLine,
  setSelectedConditionalLineFrames,
  unloopConditionalLineItem,
  updateSelectedConditionalLineItem,
} from '../../store/conditionalLine'
import { dispatchUndoable } from '../../store/dispatchUndoable'
import { redo, undo } from '../../store/history'
import { getSelectedConditionalLineFrames, getSelectedConditionalLineItem } from '../../store/select/conditionalLine'
import { getShownBarId, getShownFrames } from '../../store/select/timeline'
import { getFace, getFaceElement, openTestFace } from '../../store/testStore'
import { deleteSelected } from '../../store/watchface/layerTree'
import { changeCurrentElements, clearCurrentElements } from '../../store/watchface/selection'
import { createAppStore } from '../appStore'

const openFace = () => openTestFace([make('x')], ['x'], createAppStore())
const selectItem = (barId: string, id = 'x') =>
  updateSelectedConditionalLineItem({ conditionIndex: 'Battery', item: { id, barId } })
const battery = { conditionIndex: 'Battery', item: { id: 'x', barId: '7', start: 0, end: 100 } } as const

test('another condition begins with an empty line, and each edit of it is one step', () => {
  const store = openFace()
  const getLine = () => getFaceElement(store, 'x').conditionalLine
  dispatchUndoable(store.dispatch, setActivatedConditionalLine({ id: 'x', activatedCondition: 'Battery' }))
  expect(getLine()).toMatchObject({ id: 'x', activatedCondition: 'Battery', timeItems: [] })
  dispatchUndoable(store.dispatch, addConditionalLineItem(battery))

  const cell = { conditionType: 'Battery', id: 'x', index: 40, startValue: 40, interval: 1, opt: 'none' } as const
  store.dispatch(setSelectedConditionalLineFrames(cell))
  dispatchUndoable(store.dispatch, loopConditionalLineItem())
  expect(getLine()).toMatchObject({ isLoop: true, loopStartValue: 40, batteryLoop: [{ start: 40, end: 40 }] })
  dispatchUndoable(store.dispatch, unloopConditionalLineItem())
  expect(getLine()).toMatchObject({ isLoop: false, loopStartValue: 40, batteryLoop: [] })

  store.dispatch(selectItem(getLine().batteryItems[1]?.barId ?? ''))
  dispatchUndoable(store.dispatch, deleteConditionalLineItem())
  expect(getLine().batteryItems).toMatchObject([{ start: 0, end: 39 }])
  expect(getSelectedConditionalLineItem(store.getState())).toMatchObject({ pickerId: 'x', barId: '' })

  expect(store.getState().watchface.past).toHaveLength(5)
  store.dispatch(undo())
  store.dispatch(undo())
  expect(getLine().isLoop).toBe(true)
})

test('copied cells go where the line is free, and nowhere else', () => {
  const store = openFace()
  const getBars = () => getFaceElement(store, 'x').conditionalLine.batteryItems
  const cell = { conditionType: 'Battery', id: 'x', interval: 1, opt: 'none' } as const
  const selectCell = (index: number) =>
    store.dispatch(setSelectedConditionalLineFrames({ ...cell, index, startValue: index }))
  store.dispatch(setActivatedConditionalLine({ id: 'x', activatedCondition: 'Battery' }))
  store.dispatch(addConditionalLineItem({ ...battery, item: { ...battery.item, end: 10 } }))
  selectCell(10)
  store.dispatch(copyConditionalLineItem({ conditionIndex: 'Battery', originItems: getBars(), interval: 1 }))
  for (const index of [50, 7]) {
    selectCell(index)
    store.dispatch(pasteConditionalLineItem())
    expect(getBars().map(({ start, end }) => [start, end])).toEqual([
      [0, 10],
      [50, 50],
    ])
  }
})

test('a bar where the line repeats itself is no longer selected', () => {
  const store = openFace()
  const [bar] = getFaceElement(store, 'x').conditionalLine.timeItems
  const item = { id: 'x', barId: bar?.barId ?? '' }
  store.dispatch(updateSelectedConditionalLineItem({ conditionIndex: 'Time', item }))
  const cell = { conditionType: 'Time', id: 'x', index: 0, startValue: 0, interval: 3600, opt: 'none' } as const
  store.dispatch(setSelectedConditionalLineFrames(cell))
  expect(getShownBarId(store.getState())).toBe(item.barId)
  dispatchUndoable(store.dispatch, loopConditionalLineItem())
  expect(getShownBarId(store.getState())).toBe('')
})

test('cells of a layer that a redo has taken away are no longer selected', () => {
  const store = openFace()
  dispatchUndoable(store.dispatch, deleteSelected())
  store.dispatch(undo())
  const cell = { conditionType: 'Time', id: 'x', index: 0, startValue: 0, interval: 3600, opt: 'none' } as const
  store.dispatch(setSelectedConditionalLineFrames(cell))
  expect(getShownFrames(store.getState())).toHaveLength(1)
  store.dispatch(redo())
  expect(getShownFrames(store.getState())).toEqual([])
})

test('without a selected bar or cell, or when their element is gone, nothing changes', () => {
  const store = openFace()
  const before = getFace(store)
  for (const selected of [selectItem(''), selectItem('7', 'gone')]) {
    store.dispatch(selected)
    for (const action of [
      deleteConditionalLineItem(),
      loopConditionalLineItem(),
      unloopConditionalLineItem(),
      pasteConditionalLineItem(),
      addConditionalLineItem({ ...battery, item: { ...battery.item, id: 'gone' } }),
    ]) {
      dispatchUndoable(store.dispatch, action)
    }
  }
  expect(getFace(store)).toBe(before)
})

test('the timeline lets go with the selection of elements', () => {
  const store = openFace()
  const cell = { conditionType: 'Time', id: 'x', index: 0, startValue: 0, interval: 60, opt: 'none' } as const
  store.dispatch(setSelectedConditionalLineFrames(cell))
  store.dispatch(selectItem('7'))
  store.dispatch(changeCurrentElements({ elements: ['x'] }))
  expect(getSelectedConditionalLineItem(store.getState()).barId).toBe('')
  expect(getSelectedConditionalLineFrames(store.getState())).toHaveLength(1)
  store.dispatch(clearCurrentElements())
  expect(getSelectedConditionalLineFrames(store.getState())).toEqual([])
})
