import { expect, test } from 'vitest'
import {
  clearSelectedConditionalLineItem,
  copyConditionalLineItem,
  setSelectedConditionalLineFrames,
  updateSelectedConditionalLineItem,
} from './conditionalLine'
import { makeStore } from './testStore'

test('the timeline knows the selected bar by its element, and copies the bars below the selected cells', () => {
  const { dispatch, getState } = makeStore()
  const getBar = () => getState().conditionalLine.selectedConditionalLineItem
  dispatch(updateSelectedConditionalLineItem({ conditionIndex: 'Battery', item: { id: 'image', barId: 'bar' } }))
  expect(getBar()).toEqual({ conditionIndex: 'Battery', pickerId: 'image', barId: 'bar' })
  dispatch(clearSelectedConditionalLineItem())
  expect(getBar()).toEqual({ conditionIndex: 'Battery', pickerId: '', barId: '' })

  const cell = { conditionType: 'Battery', id: 'image', index: 3, startValue: 3, interval: 1, opt: 'none' } as const
  dispatch(setSelectedConditionalLineFrames(cell))
  const getCopy = (start: number) => {
    const originItems = [{ id: 'image', barId: 'bar', start, end: 9 }]
    dispatch(copyConditionalLineItem({ conditionIndex: 'Battery', originItems, interval: 1 }))
    return getState().conditionalLine.copiedConditionalLineFrameBlock.copiedFrames
  }
  expect([getCopy(2).length, getCopy(4).length]).toEqual([1, 0])
})
