import { expect, test } from 'vitest'
import { createAppStore } from '../flow/appStore'
import { make } from '../model/testScene'
import { loopConditionalLineItem, setSelectedConditionalLineFrames } from '../store/conditionalLine'
import { getCopiedConditionalLineFrameBlock } from '../store/select/conditionalLine'
import { openTestFace } from '../store/testStore'
import { rangeKeyCommands } from './timelineCommands'

test('the key copies what the line shows, and not the ranges under a loop', () => {
  const store = openTestFace([make('a')], ['a'], createAppStore())
  const pickCell = (index: number) => {
    const cell = { conditionType: 'Time', id: 'a', index, startValue: index * 3600, interval: 3600 } as const
    store.dispatch(setSelectedConditionalLineFrames({ ...cell, opt: 'none' }))
  }
  const [copy] = rangeKeyCommands
  pickCell(5)
  store.dispatch(loopConditionalLineItem())
  const copied = [4, 9].map(index => {
    pickCell(index)
    copy?.run(store)
    return getCopiedConditionalLineFrameBlock(store.getState()).copiedFrames.length
  })
  expect(copied).toEqual([1, 0])
})
