import { defaultRangeExtractor, type Range, useVirtualizer } from '@tanstack/react-virtual'
import { type ReactNode, type RefObject, useEffect, useReducer } from 'react'

type DrawnRowsProps<Row> = {
  rows: readonly Row[]
  /** Pixels. */
  rowHeight: number
  /** The element that scrolls the rows. */
  scrollArea: RefObject<HTMLElement | null>
  /** A row that stays in the page out of sight too, because it is dragged or typed in. */
  kept?: string
  /** Rows that are drawn beyond those in sight. */
  overscan?: number
  drawRow: (row: Row, index: number) => ReactNode
}

/** The pixels that are drawn before the room of the list is known. */
const FIRST_HEIGHT = 640

/** The rows of a long list that are in sight, and a few around them. */
export function DrawnRows<Row extends { id: string }>(props: DrawnRowsProps<Row>) {
  const { rows, rowHeight, scrollArea, kept, overscan = 8, drawRow } = props
  const keptIndex = kept ? rows.findIndex(({ id }) => id === kept) : -1
  const rangeExtractor = (range: Range) => {
    const inSight = defaultRangeExtractor(range)
    // The rows stay in order, or React would take the kept one out of the page for a moment, and with it the focus.
    return keptIndex < 0 || inSight.includes(keptIndex) ? inSight : [...inSight, keptIndex].sort((a, b) => a - b)
  }
  const virtual = useVirtualizer({
    count: rows.length,
    getScrollElement: () => scrollArea.current,
    estimateSize: () => rowHeight,
    initialRect: { width: 0, height: FIRST_HEIGHT },
    overscan,
    rangeExtractor,
  })
  // The scroll area comes to the page after its rows, so only a second look finds it.
  const [, lookAgain] = useReducer(() => true, false)
  useEffect(lookAgain, [])
  return (
    <div style={{ position: 'relative', height: virtual.getTotalSize() }}>
      {virtual.getVirtualItems().map(({ index, start }) => {
        const row = rows[index] as Row
        return (
          <div key={row.id} style={{ position: 'absolute', top: start, width: '100%' }}>
            {drawRow(row, index)}
          </div>
        )
      })}
    </div>
  )
}
