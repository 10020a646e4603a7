import type { Shape } from '../../store/editor/state'
import { useAppSelector } from '../../store/hooks'
import { getRunPreviewDeviceShapeType } from '../../store/select/editor'
import { getIsCropped, getPreviewShape } from '../../store/select/settings'

/** The watch that the designer has chosen to see the face on, and the ground that it has there. */
export function usePreviewShapes(): { deviceShape: Shape; shape: Shape } {
  const deviceShape = useAppSelector(getRunPreviewDeviceShapeType)
  const projectShape = useAppSelector(getPreviewShape)
  const isCropped = useAppSelector(getIsCropped)
  return { deviceShape, shape: deviceShape === 'circle' || isCropped ? 'circle' : projectShape }
}
