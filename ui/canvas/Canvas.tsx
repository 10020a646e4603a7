import { type PointerEvent, useRef } from 'react'
import { FaceView } from '../face/FaceView'
import { useAppSelector, useAppStore } from '../store/hooks'
import { getCurrentScene } from '../store/select/face'
import { getSelectedIds } from '../store/select/selection'
import { changeCurrentElements } from '../store/watchface/selection'
import styles from './Canvas.module.css'
import { findElementAt } from './geometry/hits'
import { moveSelected } from './gestures/move'
import { runGesture } from './gestures/runGesture'
import { Handles } from './Handles'

/** The face in the middle, and over it what shows and shapes the selection. */
export function Canvas() {
  const store = useAppStore()
  const zoom = useAppSelector(state => state.editor.zoomLevel)
  const project = useRef<HTMLDivElement>(null)

  const onPointerDown = (event: PointerEvent) => {
    const corner = project.current?.getBoundingClientRect()
    if (event.button !== 0 || !corner) {
      return
    }
    const point = { x: (event.clientX - corner.x) / zoom, y: (event.clientY - corner.y) / zoom }
    const hit = findElementAt(getCurrentScene(store.getState()), point)
    if (!hit) {
      store.dispatch(changeCurrentElements({ elements: [] }))
      return
    }
    if (!getSelectedIds(store.getState()).includes(hit.id)) {
      store.dispatch(changeCurrentElements({ elements: [hit.id] }))
    }
    runGesture(store, event.nativeEvent, event.currentTarget, moveSelected(store, zoom))
  }

  return (
    <main className={styles.viewer} onPointerDown={onPointerDown}>
      <div ref={project} className={styles.project} style={{ scale: zoom }}>
        <FaceView isEditable />
        <Handles />
      </div>
    </main>
  )
}
