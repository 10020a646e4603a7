import type { RefObject } from 'react'
import { DrawnRows } from '../../controls/DrawnRows'
import { useAppSelector, useStateValue } from '../../store/hooks'
import { getSelectedConditionalLineItem } from '../../store/select/conditionalLine'
import type { LayerRow } from '../../store/select/layerRows'
import { getTimelineScale } from '../../store/select/timeline'
import styles from './Timeline.module.css'
import { TimelineRow } from './TimelineRow'

type TimelineRowsProps = {
  rows: readonly LayerRow[]
  rowHeight: number
  /** That of the layers, so that each row stays beside its layer. */
  scrollArea: RefObject<HTMLElement | null>
}

export function TimelineRows({ rows, rowHeight, scrollArea }: TimelineRowsProps) {
  const scale = useStateValue(getTimelineScale)
  // Its bar may be dragged.
  const picked = useAppSelector(state => getSelectedConditionalLineItem(state).pickerId)
  return (
    <div data-cells className={styles.rows}>
      <DrawnRows
        rows={rows}
        rowHeight={rowHeight}
        scrollArea={scrollArea}
        kept={picked}
        drawRow={({ id, depth }) => <TimelineRow id={id} isInside={depth > 0} scale={scale} />}
      />
    </div>
  )
}
