import type { HourFormat } from '../../../share/types/propertyValues'
import { LocalCalendar } from '../../data/time/calendars'
import { TimeZoneOptions } from '../../data/time/timeZoneTable'
import { useStateValue } from '../../store/hooks'
import { getEnabledDigitalClockProperties } from '../../store/select/textValues'
import * as clocks from '../edits/clocks'
import type { Edit } from '../edits/edit'
import { CheckRow } from '../rows/CheckRow'
import { SelectRow } from '../rows/SelectRow'
import { LanguageRow } from './LanguageRow'

const HOUR_FORMATS: readonly { label: string; value: HourFormat }[] = [
  { label: 'Sync with Device', value: 'SYNC_TO_DEVICE' },
  { label: '12 hr', value: '12' },
  { label: '24 hr', value: '24' },
]

/** The form of digital clocks, as far as all selected ones can have it. A colon can only blink. */
export function DigitalClockType({ blinkingEdit }: { blinkingEdit: Edit<boolean> }) {
  const shown = useStateValue(getEnabledDigitalClockProperties)
  return (
    <>
      {shown.timezone && <SelectRow edit={clocks.clockTimeZoneEdit} title="Time Zone" options={TimeZoneOptions} />}
      {shown.localCalendar && (
        <SelectRow edit={clocks.clockCalendarEdit} title="Local Calendar" options={LocalCalendar} />
      )}
      {shown.hourFormat && <SelectRow edit={clocks.hourFormatEdit} title="Hour Format" options={HOUR_FORMATS} />}
      {shown.leadingZero && <CheckRow edit={clocks.leadingZeroEdit} title="Leading zero" />}
      {shown.blinkEffect && <CheckRow edit={blinkingEdit} title="Apply Blinking Effect" />}
      {shown.language && <LanguageRow edit={clocks.clockLanguageEdit} />}
    </>
  )
}
