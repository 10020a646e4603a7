/*
 * Draws the timeline rows beside the layers and listens for the keys of all of them in one place.
 * `useCellKeys` tells which row the keyboard has reached and at which cell; that row is kept drawn
 * and is the only one given a cursor.
 */
import type { RefObject } from 'react'
import { DrawnRows } from '../../controls/DrawnRows'
import { useStateValue } from '../../store/hooks'
import type { LayerRow } from '../../store/select/layerRows'
import { getTimelineScale } from '../../store/select/timeline'
import styles from './Timeline.module.css'
import { TimelineRow } from './TimelineRow'
import { useCellKeys } from './useCellKeys'

type TimelineRowsProps = {
  rows: readonly LayerRow[]
  rowHeight: number
  /** The scroll area of the layers, so that each row stays beside its layer. */
  scrollArea: RefObject<HTMLElement | null>
}

export function TimelineRows({ rows, rowHeight, scrollArea }: TimelineRowsProps) {
  const scale = useStateValue(getTimelineScale)
  // `cell` may still be undefined for the reached row, and its cursor then stands at cell 0.
  const { reached, cell, handlers } = useCellKeys(rows)
  return (
    <div data-cells className={styles.rows} {...handlers}>
      <DrawnRows
        rows={rows}
        rowHeight={rowHeight}
        scrollArea={scrollArea}
        // The kept row's bar may be dragged, too.
        kept={reached}
        drawRow={({ id, depth }) => (
          <TimelineRow id={id} isInside={depth > 0} scale={scale} cursor={id === reached ? (cell ?? 0) : undefined} />
        )}
      />
    </div>
  )
}
