/*
 * Draws one layer's row of the timeline: its bars, repeated part, picked cells and keyboard
 * cursor, on a strip as wide as the whole line. The row reads what it needs through `getLook`,
 * while the mouse handlers read the store only when they run. A press is first resolved to a bar
 * or a cell, then handed to the picking functions, and the keys are settled last because that
 * depends on what is picked by then.
 */
import { type MouseEvent, memo } from 'react'
import type { ConditionalLine } from '../../../share/types/conditionalLine'
import { classes } from '../../controls/classes'
import { getMenuModifiers } from '../../controls/modifiers'
import { isChoice } from '../../model/conditionalLines/conditionalLine'
import type { LineScale } from '../../model/conditionalLines/lineScales'
import { isLooped } from '../../model/conditionalLines/pulledBars'
import { changeContextualMenuState } from '../../store/editor/editor'
import { useAppStore, useStateValue, useSteadyValue } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getSelectedConditionalLineItem } from '../../store/select/conditionalLine'
import { findElementById, getNotSupportedConditionalLine } from '../../store/select/face'
import { getSupportedEventType } from '../../store/select/plugins'
import { isSelectedElement } from '../../store/select/selection'
import { getShownBarId, getShownFrames, getTimelineWindow } from '../../store/select/timeline'
import { Bar, getCellStyle } from './Bar'
import { getStripPlace } from './cellScroll'
import { drawRange } from './drawRange'
import { getCellText } from './labels'
import { pickBar, pickCell, settleKeys } from './pickCell'
import { getBarAt, getRowBars, type RowBar } from './rowBars'
import styles from './TimelineRow.module.css'

export const TIMELINE_MENU = 'timelineMenu'

type TimelineRowProps = {
  id: string
  isInside: boolean
  scale: LineScale
  /** The cell to which the Tab key leads. */
  cursor?: number
}

/** The times when a layer shows. Neither playing nor scrolling draws them anew. */
export const TimelineRow = memo(function TimelineRow({ id, isInside, scale, cursor }: TimelineRowProps) {
  const look = useSteadyValue(state => getLook(state, id))
  // A container's own row gets the nested look too, not just the rows inside it.
  const isNested = isInside || look?.isContainer
  return (
    <div className={classes(styles.row, isNested && styles.nested, look?.isPicked && styles.picked)}>
      {look?.line && (
        <Line {...{ id, scale, cursor }} line={look.line} pickedBar={look.pickedBar} hasCells={look.hasCells} />
      )}
    </div>
  )
})

/** Gives nothing for a layer that has just been deleted. */
function getLook(state: RootState, id: string) {
  const element = findElementById(state, id)
  // A line with an unsupported condition is left out, so its row stays empty. The first picked
  // frame decides for all of them whether this row owns the picked cells, so this relies on the
  // frames belonging to a single layer.
  return (
    element && {
      isPicked: isSelectedElement(state, id),
      isContainer: element.child !== undefined,
      line: getNotSupportedConditionalLine(state, id) ? undefined : element.conditionalLine,
      pickedBar: getSelectedConditionalLineItem(state).pickerId === id ? getShownBarId(state) : '',
      hasCells: getShownFrames(state)[0]?.pickerId === id,
    }
  )
}

type LineProps = Omit<TimelineRowProps, 'isInside'> & { line: ConditionalLine; pickedBar: string; hasCells: boolean }

