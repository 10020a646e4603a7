import type { CSSProperties, PointerEvent } from 'react'
import { classes } from '../../controls/classes'
import { isMainPress } from '../../controls/modifiers'
import type { LineScale } from '../../model/conditionalLines/lineScales'
import { type Pull, pullSpan } from '../../model/conditionalLines/pulledBars'
import { useAppStore } from '../../store/hooks'
import { pullBar } from './pullBar'
import { dropRowBar, type RowBar } from './rowBars'
import styles from './TimelineRow.module.css'

/** The place from cell to cell, for everything on a line. */
export const getCellStyle = (from: number, to: number) => ({ '--from': from, '--to': to }) as CSSProperties

/** Pixels. A bar that is no wider has its ends outside, so that there is room to catch it between them. */
const NARROW = 16

/** One range of a layer. The picked one can be moved, and stretched at its ends. */
export function Bar({ id, bar, isPicked, scale }: { id: string; bar: RowBar; isPicked: boolean; scale: LineScale }) {
  const store = useAppStore()
  const { barId, isInert } = bar
  const { condition, interval, cellWidth } = scale
  const [from, to] = [bar.from / interval, bar.to / interval]
  // A bar that ends within a cell was made at a finer scale, and is changed there.
  const isPulled = isPicked && Number.isInteger((bar.to - bar.from) / interval)
  const press = (event: PointerEvent<HTMLElement>) => {
    if (!isMainPress(event)) {
      return
    }
    // The click is this bar's, wherever the pointer is let go.
    event.currentTarget.setPointerCapture(event.pointerId)
    if (!isPulled) {
      return
    }
    const part = ((event.target as HTMLElement).dataset.pull ?? 'move') as Pull
    pullBar(event.nativeEvent, event.currentTarget, {
      cellWidth,
      move: way => {
        const pulled = pullSpan(bar, part, way * interval, scale)
        return { from: pulled.from / interval, to: pulled.to / interval }
      },
      drop: way => dropRowBar(store, id, barId, part, way * interval),
    })
  }
  return (
    <span
      data-bar={isInert ? undefined : barId}
      className={classes(
        styles.bar,
        isInert && styles.inert,
        isPicked && styles.pickedBar,
        isPulled && styles.pulled,
        (to - from) * cellWidth <= NARROW && styles.short,
      )}
      style={getCellStyle(from, to)}
      onPointerDown={press}
    >
      {isPulled && condition !== 'Event' && (
        <>
          <i data-pull="start" />
          <i data-pull="end" />
        </>
      )}
    </span>
  )
}
