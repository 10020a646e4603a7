import type { GyroAxis, GyroTilt } from '../../../share/types/propertyValues'
import { isElementDigitalClock } from '../../model/elements/elementTypes'
import type { RootState } from '../rootReducer'
import { selectCategory, selectProperty, selectValues } from './selectedValues'

// Index rings

export const getIndexTypeValues = selectProperty('index', 'indexType')
export const getRangeStartValues = selectProperty('index', 'rangeStart')
export const getRangeEndValues = selectProperty('index', 'rangeEnd')
export const getIndexNumberValues = selectProperty('index', 'number')

// Hands

export const getRotationEnabledValues = selectProperty('rotation', 'enabled')
export const getRotationTimeZoneValues = selectProperty('rotation', 'timezone')
export const getRotationMovements = selectProperty('rotation', 'movement')
export const getRotationSweepFrequencies = selectProperty('rotation', 'sweepFrequency')
export const getRotationTensionStrengths = selectProperty('rotation', 'tensionStrength')
export const getRotationDirections = selectProperty('rotation', 'direction')
export const getRotationStartValues = selectProperty('rotation', 'startValue')
export const getRotationEndValues = selectProperty('rotation', 'endValue')
export const getRotationRoundCounts = selectProperty('rotation', 'roundCount')
export const getRotationSubAngles = selectProperty('rotation', 'subAngle')
export const getRotationSyncWiths = selectProperty('rotation', 'syncWith')

// Pictures

export const getResourceValues = selectValues(
  ({ categories }) => categories.image?.properties.image?.value ?? categories.multimedia?.properties.multimedia?.value,
)
export const getAdjustmentColorValuesWithCategory = selectProperty('image', 'adjustmentColor')

// Dates and clocks

export const getIcuDateFormatValues = selectProperty('date', 'icuFormat')
export const getDateTimeZoneValues = selectProperty('date', 'timezone')
export const getDateLocaleCalendarValues = selectProperty('date', 'localCalendar')
export const getDateLanguageValues = selectProperty('date', 'language')
export const getDateTimeSourceTypeValues = selectValues(
  ({ categories }) => categories.date?.properties.timeSource?.value.type,
)
export const getDateTimeSourceDaysValues = selectValues(
  ({ categories }) => categories.date?.properties.timeSource?.value.daysOffset,
)
export const getDateTimeSourceHoursValues = selectValues(
  ({ categories }) => categories.date?.properties.timeSource?.value.hoursOffset,
)
const getCurrentDateCategories = selectCategory('date')
const areTimeSources =
  (type: string) =>
  (state: RootState): boolean =>
    getCurrentDateCategories(state).every(({ properties }) => properties.timeSource?.value.type === type)
export const hasEveryElementsHoursOffset = areTimeSources('hours')
export const hasEveryElementsDaysOffset = areTimeSources('days')

export const getDigitalClockTypeTimeZoneValues = selectProperty('digitalClockType', 'timezone')
export const getDigitalClockTypeLocalCalendarValues = selectProperty('digitalClockType', 'localCalendar')
export const getDigitalClockTypeHourFormatValues = selectProperty('digitalClockType', 'hourFormat')
export const getDigitalClockTypeLeadingZeroValues = selectProperty('digitalClockType', 'leadingZero')
export const getDigitalClockTypeLanguageValues = selectProperty('digitalClockType', 'language')
export const getDigitalClockColonBlinkEffectValues = selectValues(element => {
  const { digitalClockType, colon } = element.categories
  return (isElementDigitalClock(element) ? digitalClockType : colon)?.properties.blinkEffect?.value
})

// Animations

export const getTriggerPlayOptions = selectProperty('trigger', 'play')
export const getTriggerPlayDelays = selectProperty('trigger', 'delay')
export const getTriggerAutoReplayStates = selectProperty('trigger', 'autoReplay')
export const getTriggerRepeatDelayStates = selectProperty('trigger', 'repeatDelay')
export const getTriggerRewindStates = selectProperty('trigger', 'rewind')
export const getTriggerHideBeforePlayStates = selectProperty('trigger', 'hideBeforePlay')
export const getTriggerHideAfterPlayStates = selectProperty('trigger', 'hideAfterPlay')
export const getTriggerUseThumbnailAsIdles = selectProperty('trigger', 'useThumbnailAsIdle')

// Tilt

type Side = 'negative' | 'positive'

export const getGyroEnabledValues = selectProperty('gyro', 'enabled')
export const selectGyroAxis = (axis: 'x' | 'y') => selectProperty('gyro', axis === 'x' ? 'xAxis' : 'yAxis')
/** One figure of the tilt, such as the farthest move. */
export const selectGyroTilt = <Name extends keyof GyroTilt>(axis: 'x' | 'y', side: Side, name: Name) =>
  selectValues(({ categories }): GyroTilt[Name] | undefined => {
    const value: GyroAxis | undefined = categories.gyro?.properties[axis === 'x' ? 'xAxis' : 'yAxis'].value
    return value?.[side][name]
  })