function Line({ id, line, pickedBar, hasCells, scale, cursor }: LineProps) {
  const store = useAppStore()
  const { condition, interval, cells, cellWidth } = scale
  const isActive = line.activatedCondition === condition
  // A line that follows another condition gets no bars here; one plain bar across all cells stands
  // in for them.
  const bars = isActive ? getRowBars(line, scale, getSupportedEventType(store.getState())) : []
  // This is also true for a choice line that is not active, because `bars` is empty then.
  const isEmptyChoice = bars.length === 0 && isChoice(condition)
  const isRepeated = isActive && isLooped(line, condition)

  const findPressed = ({ target, clientX, currentTarget }: MouseEvent) => {
    const barId = (target as Element).closest<HTMLElement>('[data-bar]')?.dataset.bar
    const { first } = getTimelineWindow(store.getState())
    // The position is measured from the row, which stays put while the strip inside it moves, so
    // the first cell in sight has to be added. With cells 20 pixels wide and `first` at 10, a
    // press 45 pixels from the left gives place 2 and cell 12. The result is held between `first`
    // and the last cell.
    const place = Math.floor((clientX - currentTarget.getBoundingClientRect().left) / cellWidth)
    return { barId, cell: Math.min(first + Math.max(place, 0), cells - 1) }
  }
  // A menu opened from the keyboard belongs to the cursor's cell, so the pointer position is not
  // used for it.
  const findAtCursor = () => ({ barId: getBarAt(store.getState(), id, cursor ?? 0), cell: cursor ?? 0 })
  const click = (event: MouseEvent) => {
    const { barId, cell } = findPressed(event)
    barId ? pickBar(store, id, barId) : pickCell(store, id, cell, event)
    settleKeys(store)
  }
  const doubleClick = (event: MouseEvent) => {
    const { barId, cell } = findPressed(event)
    // A double-click on a bar draws nothing; its clicks have already picked the bar.
    if (!barId) {
      drawRange(store, id, cell)
      settleKeys(store)
    }
  }
  const openMenu = (event: MouseEvent) => {
    event.preventDefault()
    event.stopPropagation()
    const isByKey = (event.target as HTMLElement).role === 'slider'
    const { barId = '', cell } = isByKey ? findAtCursor() : findPressed(event)
    // Opening the menu on a cell that is already picked must keep the whole selection, so the cell
    // is picked only when neither it nor a bar is there.
    const isPicked = hasCells && getShownFrames(store.getState()).some(({ index }) => index === cell)
    if (!barId && !isPicked) {
      pickCell(store, id, cell, getMenuModifiers(event))
    }
    // Without a bar the id is empty, which selects the layer and lets go of a bar picked before.
    pickBar(store, id, barId)
    // The menu of an event leaves the keys where they are.
    if (condition !== 'Event') {
      settleKeys(store)
    }
    // The press still picks on a line that follows another condition or on an empty choice line,
    // but no menu opens there.
    if (isActive && !isEmptyChoice) {
      store.dispatch(changeContextualMenuState({ id: TIMELINE_MENU, x: event.pageX, y: event.pageY }))
    }
  }
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: its keys are those of the timeline
    // biome-ignore lint/a11y/noStaticElementInteractions: a cell in it takes the focus
    <div className={styles.line} onClick={click} onDoubleClick={doubleClick} onContextMenu={openMenu}>
      <div
        ref={node => {
          // The inline function is new at each render, so React calls it each time and the strip
          // gets the current scroll place again. Between renders `scrollCells` moves the strip.
          // `left` and `translate` stay out of the `style` prop, which React manages.
          if (node) {
            Object.assign(node.style, getStripPlace(store.getState()))
          }
        }}
        data-strip
        className={styles.strip}
        style={{ width: cells * cellWidth + 1 }}
      >
        {isRepeated && <Loop line={line} scale={scale} />}
        {(!isActive || isEmptyChoice) && (
          <span className={classes(styles.bar, styles.other)} style={getCellStyle(0, cells)} />
        )}
        {inSteadyOrder(bars).map(bar => (
          <Bar key={bar.barId} id={id} bar={bar} isPicked={!bar.isInert && bar.barId === pickedBar} scale={scale} />
        ))}
        {hasCells && (
          <PickedCells id={id} interval={interval} end={isRepeated ? line.loopStartValue : Number.POSITIVE_INFINITY} />
        )}
        {cursor !== undefined && <Cursor id={id} cell={cursor} scale={scale} />}
      </div>
    </div>
  )
}

/** A bar that is dragged past another keeps its node, or the click that ends the drag would pick the other. */
const inSteadyOrder = (bars: readonly RowBar[]) => bars.toSorted((one, other) => one.barId.localeCompare(other.barId))

/** The place of the keyboard on the line. */
function Cursor({ id, cell, scale }: { id: string; cell: number; scale: LineScale }) {
  // The store is read without subscribing, so the name and the spoken text are as fresh as the
  // last render.
  const { getState } = useAppStore()
  const text = getCellText(scale, cell, getSupportedEventType(getState()))
  return (
    <span
      role="slider"
      aria-label={`Cells of ${findElementById(getState(), id)?.name}`}
      aria-valuemax={scale.cells - 1}
      aria-valuenow={cell}
      aria-valuetext={getBarAt(getState(), id, cell) ? `${text}, shown` : text}
      tabIndex={0}
      className={styles.cursor}
      style={getCellStyle(cell, cell + 1)}
    />
  )
}

/** The part that is repeated, and its repetition up to the end of the line. */
function Loop({ line, scale: { interval, cells } }: { line: ConditionalLine; scale: LineScale }) {
  // With an interval of 3600, a loop start of 7200 and a duration of 3600, the loop covers cell 2
  // and its repetition runs from cell 3 to the end. A loop that reaches past the line is cut at
  // `cells`.
  const from = line.loopStartValue / interval
  const to = Math.min(from + line.duration / interval, cells)
  return (
    <>
      <span className={styles.loop} style={getCellStyle(from, to)} />
      <span className={styles.loopRest} style={getCellStyle(to, cells)} />
    </>
  )
}

/** Picked cells in sight. The repeated part of the line shows none. */
function PickedCells({ id, interval, end }: { id: string; interval: number; end: number }) {
  // Subscribing to the window here lets scrolling redraw just these cells instead of the whole
  // row. A cell that starts at `end` is already left out: with `end` 14400 and an interval of
  // 3600, cell 3 can show and cell 4 can't.
  const { first, count } = useStateValue(getTimelineWindow)
  const frames = useStateValue(getShownFrames)
  return frames
    .filter(({ index }) => index >= first && index < first + count && index * interval < end)
    .map(({ index }) => (
      <span key={index} id={`${id}-${index}`} className={styles.cell} style={getCellStyle(index, index + 1)} />
    ))
}
