import { Check } from 'lucide-react'
import {
  type CSSProperties,
  type KeyboardEvent,
  type ReactNode,
  useEffect,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { flushSync } from 'react-dom'
import { clamp } from '../../../share/util/math'
import { CutText } from '../CutText'
import { classes } from '../classes'
import { continueSearch, findByStart, NO_SEARCH, type OptionRow } from './options'
import styles from './SelectList.module.css'

/** The rows of a page. A longer list opens at what is chosen. */
export const DEFAULT_ITEM_COUNT = 10

type ListProps = {
  label?: string
  rows: readonly OptionRow[]
  isChecked: (row: OptionRow) => boolean
  /** The row at which the list begins; -1 for none. */
  start: number
  maxWidth?: number
  drawRow: (row: OptionRow, isChecked: boolean, isCurrent: boolean) => ReactNode
  onChoose: (row: OptionRow) => void
  /** Called at Tab, which goes on from the opener. */
  onLeave: () => void
}

/** The open list. It keeps the keys that it uses. */
export function List({ label, rows, isChecked, start, maxWidth, drawRow, onChoose, onLeave }: ListProps) {
  const id = useId()
  const list = useRef<HTMLDivElement>(null)
  const [current, setCurrent] = useState(start)
  const search = useRef(NO_SEARCH)

  const moveTo = (index: number) => {
    const next = clamp(index, 0, rows.length - 1)
    setCurrent(next)
    showRow(list.current, next)
  }
  // The popover would set the focus a frame later, and faster keys would be for the field.
  useLayoutEffect(() => list.current?.focus({ preventScroll: true }), [])
  // The choice and the options can change while the list is open.
  useEffect(() => {
    if (start >= 0) {
      setCurrent(start)
      if (rows.length > DEFAULT_ITEM_COUNT) {
        showRow(list.current, start)
      }
    }
  }, [start, rows.length])

  const moves: Readonly<Record<string, number>> = {
    ArrowUp: current - 1,
    ArrowDown: current + 1,
    PageUp: current - DEFAULT_ITEM_COUNT,
    PageDown: current + DEFAULT_ITEM_COUNT,
    Home: 0,
    End: rows.length - 1,
  }
  const onKeyDown = (event: KeyboardEvent) => {
    const { key, timeStamp } = event
    const row = rows[current]
    // A button in a row has its own use for keys.
    if (event.ctrlKey || event.altKey || event.metaKey || (event.target as Element).closest('button')) {
      return
    }
    if (key === 'Tab') {
      // Where rows have buttons, Tab leads to these.
      if (!list.current?.querySelector('button')) {
        onLeave()
      }
      return
    }
    if (key in moves) {
      moveTo(moves[key] ?? 0)
    } else if (key === 'Enter' && row) {
      onChoose(row)
    } else if (/^[\p{L}\p{N}_ -]$/u.test(key)) {
      search.current = continueSearch(search.current, key, timeStamp)
      const found = findByStart(rows, search.current.text)
      if (found >= 0) {
        moveTo(found)
      }
    } else if (!['Enter', 'Delete', 'Backspace'].includes(key)) {
      return
    }
    event.preventDefault()
  }
  return (
    <div
      ref={list}
      role="listbox"
      aria-label={label}
      aria-activedescendant={current >= 0 ? `${id}${current}` : undefined}
      tabIndex={0}
      className={styles.list}
      onKeyDown={onKeyDown}
    >
      {rows.map((row, index) => {
        const isRowChecked = isChecked(row)
        const isCurrent = index === current
        return (
          <div key={`${row.groupIndex} ${row.option.value}`}>
            {row.hasDivider && <div className={styles.divider} />}
            {/* biome-ignore lint/a11y/useKeyWithClickEvents: the keys come to the list */}
            <div
              id={`${id}${index}`}
              role="option"
              tabIndex={-1}
              aria-selected={isRowChecked}
              className={classes(styles.option, isCurrent && styles.current, isCurrent && 'on-color')}
              style={{ maxWidth }}
              onPointerMove={() => {
                if (!isCurrent) {
                  // Drawn at once: the text becomes another node, and a press begun on the old one would be no click.
                  flushSync(() => setCurrent(index))
                }
              }}
              onClick={() => onChoose(row)}
            >
              {drawRow(row, isRowChecked, isCurrent)}
            </div>
          </div>
        )
      })}
    </div>
  )
}

const showRow = (list: HTMLElement | null, index: number) =>
  list?.querySelectorAll('[role="option"]')[index]?.scrollIntoView({ block: 'center' })

type OptionTextProps = { label: string; isChecked: boolean; isCurrent?: boolean; style?: CSSProperties }

/** The look of an ordinary row. */
export function OptionText({ label, isChecked, isCurrent, style }: OptionTextProps) {
  const look = { className: styles.label, style }
  return (
    <>
      <span className={styles.mark}>{isChecked && <Check className="icon s14" />}</span>
      {/* Hundreds of tooltips would make a list slow to open. */}
      {isCurrent ? (
        <CutText text={label} {...look} />
      ) : (
        <span dir="auto" {...look}>
          {label}
        </span>
      )}
    </>
  )
}
