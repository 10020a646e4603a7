import { classes } from '../controls/classes'
import { useAppSelector } from '../store/hooks'
import { isAodMode } from '../store/select/face'
import { getSetting } from '../store/select/settings'
import styles from './Veil.module.css'

/** Dims the corners of the project that a round face doesn't show, and draws its edge. */
export function Veil() {
  const { width, height, isCropped } = useAppSelector(getSetting)
  const isAod = useAppSelector(isAodMode)
  const radius = width / 2
  return (
    isCropped && (
      <svg className={classes(styles.veil, isAod && styles.aod)} width={width} height={height} aria-hidden="true">
        <path
          fillRule="evenodd"
          d={`M0,0h${width}v${height}h${-width}zM0,${height / 2}a${radius},${radius} 0 1 0 ${width},0a${radius},${radius} 0 1 0 ${-width},0z`}
        />
        <circle cx={radius} cy={height / 2} r={radius} />
      </svg>
    )
  )
}
