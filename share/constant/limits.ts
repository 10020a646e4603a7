/** Bounds of what a designer can enter. */
export const MAX_ANIMAION_IMAGE_COUNT = 3000
/** The light of the always-on mode, in per cent of a white screen. */
export const MAX_OPR_LIMIT = 15
/** The light from which on a pixel may burn in, in per cent. */
export const NORMAL_OPR = 7.5
export const MAX_ROTATE_ANGLE = 36000
export const MIN_ROTATE_ANGLE = -36000

export const MAX_BOUND_PROPERTY_VALUE = 2 ** 15
export const MAX_PIVOT_VALUE = MAX_BOUND_PROPERTY_VALUE
export const MIN_PIVOT_VALUE = -MAX_BOUND_PROPERTY_VALUE
export const MAX_POSITION_VALUE = MAX_BOUND_PROPERTY_VALUE
export const MIN_POSITION_VALUE = -MAX_BOUND_PROPERTY_VALUE
export const MAX_DIMENSION_VALUE = MAX_BOUND_PROPERTY_VALUE
export const MIN_DIMENSION_VALUE = 1
export const MAX_STROKE_THICKNESS_VALUE = 50

export const MAX_STEP_GOAL = 50000
export const MIN_ZOOM = 0.5
export const MAX_ZOOM = 4
export const MAX_TEXT_INPUT_LENGTH = 10000
/** Characters in the name of a layer. */
export const MAX_LABEL_NAME_LENGTH = 255
/** Images for each kind of hand. */
export const MAX_ANALOG_CLOCK_HAND_COUNT = 2
/** Styles of one element, and options of one style group. */
export const MAX_STYLE_COUNT = 10
/** Images or animations that one tap action goes through. */
export const MAX_SUB_RESOURCE_COUNT = MAX_STYLE_COUNT

/** The farthest hour or day for which a forecast can be asked; also the length of the simulated forecasts. */
export const MAX_HOURS_OFFSET_VALUE = 23
export const MIN_HOURS_OFFSET_VALUE = 1
export const MAX_DAYS_OFFSET_VALUE = 6
export const MIN_DAYS_OFFSET_VALUE = 1
export const MAX_WTHR_UV_INDEX = 11
/** The highest number of a weather condition. */
export const MAX_WTHR_COND = 15
