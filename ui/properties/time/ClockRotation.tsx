import { TimeZoneOptions } from '../../data/time/timeZoneTable'
import { useAppSelector } from '../../store/hooks'
import { getRotationEnabledValues } from '../../store/select/behaviorValues'
import { currentElementsTypes } from '../../store/select/selection'
import { handTimeZoneEdit } from '../edits/hands'
import { SelectRow } from '../rows/SelectRow'
import { HandSettings } from './HandSettings'

/** The movement of clocks and hands with the time. A free hand can follow other things as well. */
export function ClockRotation() {
  const type = useAppSelector(state => currentElementsTypes(state)[0])
  const isTurning = useAppSelector(state => getRotationEnabledValues(state).every(Boolean))
  return (
    <>
      {type !== 'analogClock' && <HandSettings isFree={type === 'analogHandCustom'} />}
      {type !== 'analogHandSec' && isTurning && (
        <SelectRow edit={handTimeZoneEdit} title="Time Zone" options={TimeZoneOptions} />
      )}
    </>
  )
}
