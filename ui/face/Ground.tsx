import { colorToHex } from '../../share/util/colors'
import { useAppSelector } from '../store/hooks'
import { getSceneBackground } from '../store/select/face'
import { getLowestLayerColor } from '../store/select/plugins'
import { getSetting } from '../store/select/settings'
import styles from './FaceView.module.css'
import { useSurface } from './surface'

/** The watch behind the elements. Where its colour lets light through, the canvas shows a chequerboard. */
export function Ground() {
  const { isEditable, isAlwaysOn, shape } = useSurface()
  const { width, height } = useAppSelector(getSetting)
  const color = useAppSelector(state => getSceneBackground(state, isAlwaysOn))
  const lowest = useAppSelector(getLowestLayerColor)
  const draw = (fill: string, stroke = 'none') =>
    shape === 'circle' ? (
      <circle cx={width / 2} cy={height / 2} r={width / 2 - 1} fill={fill} stroke={stroke} />
    ) : (
      <rect width={width} height={height} fill={fill} stroke={stroke} />
    )
  return (
    <svg className={styles.ground} width={width} height={height} aria-hidden="true">
      {color.a < 255 && draw(isEditable ? 'url(#transparent_bg)' : lowest)}
      {draw(colorToHex(color), isEditable ? 'var(--watch-edge)' : undefined)}
      {isEditable && <Checks />}
    </svg>
  )
}

const Checks = () => (
  <defs>
    <pattern id="transparent_bg" width="20" height="20" patternUnits="userSpaceOnUse">
      <path fill="#fff" d="M0 0h20v20H0z" />
      <path fill="#ccc" d="M0 0h10v10H0zM10 10h10v10H10z" />
    </pattern>
  </defs>
)
