/*
 * Declares the property records for behaviour: how a hand turns, what a tap does and how an
 * element moves with the tilt. Each call of `makeCategory` gets a name, three flags and the
 * properties with their starting values, taken from shared definitions or written in place. Two of
 * the records carry the same name, "action", and differ in their flags and starting values.
 */
import { ChangeImageAction, ChangeMultimediaAction, OpenAppAction, SlotAction } from '../elements/tapActions'
import { makeCategory } from './categoryRecord'
import {
  ActionProperty,
  ActionTypeProperty,
  BooleanFalseProperty,
  BooleanTrueProperty,
  DEFAULT_TENSION_CUBIC_BEZIER,
  DEFAULT_TENSION_DURATION,
  FrequencyProperty,
  GyroAxisProperty,
  InteractionProperty,
  MovementProperty,
  NumberProperty,
  RotateDirectionProperty,
  RotationTypeProperty,
} from './properties'

/** The way in which a hand follows its data source. */
export const RotationCategory = makeCategory('rotation', [true, true, true], {
  enabled: BooleanTrueProperty,
  syncWith: RotationTypeProperty,
  roundCount: NumberProperty,
  subAngle: NumberProperty,
  startValue: NumberProperty,
  endValue: NumberProperty,
  direction: RotateDirectionProperty,
  movement: MovementProperty,
  sweepFrequency: FrequencyProperty,
  tensionStrength: NumberProperty,
  tensionFunction: { value: DEFAULT_TENSION_CUBIC_BEZIER },
  tensionDuration: { value: DEFAULT_TENSION_DURATION },
  timezone: { value: 'device' },
})

/**
 * Beside `action` there is one property for each kind of action. The slot's record below has the
 * same keys, so code that reads a category by the name "action" finds the same properties in both.
 */
export const ActionCategory = makeCategory('action', [false, true, true], {
  enabled: BooleanFalseProperty,
  interaction: InteractionProperty,
  actionType: ActionTypeProperty,
  action: ActionProperty,
  actionOpenApp: OpenAppAction,
  actionChangeImage: ChangeImageAction,
  actionChangeMultimedia: ChangeMultimediaAction,
})

/** A tap on a complication slot, which the designer can't change. */
export const CustomOpenAppActionCategory = makeCategory('action', [false, true, false], {
  enabled: BooleanTrueProperty,
  interaction: InteractionProperty,
  actionType: { value: 'openApp' },
  action: { value: SlotAction },
  actionOpenApp: SlotAction,
  actionChangeImage: ChangeImageAction,
  actionChangeMultimedia: ChangeMultimediaAction,
})

/** Movement with the watch's tilt. */
export const GyroCategory = makeCategory('gyro', [false, true, true], {
  enabled: BooleanFalseProperty,
  xAxis: GyroAxisProperty,
  yAxis: GyroAxisProperty,
})
