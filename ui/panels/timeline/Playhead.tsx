/*
 * Draws a slider over the timeline at the cell of the current simulated value, for the three
 * conditions in `SOURCES` and nothing otherwise. Live values move it by writing straight to the
 * DOM nodes. Dragging goes the other way: the chosen cell becomes a value, which `showFaceAt` puts
 * in the store.
 */
import { type CSSProperties, useRef } from 'react'
import type { DataSources } from '../../../share/types/dataSources'
import { SECONDS_END_OF_DAY } from '../../data/time/timeOfDay'
import { getStoreMoment, useLive } from '../../face/moment'
import { useAppStore, useStateValue } from '../../store/hooks'
import { getTimelineScale, getTimelineWindow } from '../../store/select/timeline'
import { getCellText } from './labels'
import styles from './Playhead.module.css'
import { showFaceAt } from './pickCell'

const SOURCES = { Time: 'SEC_IN_DAY', Battery: 'BATT_PER', Steps: 'SC_PER' } as const satisfies Record<
  string,
  keyof DataSources
>

/** The mark of the simulated value on the line. Pulled, it shows the face at other values. */
export function Playhead() {
  const { condition } = useStateValue(getTimelineScale)
  return condition in SOURCES && <Handle condition={condition as keyof typeof SOURCES} />
}

function Handle({ condition }: { condition: keyof typeof SOURCES }) {
  const store = useAppStore()
  const scale = useStateValue(getTimelineScale)
  const { interval, cells } = scale
  const { first, count } = useStateValue(getTimelineWindow)
  // The time line gets one stop more than its cells in sight, so the slider can reach the end of
  // the last one. With `first` 0 and `count` 24 it ends at 24; a line of other values would stop
  // at 23 or at its last cell.
  const last = condition === 'Time' ? first + count : Math.min(first + count, cells - 1)
  const head = useRef<HTMLDivElement>(null)
  const slider = useRef<HTMLInputElement>(null)
  useLive(getStoreMoment(store), head, (node, now) => {
    // A value inside a cell counts for the whole cell: 5400 at an interval of 3600 gives cell 1.
    const cell = Math.floor(now[SOURCES[condition]] / interval)
    node.style.setProperty('--now', String(cell))
    node.toggleAttribute('data-out', cell < first || cell > last)
    // The input is uncontrolled, so its value and spoken text must be written here.
    if (slider.current) {
      slider.current.value = String(cell)
      slider.current.ariaValueText = getCellText(scale, cell, [])
    }
  })
  return (
    <div ref={head} data-cells data-first className={styles.playhead}>
      <input
        ref={slider}
        type="range"
        aria-label={condition}
        style={{ '--span': last - first } as CSSProperties}
        min={first}
        max={last}
        defaultValue={first}
        onChange={({ currentTarget }) => {
          const value = Number(currentTarget.value) * interval
          showFaceAt(store, condition, condition === 'Time' ? Math.min(value, SECONDS_END_OF_DAY) : value)
          // The end of the day still belongs to its last cell.
          currentTarget.value = String(Math.min(Number(currentTarget.value), cells - 1))
        }}
      />
      <span className={styles.line} />
    </div>
  )
}
