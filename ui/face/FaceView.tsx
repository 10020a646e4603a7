import { type PointerEvent, useId } from 'react'
import { useAppSelector, useAppStore, useChildIds } from '../store/hooks'
import { getCurrentSceneId, isAodMode } from '../store/select/face'
import { getViewPreferenceData } from '../store/select/preferences'
import { getPreviewShape, getSetting } from '../store/select/settings'
import { ElementBox } from './ElementBox'
import styles from './FaceView.module.css'
import { Ground } from './Ground'
import { LayerBoundary } from './LayerBoundary'
import { useSurfaceMoment } from './moment'
import { type Surface, SurfaceContext, type SurfaceOptions, useSame } from './surface'
import { useCustomFonts } from './useCustomFonts'
import { NOTHING_AROUND } from './values/surroundings'

/** The open document's current scene, in the size of the project. */
export function FaceView(options: SurfaceOptions) {
  const childIds = useChildIds(useAppSelector(getCurrentSceneId))
  const { width, height } = useAppSelector(getSetting)
  const surface = useNewSurface(options)
  const node = useCustomFonts()
  const { elementHighlightVisibility } = useAppSelector(getViewPreferenceData)
  const isHighlighting = surface.isEditable && elementHighlightVisibility
  return (
    <SurfaceContext value={surface}>
      <div
        ref={node}
        className={surface.isEditable ? styles.canvas : styles.face}
        style={{ width, height }}
        onPointerOver={isHighlighting ? highlight : undefined}
      >
        {!surface.isBare && <Ground />}
        {childIds.map(id => (
          <LayerBoundary key={id} id={id}>
            <ElementBox id={id} around={NOTHING_AROUND} />
          </LayerBoundary>
        ))}
      </div>
    </SurfaceContext>
  )
}

/** The same record as long as it holds the same, so that the surface can be drawn again without all its elements. */
function useNewSurface(options: SurfaceOptions): Surface {
  const store = useAppStore()
  const moment = useSurfaceMoment(options.moment)
  const id = useId()
  const editorMode = useAppSelector(isAodMode)
  const projectShape = useAppSelector(getPreviewShape)
  const view = useAppSelector(getViewPreferenceData)
  const elementIds = useSame(options.elementIds)
  const { isEditable = false, isAlwaysOn = editorMode, ignoresConditions = isEditable, shape = projectShape } = options
  return useSame({
    ...options,
    ...{ store, moment, elementIds, isEditable, isAlwaysOn, ignoresConditions, shape },
    isStored: isEditable,
    hasOutlines: isEditable && view.elementOutlineVisibility,
    hasLabels: isEditable && view.elementOutlineWithLabelVisibility,
    id: isEditable ? '' : id,
  })
}

/** The box of the layer under the pointer. Masked layers have no id, and so none. */
function findBox({ target, currentTarget }: PointerEvent): Element | undefined {
  const box = (target as Element).closest('div[id]')
  return box && currentTarget.contains(box) ? box : undefined
}

/** Marks a layer until the pointer goes on, wherever: a press can open the layer, which then gets no `pointerout`. */
function highlight(event: PointerEvent): void {
  const box = findBox(event)
  box?.setAttribute('data-hovered', '')
  for (const type of ['pointerout', 'pointerover']) {
    const end = () => box?.removeAttribute('data-hovered')
    box?.ownerDocument.addEventListener(type, end, { capture: true, once: true })
  }
}
