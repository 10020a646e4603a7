import { type MouseEvent, type PointerEvent, useEffect, useMemo, useRef, useState } from 'react'
import type { Point } from '../../../share/types/geometry'
import type { SequenceFrame } from '../../../share/types/propertyValues'
import { DrawnRows } from '../../controls/DrawnRows'
import { ContextualMenu } from '../../controls/menu/ContextualMenu'
import { runLine } from '../../controls/menu/menuLine'
import { Shortcut } from '../../controls/Shortcut'
import { changeContextualMenuState } from '../../store/editor/editor'
import { useAppStore, useElementValue } from '../../store/hooks'
import { rebaseKeyboard } from '../../store/shortcuts'
import { FrameCell } from './FrameCell'
import styles from './FrameGrid.module.css'
import { type FrameDesk, makeFrameCommands } from './frameCommands'
import { forgetFrameMarks } from './frameEdits'
import { type Area, countColumns, getFrameAt, getFramesIn, ROW_HEIGHT } from './frameGeometry'
import { clickFrame, type Picks, pressFrame, releaseFrame } from './pickFrame'
import { useFrameDrag } from './useFrameDrag'

const KEYS_NAME = 'animationPanelGridView'
const MENU_ID = 'multimedia'
/** So close to the right edge a press is meant for the scroll bar. */
const SCROLL_BAR = 10
/** Pixels in both directions, beyond which a press is no click. */
const CLICK_TOLERANCE = 10
const NO_FRAMES: readonly SequenceFrame[] = []

/** The images of a sequence in the order in which they play. Another sequence can take its place while it is shown. */
export function FrameGrid({ id, width }: { id: string; width: number }) {
  const store = useAppStore()
  const { frames } = useElementValue(id, ({ categories }) => ({
    frames: categories.animation?.properties.images.value ?? NO_FRAMES,
  }))
  const count = frames.length
  const columns = countColumns(width)
  const rows = useMemo(
    () => Array.from({ length: Math.ceil(count / columns) }, (_, row) => ({ id: String(row) })),
    [count, columns],
  )
  const [picks, pick] = useState<Picks>([])
  const desk = useRef<FrameDesk>({ last: -1, copied: [], isCut: false })
  const area = useRef<HTMLDivElement>(null)
  const ground = useRef<HTMLDivElement>(null)
  const pressed = useRef<Point>({ x: 0, y: 0 })
  const [band, setBand] = useState<Area>()
  // An undo, or another sequence, can have fewer frames.
  if (picks.some(place => place >= count)) {
    pick(picks.filter(place => place < count))
  }
  useEffect(() => forgetFrameMarks(store, id), [store, id])

  const toPoint = ({ clientX, clientY }: MouseEvent): Point => {
    const { left = 0, top = 0 } = ground.current?.getBoundingClientRect() ?? {}
    return { x: clientX - left, y: clientY - top }
  }
  const findFrame = (event: MouseEvent) => getFrameAt(toPoint(event), columns, count)
  const drag = useFrameDrag({ id, columns, picks, pick, findFrame, toPoint })
  const getCommands = () => makeFrameCommands(store, { id, picks, pick, desk: desk.current })

  const press = (event: PointerEvent) => {
    const { button, clientX, currentTarget, pointerId } = event
    if (button === 1 || clientX >= currentTarget.getBoundingClientRect().right - SCROLL_BAR) {
      return
    }
    const at = findFrame(event)
    pressed.current = toPoint(event)
    pick(pressFrame(picks, at, event))
    if (button === 2) {
      desk.current.last = at ?? count - 1
    } else if (at === undefined) {
      currentTarget.setPointerCapture(pointerId)
      setBand({ from: pressed.current, to: pressed.current })
    }
  }
  const move = (event: PointerEvent) => {
    if (band) {
      const next = { from: band.from, to: toPoint(event) }
      setBand(next)
      pick(getFramesIn(next, columns, count))
    }
  }
  const release = (event: PointerEvent) => {
    const at = findFrame(event)
    if (event.button === 0 && !band && at !== undefined) {
      pick(releaseFrame(picks, at, event))
    }
    setBand(undefined)
  }
  const click = (event: MouseEvent) => {
    if ((event.target as Element).closest('button')) {
      // A frame has gone, and others have its place and the next ones.
      pick([])
      return
    }
    const { x, y } = toPoint(event)
    if (Math.max(Math.abs(x - pressed.current.x), Math.abs(y - pressed.current.y)) <= CLICK_TOLERANCE) {
      const at = findFrame(event)
      pick(at === undefined ? [] : clickFrame(picks, at, event))
      desk.current.last = at ?? count - 1
    }
  }
  const openMenu = (event: MouseEvent) => {
    event.preventDefault()
    store.dispatch(changeContextualMenuState({ id: MENU_ID, x: event.pageX, y: event.pageY }))
  }
  const pressKey = (name: string) => {
    const command = getCommands().keys.find(({ shortcut }) => shortcut?.name === name)
    if (command) {
      runLine(command, store)
    }
  }
  const picked = new Set(picks)
  return (
    <>
      <Shortcut
        name={KEYS_NAME}
        shortcuts={getCommands().keys.flatMap(({ shortcut }) => shortcut ?? [])}
        callback={pressKey}
      />
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the keys come to the grid by their name */}
      <div
        ref={area}
        role="listbox"
        aria-label="Frames"
        aria-multiselectable
        tabIndex={-1}
        className={styles.area}
        onPointerDownCapture={() => store.dispatch(rebaseKeyboard(KEYS_NAME))}
        onPointerDown={press}
        onPointerMove={move}
        onPointerUp={release}
        onLostPointerCapture={() => setBand(undefined)}
        onClick={click}
        onContextMenu={openMenu}
        {...drag.handlers}
      >
        <div ref={ground} className={styles.ground}>
          <DrawnRows
            rows={rows}
            rowHeight={ROW_HEIGHT}
            scrollArea={area}
            overscan={2}
            kept={drag.from === undefined ? undefined : String(Math.floor(drag.from / columns))}
            drawRow={(_, row) => (
              <div className={styles.row}>
                {frames.slice(row * columns, (row + 1) * columns).map((frame, column) => {
                  const index = row * columns + column
                  return (
                    <FrameCell
                      key={index}
                      id={id}
                      index={index}
                      frame={frame}
                      isPicked={picked.has(index)}
                      isOnly={count === 1}
                    />
                  )
                })}
              </div>
            )}
          />
          {drag.mark && <div className={styles.mark} style={{ translate: `${drag.mark.x}px ${drag.mark.y}px` }} />}
          {band && <Band {...band} />}
        </div>
        <div ref={drag.pile} className={styles.pile} data-many={picks.length > 1 || undefined} />
      </div>
      <ContextualMenu popupId={MENU_ID} menuInfos={() => getCommands().menu} />
    </>
  )
}

const Band = ({ from, to }: Area) => (
  <div
    className={styles.band}
    style={{
      left: Math.min(from.x, to.x),
      top: Math.min(from.y, to.y),
      width: Math.abs(to.x - from.x),
      height: Math.abs(to.y - from.y),
    }}
  />
)
