/*
 * Checks `drawRange` against a real store: where it refuses to add a range near a loop, and what
 * it adds once a change of condition is confirmed.
 */
import { expect, test } from 'vitest'
import { createAppStore } from '../../flow/appStore'
import { make } from '../../model/testScene'
import { changeConditionalLineIndex } from '../../store/editor/editor'
import { getDialogInfo } from '../../store/select/editor'
import { findElementById } from '../../store/select/face'
import { getTimelineScale } from '../../store/select/timeline'
import { openTestFace } from '../../store/testStore'
import { drawRange } from './drawRange'

test('a range is drawn before a loop, and none behind its start', () => {
  const store = openTestFace([make('a')], ['a'], createAppStore())
  // The interval is needed first, because the loop is placed in whole cells: it starts at cell 4
  // and lasts one cell.
  const { interval } = getTimelineScale(store.getState())
  const { conditionalLine } = make('a')
  const loop = { isLoop: true, loopStartValue: 4 * interval, duration: interval, timeItems: [] }
  openTestFace([make('a', undefined, undefined, { conditionalLine: { ...conditionalLine, ...loop } })], ['a'], store)
  // Each call returns all starts so far, counted in cells. Cell 4 is the loop's start and cell 6
  // lies behind it, so both add nothing; cell 2 is free.
  const draw = (cell: number) => {
    drawRange(store, 'a', cell)
    return findElementById(store.getState(), 'a')?.conditionalLine.timeItems.map(({ start }) => start / interval)
  }
  expect([draw(4), draw(6), draw(2)]).toEqual([[], [], [2]])
})

test('an event that takes the place of another condition is the one that was pressed', () => {
  const store = openTestFace([make('a')], ['a'], createAppStore())
  store.dispatch(changeConditionalLineIndex({ index: 'Event' }))
  drawRange(store, 'a', 1)
  // Answering the dialog with `true` stands for the designer's consent, without which the line
  // would stay as it was.
  getDialogInfo('WarningDialog')(store.getState())?.options?.handleClose?.(true)
  expect(findElementById(store.getState(), 'a')?.conditionalLine.event.eventType).toBe('BatteryLow')
})
