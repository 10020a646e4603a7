import { round } from '../../share/util/math'
import { useAppSelector } from '../store/hooks'
import { getPreviewShape, getPreviewZoomProperty, getProjectHeight, getProjectWidth } from '../store/select/settings'
import styles from './FacePreview.module.css'
import { FaceView } from './FaceView'
import type { SurfaceOptions } from './surface'

/** The face as a picture of that width, cut to the shape of the watch. */
export function FacePreview({ width, ...options }: SurfaceOptions & { width: number }) {
  const scale = useAppSelector(getPreviewZoomProperty(width))
  const height = round(useAppSelector(getProjectHeight) * scale)
  const isSquare = useAppSelector(state => getProjectWidth(state) === getProjectHeight(state))
  const shape = useAppSelector(getPreviewShape)
  return (
    <div className={styles[shape]} style={{ width, height: isSquare ? width : height }}>
      <div className={styles.scaled} style={{ scale }}>
        <FaceView {...options} />
      </div>
    </div>
  )
}
