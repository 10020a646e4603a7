import type { CSSProperties, PointerEvent } from 'react'
import { classes } from '../../controls/classes'
import { isMainPress } from '../../controls/modifiers'
import type { LineScale } from '../../model/conditionalLines/lineScales'
import { type Pull, pullSpan } from '../../model/conditionalLines/pulledBars'
import { useAppStore } from '../../store/hooks'
import { pickBar } from './pickCell'
import { pullBar } from './pullBar'
import { dropRowBar, type RowBar } from './rowBars'
import styles from './TimelineRow.module.css'

/** The place from cell to cell, for everything on a line. */
export const getCellStyle = (from: number, to: number) => ({ '--from': from, '--to': to }) as CSSProperties

/** Pixels. A bar that is no wider has its ends outside, so that there is room to catch it between them. */
const NARROW = 16

/** Pixels in which a press catches an end that doesn't show yet. */
const END = 5

/** One range of a layer. A press picks it, and moves it or stretches it at its ends. */
export function Bar({ id, bar, isPicked, scale }: { id: string; bar: RowBar; isPicked: boolean; scale: LineScale }) {
  const store = useAppStore()
  const { barId, isInert } = bar
  const { condition, interval, cellWidth } = scale
  const [from, to] = [bar.from / interval, bar.to / interval]
  const isShort = (to - from) * cellWidth <= NARROW
  const hasEnds = condition !== 'Event'
  // A bar that ends within a cell was made at a finer scale, and is changed there.
  const isWhole = Number.isInteger((bar.to - bar.from) / interval)
  const isPulled = isPicked && isWhole
  const hasHiddenEnds = !isPicked && isWhole && hasEnds && !isShort
  const findPart = ({ target, currentTarget, clientX }: PointerEvent<HTMLElement>): Pull => {
    const { left, right } = currentTarget.getBoundingClientRect()
    if (hasHiddenEnds && Math.min(clientX - left, right - clientX) < END) {
      return clientX - left < END ? 'start' : 'end'
    }
    return ((target as HTMLElement).dataset.pull ?? 'move') as Pull
  }
  const pull = (event: PointerEvent<HTMLElement>) => {
    // A finger scrolls the rows, as long as it has not picked the bar.
    if (!isWhole || !isMainPress(event) || (!isPicked && event.pointerType === 'touch')) {
      return
    }
    const part = findPart(event)
    if (!isPicked) {
      pickBar(store, id, barId)
    }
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
        isShort && styles.short,
        hasHiddenEnds && styles.hiddenEnds,
      )}
      style={getCellStyle(from, to)}
      onPointerDown={pull}
    >
      {isPulled && hasEnds && (
        <>
          <i data-pull="start" />
          <i data-pull="end" />
        </>
      )}
    </span>
  )
}
