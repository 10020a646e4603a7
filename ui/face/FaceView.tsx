import { useId } from 'react'
import { useAppSelector, useChildIds } from '../store/hooks'
import { getCurrentSceneId, isAodMode } from '../store/select/face'
import { ElementBox } from './ElementBox'
import styles from './FaceView.module.css'
import { Ground } from './Ground'
import { MomentContext, useOwnMoment } from './moment'
import { type Surface, SurfaceContext, type SurfaceOptions, useSame } from './surface'
import { NOTHING_AROUND } from './values/surroundings'

/** The open document's current scene, in the size of the project. */
export function FaceView({ moment, ...options }: SurfaceOptions) {
  const sceneId = useAppSelector(getCurrentSceneId)
  const { width, height } = useAppSelector(state => state.setting)
  const { elementIds } = options
  const ids = useChildIds(sceneId).filter(id => elementIds?.includes(id) ?? true)
  const surface = useNewSurface(options)
  return (
    <SurfaceContext value={surface}>
      <MomentContext value={useOwnMoment(moment)}>
        <div className={`${styles.face} ${surface.isEditable ? styles.isEditable : ''}`} style={{ width, height }}>
          {!elementIds && <Ground />}
          {ids.map(id => (
            <ElementBox key={id} id={id} around={NOTHING_AROUND} />
          ))}
        </div>
      </MomentContext>
    </SurfaceContext>
  )
}

/** The same record as long as it holds the same, so that the surface can be drawn again without all its elements. */
function useNewSurface(options: Omit<SurfaceOptions, 'moment'>): Surface {
  const id = useId()
  const editorMode = useAppSelector(isAodMode)
  const { isEditable = false, isAlwaysOn = editorMode, ignoresConditions = isEditable } = options
  return useSame({
    ...options,
    isEditable,
    isAlwaysOn,
    ignoresConditions,
    isStored: isEditable,
    id: isEditable ? '' : id,
  })
}
