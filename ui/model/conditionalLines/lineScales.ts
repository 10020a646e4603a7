import type { ConditionIndex } from '../../../share/types/conditionalLine'
import { TOTAL_SECONDS } from '../../data/time/timeOfDay'
import { BATTERY_MAX, isChoice, STEPS_MAX, WEATHER_MAX } from './conditionalLine'

/** The division of a condition's line into cells. */
export type LineScale = {
  condition: ConditionIndex
  /** The range of one cell, in the unit of the line. */
  interval: number
  cells: number
  /** The width of a cell in pixels. */
  cellWidth: number
  /** Cells from one label to the next. */
  labelStep: number
}

/** The scales of the time line: seconds, minutes and hours. */
const TIME_SCALES: readonly LineScale[] = [
  { interval: 1, cellWidth: 8, labelStep: 10 },
  { interval: 60, cellWidth: 8, labelStep: 10 },
  { interval: 3600, cellWidth: 16, labelStep: 6 },
].map(scale => ({ ...scale, condition: 'Time', cells: TOTAL_SECONDS / scale.interval }))

const VALUE_SCALES = {
  Battery: { condition: 'Battery', interval: 1, cells: BATTERY_MAX + 1, cellWidth: 7, labelStep: 10 },
  Steps: { condition: 'Steps', interval: 1, cells: STEPS_MAX + 1, cellWidth: 7, labelStep: 10 },
  Weather: { condition: 'Weather', interval: 1, cells: WEATHER_MAX + 1, cellWidth: 72, labelStep: 1 },
} as const

type LineView = {
  condition: ConditionIndex
  /** 0 for seconds, 1 for minutes, 2 for hours. */
  timeScale: number
  /** The width of the timeline in pixels. */
  width: number
  /** The events of the event line, one cell each. */
  eventTypes: readonly string[]
}

/** The lines of hours and events show each of their few cells at any width. */
export function getLineScale({ condition, timeScale, width, eventTypes }: LineView): LineScale {
  if (!isChoice(condition)) {
    const timeline = TIME_SCALES[timeScale] ?? TIME_SCALES[2]
    return widenCells(condition === 'Time' ? (timeline as LineScale) : VALUE_SCALES[condition], width - MARGIN)
  }
  const cells = condition === 'Hour' ? 2 : eventTypes.length
  const cellWidth = Math.max(Math.floor((width - MARGIN) / cells), 0)
  return { condition, interval: 1, cells, cellWidth, labelStep: 1 }
}

/** Widens the cells until they fill the line. Whole pixels keep the lines between them sharp. */
function widenCells(scale: LineScale, width: number): LineScale {
  const shown = Math.min(countCells(width, scale.cellWidth), scale.cells)
  return shown > 0 ? { ...scale, cellWidth: Math.floor(width / shown) } : scale
}

/** The cells in sight. */
export type CellWindow = { first: number; count: number }

/** The whole cells in sight. At the end of the scroll bar, the last cell of the line is one of them. */
export function getCellWindow(scale: LineScale, width: number, scrollLeft: number): CellWindow {
  const { condition, cells, cellWidth } = scale
  if (isChoice(condition)) {
    return { first: 0, count: cells }
  }
  const first = Math.min(Math.floor(scrollLeft / cellWidth), getLastFirstCell(scale, width))
  const margin = condition === 'Time' || first > 0 ? MARGIN : START_MARGIN
  return { first, count: Math.min(countCells(width - margin, cellWidth), cells - first) }
}

/** The farthest scroll position of the line, in pixels. */
export const getScrollWidth = (scale: LineScale, width: number): number =>
  getLastFirstCell(scale, width) * scale.cellWidth

/** The scroll position, in pixels, that brings the cell into sight. */
export function getScrollTo(scale: LineScale, width: number, scrollLeft: number, cell: number): number {
  const { first, count } = getCellWindow(scale, width, scrollLeft)
  if (cell >= first && cell < first + count) {
    return scrollLeft
  }
  const next = cell < first ? cell : cell + 1 - countCells(width - MARGIN, scale.cellWidth)
  // A position in the middle of a cell, because the browser rounds.
  return (next + 0.5) * scale.cellWidth
}

/** Pixels that stay free beside the cells. A line of values keeps fewer of them free until it is scrolled. */
const MARGIN = 25
const START_MARGIN = 10

const countCells = (width: number, cellWidth: number): number => Math.max(Math.floor(width / cellWidth), 0)
const getLastFirstCell = ({ cells, cellWidth }: LineScale, width: number): number =>
  Math.max(cells - countCells(width - MARGIN, cellWidth), 0)
