import {
  MAX_DAYS_OFFSET_VALUE,
  MAX_HOURS_OFFSET_VALUE,
  MIN_DAYS_OFFSET_VALUE,
  MIN_HOURS_OFFSET_VALUE,
} from '../../../share/constant/limits'
import type { TimeSource } from '../../../share/types/propertyValues'
import { IcuDateFormatOptions } from '../../data/expression/icuDateFormats'
import { LocalCalendar } from '../../data/time/calendars'
import { TimeZoneOptions } from '../../data/time/timeZoneTable'
import { useStateValue } from '../../store/hooks'
import { hasEveryElementsDaysOffset, hasEveryElementsHoursOffset } from '../../store/select/behaviorValues'
import { getUnsupportedIcuDateTimeSource } from '../../store/select/plugins'
import { isEverySelectedElementIcuDate } from '../../store/select/selection'
import * as clocks from '../edits/clocks'
import { NumberRow } from '../rows/NumberRow'
import styles from '../rows/rows.module.css'
import { SelectRow } from '../rows/SelectRow'
import { LanguageRow } from './LanguageRow'

/** The form and language of dates. Dates without a pattern show what the designer has written. */
export function DateSettings() {
  const hasPattern = useStateValue(isEverySelectedElementIcuDate)
  return (
    <>
      {hasPattern && <SelectRow edit={clocks.icuFormatEdit} title="ICU Format" options={IcuDateFormatOptions} />}
      <SelectRow edit={clocks.dateTimeZoneEdit} title="Time Zone" options={TimeZoneOptions} />
      <SelectRow edit={clocks.dateCalendarEdit} title="Local Calendar" options={LocalCalendar} />
      {hasPattern && <Moment />}
      <LanguageRow edit={clocks.dateLanguageEdit} />
    </>
  )
}

const TIME_SOURCES: readonly { label: string; value: TimeSource['type'] }[] = [
  { label: 'Current Time', value: 'current' },
  { label: 'Last Updated Time (Weather)', value: 'weatherLastUpdated' },
  { label: 'Hours', value: 'hours' },
  { label: 'Days', value: 'days' },
]
const HOURS = { symbol: 'H', min: MIN_HOURS_OFFSET_VALUE, max: MAX_HOURS_OFFSET_VALUE, decimalPoint: 0 }
const DAYS = { symbol: 'D', min: MIN_DAYS_OFFSET_VALUE, max: MAX_DAYS_OFFSET_VALUE, decimalPoint: 0 }

/** The moment that the dates show: now, or so long after. */
function Moment() {
  const { hasHours, hasDays, unsupported } = useStateValue(state => ({
    hasHours: hasEveryElementsHoursOffset(state),
    hasDays: hasEveryElementsDaysOffset(state),
    unsupported: getUnsupportedIcuDateTimeSource(state),
  }))
  const options = TIME_SOURCES.filter(({ value }) => !unsupported.includes(value))
  return (
    <div className={hasHours || hasDays ? styles.two : undefined}>
      <SelectRow edit={clocks.timeSourceEdit} title="Time Source" options={options} />
      {hasHours && <NumberRow edit={clocks.hoursEdit} title="Hours" {...HOURS} />}
      {hasDays && <NumberRow edit={clocks.daysEdit} title="Days" {...DAYS} />}
    </div>
  )
}
