import { useAppSelector } from '../../store/hooks'
import { getPreviewAxesVisibility } from '../../store/select/preferences'
import { getProjectHeight, getProjectWidth } from '../../store/select/settings'
import styles from './aids.module.css'

/** Two lines through the middle of the face. */
export function Axes() {
  const isShown = useAppSelector(getPreviewAxesVisibility)
  const x = useAppSelector(getProjectWidth) / 2 - 1
  const y = useAppSelector(getProjectHeight) / 2 - 1
  return (
    isShown && (
      <svg className={styles.axes} aria-hidden="true">
        <rect x={x} y={-3000} width="1" height="10000" />
        <rect x={-3000} y={y} width="10000" height="1" />
      </svg>
    )
  )
}
