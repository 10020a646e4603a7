import type { GyroTilt } from '../../../share/types/propertyValues'
import { createListSelector } from '../../store/createDocumentSelector'
import { getGyroEnabledValues, selectGyroAxis, selectGyroTilt } from '../../store/select/behaviorValues'
import { getSelectedIds } from '../../store/select/selection'
import { updateGyroAxis, updateGyroAxisEnabled } from '../../store/watchface/properties'
import { type Edit, editProperty } from './edit'

export type TiltAxis = 'x' | 'y'
export type TiltSide = 'negative' | 'positive'

export const tiltAppliedEdit = editProperty('gyro', 'enabled', getGyroEnabledValues)

/** Whether the element answers this axis. The settings of an axis stay while it does not. */
export const editTiltAxis = (type: TiltAxis): Edit<boolean> => ({
  getValues: createListSelector([selectGyroAxis(type)], axes => axes.map(({ enabled }) => enabled)),
  change: (value, state) => getSelectedIds(state).map(id => updateGyroAxisEnabled({ id, type, value })),
})

/** One figure of the element at the end of a side's range, or that end itself. */
export const editTilt = (type: TiltAxis, rangeType: TiltSide, property: keyof GyroTilt): Edit<number> => ({
  getValues: selectGyroTilt(type, rangeType, property),
  change: (value, state) => getSelectedIds(state).map(id => updateGyroAxis({ id, type, rangeType, property, value })),
})
