import { LanguageOptions } from '../../../share/constant/locales'
import { isOfLanguageValueType } from '../../../share/util/languages'
import { CheckBox } from '../../controls/CheckBox'
import { ChoiceButtons } from '../../controls/ChoiceButtons'
import { CollapseComponent } from '../../controls/CollapseComponent'
import { NumberFieldWithValue } from '../../controls/fields/NumberField'
import { SelectList } from '../../controls/list/SelectList'
import * as data from '../../store/dataSource'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import { getProfileType } from '../../store/select/settings'
import {
  getChargingStatus,
  getDataSourceBatteryPercent,
  getDataSourcesAccelX,
  getDataSourcesAccelY,
  getDataSourcesDay,
  getDataSourcesMonth,
  getDataSourcesYear,
  getDataSourceUnReadNoti,
  getLanguageLocale,
  is24HourMode,
} from '../../store/select/watchData'
import { getDateChange, getLastDay } from './dateChange'
import { HealthData } from './HealthData'
import { Joystick } from './Joystick'
import { SliderComponent } from './SliderComponent'
import { StyleChoices, ThemeColorChoices } from './StyleChoices'
import styles from './WatchData.module.css'
import { WeatherData } from './WeatherData'

// Each control follows its own field: while the time plays, most of the others are not drawn again.

/** All data that the watch can give the face, to be changed at will. */
export function WatchData() {
  const isPhone = useAppSelector(state => getProfileType(state) === 'mobile')
  return (
    <>
      <StyleChoices />
      <ThemeColorChoices />
      <CollapseComponent title="time">
        <HourMode />
        <DateFields />
      </CollapseComponent>
      <CollapseComponent title="device">
        <DeviceData />
      </CollapseComponent>
      <CollapseComponent title="gyro">
        <Joystick />
        <Tilt />
      </CollapseComponent>
      {!isPhone && (
        <>
          <HealthData />
          <WeatherData />
        </>
      )}
    </>
  )
}

function HourMode() {
  const dispatch = useAppDispatch()
  return (
    <ChoiceButtons
      label="Hours"
      selector={getHourMode}
      choices={HOUR_MODES}
      onChange={IS_24H => dispatch(data.updateTimeInfo({ IS_24H }))}
    />
  )
}
const getHourMode = (state: RootState) => [is24HourMode(state)]
const HOUR_MODES = [
  { value: false, label: '12H' },
  { value: true, label: '24H' },
]

function DateFields() {
  const dispatch = useAppDispatch()
  const year = useAppSelector(getDataSourcesYear)
  const month = useAppSelector(getDataSourcesMonth)
  const day = useAppSelector(getDataSourcesDay)
  const change = (next: { YEAR?: number; MON?: number; DAY_1_31?: number }) =>
    dispatch(data.updateDateInfo(getDateChange({ YEAR: year, MON: month, DAY_1_31: day }, next)))
  const field = { min: 1, decimalPoint: 0 }
  return (
    <div className={styles.dates}>
      <NumberFieldWithValue
        title="Year"
        {...field}
        values={[year]}
        min={1902}
        max={2100}
        onChange={YEAR => change({ YEAR })}
      />
      <NumberFieldWithValue title="Month" {...field} values={[month]} max={12} onChange={MON => change({ MON })} />
      <NumberFieldWithValue
        title="Day"
        {...field}
        values={[day]}
        max={getLastDay(year, month)}
        onChange={DAY_1_31 => change({ DAY_1_31 })}
      />
    </div>
  )
}

function DeviceData() {
  const dispatch = useAppDispatch()
  const isWatch = useAppSelector(state => getProfileType(state) === 'watch')
  return (
    <>
      <CheckBox
        title="Charging"
        selector={getCharging}
        onChange={BATT_IS_CHARGE => dispatch(data.updateChargingStatusInfo({ BATT_IS_CHARGE }))}
      />
      <SliderComponent
        title={isWatch ? 'Watch Battery' : 'Device Battery'}
        max={100}
        symbol="%"
        selector={getDataSourceBatteryPercent}
        onChange={BATT_PER => dispatch(data.updateBatteryInfo({ BATT_PER }))}
      />
      {isWatch && (
        <SliderComponent
          title="Unread Notification"
          max={100}
          selector={getDataSourceUnReadNoti}
          onChange={UNREAD_NC => dispatch(data.updateUnReadNotiInfo({ UNREAD_NC }))}
        />
      )}
      <SelectList
        title="Language"
        selector={getLanguage}
        options={LanguageOptions.all}
        onChange={locale => isOfLanguageValueType(locale) && dispatch(data.updateLanguageLocale(locale))}
      />
    </>
  )
}
const getCharging = (state: RootState) => [getChargingStatus(state)]
const getLanguage = (state: RootState) => [getLanguageLocale(state)]

const Tilt = () => (
  <div className={styles.halves}>
    <Angle symbol="X" value={useAppSelector(getDataSourcesAccelX)} />
    <Angle symbol="Y" value={useAppSelector(getDataSourcesAccelY)} />
  </div>
)
const Angle = ({ symbol, value }: { symbol: string; value: number }) => (
  <NumberFieldWithValue
    label={`Tilt ${symbol}`}
    symbol={symbol}
    values={[value]}
    decimalPoint={1}
    disabled
    onChange={() => {}}
  />
)
