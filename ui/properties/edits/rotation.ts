import { getPropertyDisabledValue } from '../../store/select/complicationData'
import { getRotationExpressionValues } from '../../store/select/expressionValues'
import { getRotationValues } from '../../store/select/geometryValues'
import { editProperty, editTags } from './edit'

/** Degrees, clockwise. */
export const rotationEdit = {
  ...editProperty('rotate', 'rotation', getRotationValues, { isLocked: getPropertyDisabledValue }),
  tags: editTags('rotate', 'rotation', getRotationExpressionValues),
}
