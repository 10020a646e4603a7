import { SelectList } from '../../controls/list/SelectList'
import { changeRunPreviewDeviceShapeType } from '../../store/editor/editor'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getRunPreviewDeviceShapeType, getShapeOptions } from '../../store/select/editor'
import { getProfileType } from '../../store/select/settings'

/** The watch on which the panel and the window show the face. */
export function ShapeList({ disabled }: { disabled?: boolean }) {
  const dispatch = useAppDispatch()
  return (
    <SelectList
      label="Device shape"
      selector={getShapes}
      options={getShapeOptions(useAppSelector(getProfileType))}
      disabled={disabled}
      onChange={shape => dispatch(changeRunPreviewDeviceShapeType(shape))}
    />
  )
}
const getShapes = (state: RootState) => [getRunPreviewDeviceShapeType(state)]
