import type { PropertyChange, PropertyName, PropertyValue } from '../../../share/types/propertyChange'
import type { HandMovement } from '../../../share/types/propertyValues'
import { getOwn } from '../../../share/util/objects'
import { RotationSources } from '../../model/elements/rotationSources'
import { getCubicBezier } from '../../model/elements/tensionCurve'
import type { RootState } from '../../store/rootReducer'
import * as values from '../../store/select/behaviorValues'
import { getRotationExpressionValues } from '../../store/select/expressionValues'
import { currentElementsTypes } from '../../store/select/selection'
import { setCurrentAnalogClockTimezone } from '../../store/watchface/clocks'
import { setCurrentElementsProperty } from '../../store/watchface/properties'
import { type Edit, editProperty } from './edit'

/** A hand whose angle follows the watch by a tag can't follow it by itself as well. */
export const isAngleTagged = (state: RootState): boolean => getRotationExpressionValues(state).some(Boolean)

export const appliedEdit = editProperty('rotation', 'enabled', values.getRotationEnabledValues, {
  isLocked: isAngleTagged,
})

/** The source of a free hand, which then turns as hands with that source usually do. */
export const sourceEdit: Edit<string> = {
  getValues: values.getRotationSyncWiths,
  change: syncWith => {
    const source = getOwn(RotationSources, syncWith)
    if (!source) {
      return []
    }
    const { roundCount, startValue, endValue } = source
    const rest = { movement: 'normal', direction: 'CW', sweepFrequency: '15' } as const
    return setHand({ roundCount, subAngle: 0, startValue, endValue, syncWith, ...rest })
  },
}

/** The watch can only sweep or spring over a whole minute. */
const ONE_ROUND_A_MINUTE = { roundCount: 1, subAngle: 0, startValue: 0, endValue: 60, direction: 'CW' } as const

export const isAnimated = (movement: HandMovement | undefined): boolean =>
  movement === 'sweep' || movement === 'tension'

export const handMovementEdit: Edit<HandMovement> = {
  getValues: values.getRotationMovements,
  change: (movement, state) => {
    const isFree = currentElementsTypes(state).every(type => type === 'analogHandCustom')
    return setHand({ movement, ...(isFree && isAnimated(movement) && ONE_ROUND_A_MINUTE) })
  },
}

/** Seconds that a springing hand takes for its way. */
const TENSION_DURATION = 0.1

/** The tension in per cent. The curve follows from it. */
export const tensionEdit: Edit<number> = {
  getValues: values.getRotationTensionStrengths,
  change: tensionStrength =>
    setHand({
      tensionStrength,
      tensionDuration: TENSION_DURATION,
      tensionFunction: getCubicBezier(tensionStrength, TENSION_DURATION),
    }),
}

export const roundCountEdit = editProperty('rotation', 'roundCount', values.getRotationRoundCounts)
export const subAngleEdit = editProperty('rotation', 'subAngle', values.getRotationSubAngles)
export const directionEdit = editProperty('rotation', 'direction', values.getRotationDirections)
export const startValueEdit = editProperty('rotation', 'startValue', values.getRotationStartValues)
export const endValueEdit = editProperty('rotation', 'endValue', values.getRotationEndValues)
export const sweepFrequencyEdit = editProperty('rotation', 'sweepFrequency', values.getRotationSweepFrequencies)

/** The time zone of a free hand, or of a whole clock. */
export const handTimeZoneEdit: Edit<string> = {
  getValues: values.getRotationTimeZoneValues,
  change: timeZone => [setCurrentAnalogClockTimezone({ timeZone })],
  isLocked: isAngleTagged,
}

type HandValues = { [Name in PropertyName<'rotation'>]?: PropertyValue<'rotation', Name> }

const setHand = (all: HandValues) =>
  Object.entries(all).map(([propName, propValue]) =>
    setCurrentElementsProperty({ category: 'rotation', propName, propValue } as PropertyChange),
  )
