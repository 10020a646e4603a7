import type { DataSources } from '../../share/types/dataSources'
import type { ProfileType } from '../../share/types/projectDocument'
import { memoize } from '../../share/util/memoize'
import {
  DEFAULT_HOUR,
  DEFAULT_MILLISECOND,
  DEFAULT_MINUTE,
  DEFAULT_SECOND,
  DEFAULT_TIMEOPTION,
  getDefaultDate,
  newDataSources,
} from './dataSources'
import { getBatteryInfo, getHeartRateInfo, getStepInfoByStepCount } from './sensors'
import { getTotalTimeInfo } from './time/totalTimeInfo'
import { getUnsupportedDataSources } from './unsupportedDataSources'

/** The watch data of pictures, which all show the same good day. The record is the same one for the same time. */
export const getPreviewData = memoize(
  (
    profile: ProfileType,
    hour: number = DEFAULT_HOUR,
    minute: number = DEFAULT_MINUTE,
    second: number = DEFAULT_SECOND,
    year?: number,
    monthIndex?: number,
  ): DataSources => {
    const date = getDefaultDate(year, monthIndex)
    date.setHours(hour, minute, second, DEFAULT_MILLISECOND)
    return newDataSources({
      ...getBatteryInfo(100, false),
      ...getStepInfoByStepCount(3457, 10_000),
      ...getHeartRateInfo(89),
      ...getTotalTimeInfo(date, DEFAULT_TIMEOPTION),
      ...getUnsupportedDataSources(profile),
    })
  },
  100,
)
