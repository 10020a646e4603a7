import { colorToHex } from '../../share/util/colors'
import { useAppSelector, useChildIds } from '../store/hooks'
import { getCurrentSceneId, getSceneBackground } from '../store/select/face'
import { ElementBox } from './ElementBox'
import styles from './FaceView.module.css'

/** The open document's current scene, in the size of the project. */
export function FaceView() {
  const sceneId = useAppSelector(getCurrentSceneId)
  const { width, height } = useAppSelector(state => state.setting)
  const childIds = useChildIds(sceneId)
  return (
    <div className={styles.face} style={{ width, height }}>
      <Ground width={width} height={height} />
      {childIds.map(id => (
        <ElementBox key={id} id={id} />
      ))}
    </div>
  )
}

function Ground({ width, height }: { width: number; height: number }) {
  const shape = useAppSelector(state => state.setting.shape)
  const fill = useAppSelector(state => colorToHex(getSceneBackground(state)))
  return (
    <svg className={styles.ground} width={width} height={height} aria-hidden="true">
      {shape === 'circle' ? (
        <circle cx={width / 2} cy={height / 2} r={width / 2 - 1} fill={fill} stroke="var(--watch-edge)" />
      ) : (
        <rect width={width} height={height} fill={fill} stroke="var(--watch-edge)" />
      )}
    </svg>
  )
}
