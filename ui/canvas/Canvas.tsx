import { type MouseEvent, type PointerEvent, useLayoutEffect, useRef } from 'react'
import type { Point } from '../../share/types/geometry'
import { getCanvasMenu } from '../command/canvasMenu'
import { dropFiles } from '../command/droppedFiles'
import { classes } from '../controls/classes'
import { ContextualMenu } from '../controls/menu/ContextualMenu'
import { isMainPress } from '../controls/modifiers'
import { useFileDrop } from '../controls/useDropPlace'
import { FaceView } from '../face/FaceView'
import { changeContextualMenuState } from '../store/editor/editor'
import { useAppSelector, useAppStore } from '../store/hooks'
import { hasGradientHandles } from '../store/select/colorValues'
import { getIsHandToolEnabled } from '../store/select/editor'
import { isAodMode } from '../store/select/face'
import { getPreviewGridVisibility, getRulerVisibility } from '../store/select/preferences'
import { GlobalShortcutName, rebaseKeyboard } from '../store/shortcuts'
import { Axes } from './aids/Axes'
import { Grid } from './aids/Grid'
import { Guides } from './aids/Guides'
import { Rulers } from './aids/Rulers'
import styles from './Canvas.module.css'
import { GradientHandles } from './GradientHandles'
import { pressGradient } from './gestures/gradient'
import { type Axis, dragGuide } from './gestures/guide'
import { pressCanvas } from './gestures/press'
import { followPointer, type Gesture } from './gestures/runGesture'
import { dragFace } from './gestures/scroll'
import type { Stage } from './gestures/stage'
import { Handles } from './Handles'
import { MarkLabel, Marks, useMarks } from './Marks'
import { MenuKey } from './MenuKey'
import { SpokenPlace } from './SpokenPlace'
import { showView } from './showView'
import { Veil } from './Veil'

const MENU_ID = 'preview'

/** The face in the middle, over it the selection with its handles, and around it the rulers. */
export function Canvas() {
  const store = useAppStore()
  const viewer = useRef<HTMLElement>(null)
  const project = useRef<HTMLDivElement>(null)
  const handles = useRef<HTMLDivElement>(null)
  const marks = useMarks()
  const isGradient = useAppSelector(hasGradientHandles)
  // A layout effect comes before the other views follow the store: they learn of a zoom and its centring at once.
  useLayoutEffect(() => {
    if (viewer.current && project.current && handles.current) {
      return showView(store, { viewer: viewer.current, project: project.current, handles: handles.current })
    }
  }, [store])

  const getStage = (): Stage => ({ store, viewer: viewer.current as HTMLElement, ...marks })
  /** Takes the keys back from a panel. The dialog of a gradient keeps them. */
  const takeKeys = () => {
    if (!isGradient) {
      store.dispatch(rebaseKeyboard(GlobalShortcutName))
    }
  }
  const press = ({ nativeEvent }: PointerEvent) => {
    takeKeys()
    const pressFace = isGradient ? pressGradient : pressCanvas
    pressFace(getStage(), nativeEvent)
  }
  /** For a press on guides, rulers or the hand tool, which comes before one on the face. */
  const follow = (event: PointerEvent, gesture: Gesture, isEverywhere: boolean) => {
    event.stopPropagation()
    takeKeys()
    if (isMainPress(event)) {
      followPointer(getStage(), event.nativeEvent, gesture, { isEverywhere })
    }
  }
  const pressGuide = (axis: Axis, event: PointerEvent, guide?: number) =>
    follow(event, dragGuide(getStage(), axis, event.nativeEvent, guide), true)
  const openMenu = ({ x, y }: Point) => store.dispatch(changeContextualMenuState({ id: MENU_ID, x, y }))
  const isAod = useAppSelector(isAodMode)
  return (
    <div className={styles.canvas}>
      {useAppSelector(getRulerVisibility) && <Rulers onPress={pressGuide} />}
      <main
        ref={viewer}
        className={classes(styles.viewer, isAod && styles.aod)}
        onPointerDown={press}
        onMouseDown={isGradient ? event => event.preventDefault() : keepFocus}
        onContextMenu={event => {
          event.preventDefault()
          openMenu({ x: event.pageX, y: event.pageY })
        }}
        {...useFileDrop(files => void dropFiles(store, files))}
      >
        <div ref={project} className={styles.project}>
          <FaceView isEditable />
          <div ref={handles} className={styles.handles}>
            <Veil />
            <Axes />
            <Guides onPress={pressGuide} />
            {isGradient ? <GradientHandles /> : <Handles />}
            <Marks marks={marks} />
          </div>
        </div>
        {useAppSelector(getPreviewGridVisibility) && <Grid />}
        {useAppSelector(getIsHandToolEnabled) && (
          <div
            className={styles.hand}
            onPointerDown={event => follow(event, dragFace(getStage(), event.nativeEvent), false)}
          />
        )}
      </main>
      <MarkLabel marks={marks} />
      <SpokenPlace />
      <MenuKey getViewer={() => viewer.current as HTMLElement} openMenu={openMenu} />
      {/* Not within the canvas, where React would take presses on the menu for presses on the face. */}
      <ContextualMenu popupId={MENU_ID} menuInfos={getCanvasMenu} />
    </div>
  )
}

/** A press would give the focus to a text, and with it the keys, although it is meant to pick or move it. */
function keepFocus(event: MouseEvent): void {
  if (!(event.target instanceof HTMLInputElement)) {
    event.preventDefault()
    const { activeElement } = event.currentTarget.ownerDocument
    if (activeElement instanceof HTMLElement) {
      activeElement.blur()
    }
  }
}
