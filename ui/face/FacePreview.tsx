import { X } from 'lucide-react'
import { setRunPreviewActionEventMessage } from '../store/editor/editor'
import type { Shape } from '../store/editor/state'
import { useAppDispatch, useAppSelector } from '../store/hooks'
import { getRunPreviewActionEventMessage } from '../store/select/editor'
import { isAodMode } from '../store/select/face'
import { getLowestLayerColor } from '../store/select/plugins'
import { getSetting } from '../store/select/settings'
import { getClipPath } from './clipPath'
import styles from './FacePreview.module.css'
import { FaceView } from './FaceView'
import type { SurfaceOptions } from './surface'

type FacePreviewProps = SurfaceOptions & {
  /** Pixels of the page; without it the face has its own size. */
  width?: number
  /** The face is cut out as the screen of such a watch. */
  deviceShape?: Shape
  /** The ring around the screen of a preview that runs. */
  hasRing?: boolean
}

/** The whole face in any size, cut to its shape, as the watch would show it. */
export function FacePreview({ width, deviceShape, hasRing, ...options }: FacePreviewProps) {
  const project = useAppSelector(getSetting)
  const zoom = width === undefined ? 1 : width / project.width
  const lowest = useAppSelector(getLowestLayerColor)
  const frame = {
    width: project.width * zoom,
    height: project.height * zoom,
    clipPath: deviceShape && getClipPath(deviceShape, project.width * zoom),
    background: deviceShape === 'rectangle' ? 'var(--watch)' : undefined,
  }
  const crop = project.isCropped ? getClipPath('circle', project.width) : undefined
  const face = (
    <div className={styles.frame} style={frame}>
      <div className={styles.scaled} style={{ scale: zoom, clipPath: crop, background: lowest }}>
        <FaceView {...options} />
        {options.isTappable && <Message isAlwaysOn={options.isAlwaysOn} />}
      </div>
    </div>
  )
  return hasRing ? <div className={deviceShape === 'circle' ? styles.roundRing : styles.ring}>{face}</div> : face
}

/** Names the app that a tap has opened. */
function Message({ isAlwaysOn }: Pick<SurfaceOptions, 'isAlwaysOn'>) {
  const dispatch = useAppDispatch()
  const message = useAppSelector(getRunPreviewActionEventMessage)
  const editorMode = useAppSelector(isAodMode)
  return message && !(isAlwaysOn ?? editorMode) ? (
    <div className={styles.message}>
      {message}
      <button
        type="button"
        className={styles.close}
        aria-label="Close"
        onClick={() => dispatch(setRunPreviewActionEventMessage())}
      >
        <X size={32} />
      </button>
    </div>
  ) : null
}
