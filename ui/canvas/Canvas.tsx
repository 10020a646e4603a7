import { type MouseEvent, type PointerEvent, useEffect, useRef } from 'react'
import { getCanvasMenu } from '../command/canvasMenu'
import { classes } from '../controls/classes'
import { ContextualMenu } from '../controls/menu/ContextualMenu'
import { FaceView } from '../face/FaceView'
import { changeContextualMenuState } from '../store/editor/editor'
import { useAppSelector, useAppStore } from '../store/hooks'
import { isAodMode } from '../store/select/face'
import { GlobalShortcutName, rebaseKeyboard } from '../store/shortcuts'
import styles from './Canvas.module.css'
import { pressCanvas } from './gestures/press'
import type { Mark } from './gestures/stage'
import { Handles } from './Handles'
import { showView } from './showView'
import { Veil } from './Veil'

const MENU_ID = 'preview'

/** The face in the middle, and over it what shows and shapes the selection. */
export function Canvas() {
  const store = useAppStore()
  const viewer = useRef<HTMLElement>(null)
  const project = useRef<HTMLDivElement>(null)
  const handles = useRef<HTMLDivElement>(null)
  const marks = { band: useRef<SVGPathElement>(null), snap: useRef<SVGPathElement>(null) }
  useEffect(() => {
    if (viewer.current && project.current && handles.current) {
      return showView(store, { viewer: viewer.current, project: project.current, handles: handles.current })
    }
  }, [store])

  const draw = (mark: Mark, path: string) => marks[mark].current?.setAttribute('d', path)
  const press = ({ currentTarget, nativeEvent }: PointerEvent<HTMLElement>) => {
    // A panel may have taken the keys.
    store.dispatch(rebaseKeyboard(GlobalShortcutName))
    pressCanvas({ store, viewer: currentTarget, draw }, nativeEvent)
  }
  const openMenu = (event: MouseEvent) => {
    event.preventDefault()
    store.dispatch(changeContextualMenuState({ id: MENU_ID, x: event.pageX, y: event.pageY }))
  }
  return (
    <>
      <main
        ref={viewer}
        className={classes(styles.viewer, useAppSelector(isAodMode) && styles.aod)}
        onPointerDown={press}
        onMouseDown={keepFocus}
        onContextMenu={openMenu}
      >
        <div ref={project} className={styles.project}>
          <FaceView isEditable />
          <Veil />
          <div ref={handles} className={styles.handles}>
            <Handles />
            <svg className={styles.marks} aria-hidden="true">
              <path ref={marks.snap} className={styles.snap} />
              <path ref={marks.band} className={styles.band} />
            </svg>
          </div>
        </div>
      </main>
      {/* Within the canvas, React would take its presses for presses on the face. */}
      <ContextualMenu popupId={MENU_ID} menuInfos={getCanvasMenu} />
    </>
  )
}

const isInput = (target: EventTarget): boolean => target instanceof HTMLInputElement

/** A press would give the focus to a text, and with it the keys, although it is meant to pick or move it. */
function keepFocus(event: MouseEvent): void {
  if (!isInput(event.target)) {
    event.preventDefault()
    const { activeElement } = event.currentTarget.ownerDocument
    if (activeElement instanceof HTMLElement) {
      activeElement.blur()
    }
  }
}
