import type { Point } from '../../../share/types/geometry'

/** The pixels of --cell-frame-width and --cell-frame-height. */
const CELL = { width: 120, height: 180 }
const GAP = 4
/** Pixels from one row to the next. */
export const ROW_HEIGHT = CELL.height + GAP
const COLUMN_WIDTH = CELL.width + GAP
/** Pixels that a column needs, with its share of the margins. */
const COLUMN_ROOM = 132

export type Area = { from: Point; to: Point }

export const countColumns = (panelWidth: number): number => Math.max(1, Math.floor((panelWidth + 2) / COLUMN_ROOM))

/** The frame at a point of the grid, whose first frame begins at 0, 0. Nothing for the ground between and behind them. */
export function getFrameAt({ x, y }: Point, columns: number, count: number): number | undefined {
  const [column, row] = [Math.floor(x / COLUMN_WIDTH), Math.floor(y / ROW_HEIGHT)]
  const isInCell = x - column * COLUMN_WIDTH < CELL.width && y - row * ROW_HEIGHT < CELL.height
  const index = row * columns + column
  return isInCell && column >= 0 && column < columns && index >= 0 && index < count ? index : undefined
}

/** The frames that the area touches, in their order. */
export function getFramesIn({ from, to }: Area, columns: number, count: number): number[] {
  const [left, right] = [Math.min(from.x, to.x), Math.max(from.x, to.x)]
  const [top, bottom] = [Math.min(from.y, to.y), Math.max(from.y, to.y)]
  return Array.from({ length: count }, (_, index) => index).filter(index => {
    const x = (index % columns) * COLUMN_WIDTH
    const y = Math.floor(index / columns) * ROW_HEIGHT
    return x <= right && x + CELL.width >= left && y <= bottom && y + CELL.height >= top
  })
}

/** Frames dropped on this one go before it, or behind it from its middle on. The mark stands in the gap. */
export function getGap({ x }: Point, index: number, columns: number): { target: number; mark: Point } {
  const [column, row] = [index % columns, Math.floor(index / columns)]
  const step = x - column * COLUMN_WIDTH > CELL.width / 2 ? 1 : 0
  return { target: index + step, mark: { x: (column + step) * COLUMN_WIDTH, y: row * ROW_HEIGHT } }
}
