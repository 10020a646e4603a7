import { expect, test } from 'vitest'
import type { ConditionIndex } from '../../share/types/conditionalLine'
import { changeConditionalLineIndex } from '../store/editor/editor'
import { setConditionalLineViewVisibility, toggleLayerViewVisibility } from '../store/persistence'
import { getConditionalLineIndex } from '../store/select/editor'
import { getConditionalLineViewVisibility, getLayerViewVisibility } from '../store/select/panels'
import { makeStore } from '../store/testStore'
import { pressTimelineTab } from './timelineTabs'

test.each<[layers: boolean, timeline: boolean, index: ConditionIndex, pressed: ConditionIndex, isOpen: boolean]>([
  [true, false, 'Time', 'Time', true],
  [true, true, 'Time', 'Time', false],
  [false, false, 'Time', 'Time', true],
  // The timeline is open, but not on the screen, since it lies beside the layers.
  [false, true, 'Time', 'Time', true],
  [true, true, 'Battery', 'Time', true],
  [true, false, 'Time', 'Battery', true],
])('layers %s, timeline %s with %s: the tab of %s leaves it open: %s', (layers, timeline, index, pressed, isOpen) => {
  const store = makeStore()
  store.dispatch(setConditionalLineViewVisibility(timeline))
  store.dispatch(changeConditionalLineIndex({ index }))
  if (!layers) {
    store.dispatch(toggleLayerViewVisibility())
  }
  pressTimelineTab(store, pressed)
  const state = store.getState()
  expect(getLayerViewVisibility(state)).toBe(true)
  expect(getConditionalLineViewVisibility(state)).toBe(isOpen)
  expect(getConditionalLineIndex(state)).toBe(pressed)
})
