import { type MouseEvent, useEffect, useMemo, useRef } from 'react'
import type { SequenceFrame } from '../../../share/types/propertyValues'
import { CommandKeys } from '../../command/CommandKeys'
import { DrawnRows } from '../../controls/DrawnRows'
import { ContextualMenu } from '../../controls/menu/ContextualMenu'
import { changeContextualMenuState } from '../../store/editor/editor'
import { useAppStore, useElementValue } from '../../store/hooks'
import { GlobalShortcutName, isRaised, rebaseKeyboard } from '../../store/shortcuts'
import { useKeysLost } from '../useKeysLost'
import { FrameCell } from './FrameCell'
import styles from './FrameGrid.module.css'
import { type FrameDesk, makeFrameCommands } from './frameCommands'
import { forgetFrameMarks } from './frameEdits'
import { type Area, countColumns, ROW_HEIGHT } from './frameGeometry'
import { useFrameDrag } from './useFrameDrag'
import { useFrameKeys } from './useFrameKeys'
import { useFramePicks } from './useFramePicks'

const KEYS_NAME = 'animationPanelGridView'
const MENU_ID = 'multimedia'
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
  const desk = useRef<FrameDesk>({ last: -1, copied: [], isCut: false })
  const area = useRef<HTMLDivElement>(null)
  const { handlers, ground, band, ...picking } = useFramePicks({ columns, frames, desk })
  const { picks, pick } = picking
  useEffect(() => {
    forgetFrameMarks(store, id)
    // A command has picked this sequence, such as a copy of the one before, and the keys are for the layer.
    if (isRaised(store.getState(), KEYS_NAME)) {
      area.current?.querySelector<HTMLElement>(':focus')?.blur()
      store.dispatch(rebaseKeyboard(GlobalShortcutName))
    }
  }, [store, id])
  useKeysLost(KEYS_NAME, () => {
    if (picks.length > 0) {
      pick([])
    }
  })

  const { reached, setReached, keyHandlers } = useFrameKeys({ columns, count, picks, pick, desk })
  const drag = useFrameDrag({ id, columns, ...picking })
  const getCommands = () => makeFrameCommands(store, { id, picks, pick, desk: desk.current })

  const takeKeys = () => store.dispatch(rebaseKeyboard(KEYS_NAME))
  const openMenu = (event: MouseEvent) => {
    event.preventDefault()
    store.dispatch(changeContextualMenuState({ id: MENU_ID, x: event.pageX, y: event.pageY }))
  }
  const picked = new Set(picks)
  return (
    <>
      <CommandKeys name={KEYS_NAME} commands={getCommands().keys} />
      <div
        ref={area}
        role="listbox"
        aria-label="Frames"
        aria-multiselectable
        tabIndex={-1}
        className={styles.area}
        onPointerDownCapture={takeKeys}
        {...handlers}
        onKeyDownCapture={takeKeys}
        {...keyHandlers}
        onContextMenu={openMenu}
        {...drag.handlers}
      >
        <div ref={ground} className={styles.ground}>
          <DrawnRows
            rows={rows}
            rowHeight={ROW_HEIGHT}
            scrollArea={area}
            overscan={2}
            kept={String(Math.floor((drag.from ?? reached) / columns))}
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
                      isReached={index === reached}
                      onReach={setReached}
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
