import { useId } from 'react'
import { MAX_WTHR_COND, MAX_WTHR_UV_INDEX } from '../../../share/constant/limits'
import { ChoiceButtons } from '../../controls/ChoiceButtons'
import { CollapseComponent } from '../../controls/CollapseComponent'
import { NumberFieldWithValue } from '../../controls/fields/NumberField'
import { Titled } from '../../controls/fields/Titled'
import { Radio } from '../../controls/Radio'
import { TEMPERATURE_UNIT_MAX, TEMPERATURE_UNIT_MIN } from '../../data/weather'
import * as data from '../../store/dataSource'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import type { RootState } from '../../store/rootReducer'
import {
  getDataSourcesHighTemperature,
  getDataSourcesLowTemperature,
  getDataSourcesWeatherPreviewType,
  isAvailableMode,
  isDayMode,
} from '../../store/select/watchData'
import { SliderComponent } from './SliderComponent'
import styles from './WatchData.module.css'

export function WeatherData() {
  const dispatch = useAppDispatch()
  return (
    <CollapseComponent title="weather">
      <ChoiceButtons
        label="Weather is known"
        selector={getAvailable}
        choices={AVAILABLE}
        onChange={WTHR_IS_AVAIL => dispatch(data.updateWeatherAvailableInfo({ WTHR_IS_AVAIL }))}
      />
      <ChoiceButtons
        label="Unit"
        selector={getUnit}
        choices={UNITS}
        onChange={isCelsius => dispatch(data.updateWeatherTemperatureUnitInfo({ WTHR_TEM_UNIT: isCelsius ? 1 : 2 }))}
      />
      <ChoiceButtons
        label="Day or night"
        selector={getDay}
        choices={DAY}
        onChange={WTHR_IS_DAY => dispatch(data.updateWeatherDayInfo({ WTHR_IS_DAY }))}
      />
      <Temperatures />
      <SliderComponent
        title="Condition"
        max={MAX_WTHR_COND}
        selector={getCondition}
        onChange={WTHR_COND => dispatch(data.updateWeatherConditionInfo({ WTHR_COND }))}
      />
      <SliderComponent
        title="Chance Of Precipitation"
        max={100}
        symbol="%"
        selector={getRain}
        onChange={WTHR_CHANCE_PPTN => dispatch(data.updateWeatherChanceOfPrecipitation({ WTHR_CHANCE_PPTN }))}
      />
      <SliderComponent
        title="UV Index"
        max={MAX_WTHR_UV_INDEX}
        selector={getUV}
        onChange={WTHR_UV_INDEX => dispatch(data.updateWeatherUVIndexInfo({ WTHR_UV_INDEX }))}
      />
      <ForecastPreview />
    </CollapseComponent>
  )
}

const getAvailable = (state: RootState) => [isAvailableMode(state)]
const AVAILABLE = [
  { value: true, label: 'Yes' },
  { value: false, label: 'No' },
]
const getUnit = ({ datasource }: RootState) => [datasource.WTHR_TEM_UNIT === 1]
const UNITS = [
  { value: true, label: '℃' },
  { value: false, label: '℉' },
]
const getDay = (state: RootState) => [isDayMode(state)]
const DAY = [
  { value: true, label: 'Day' },
  { value: false, label: 'Night' },
]
const getTemperature = ({ datasource }: RootState) => datasource.WTHR_TEM
const getCondition = ({ datasource }: RootState) => datasource.WTHR_COND
const getRain = ({ datasource }: RootState) => datasource.WTHR_CHANCE_PPTN
const getUV = ({ datasource }: RootState) => datasource.WTHR_UV_INDEX

/** The highest temperature stays above the lowest, and the current one between them. */
function Temperatures() {
  const dispatch = useAppDispatch()
  const low = useAppSelector(getDataSourcesLowTemperature)
  const high = useAppSelector(getDataSourcesHighTemperature)
  return (
    <>
      <div className={styles.halves}>
        <NumberFieldWithValue
          title="Lowest temp."
          values={[low]}
          min={TEMPERATURE_UNIT_MIN}
          max={high - 1}
          decimalPoint={0}
          onChange={WTHR_DAY_TEM_LOW => dispatch(data.updateWeatherTemperatureInfo({ WTHR_DAY_TEM_LOW }))}
        />
        <NumberFieldWithValue
          title="Highest temp."
          values={[high]}
          min={low + 1}
          max={TEMPERATURE_UNIT_MAX}
          decimalPoint={0}
          onChange={WTHR_DAY_TEM_HIGH => dispatch(data.updateWeatherTemperatureInfo({ WTHR_DAY_TEM_HIGH }))}
        />
      </div>
      <SliderComponent
        title="Current Temp."
        min={low}
        max={high}
        selector={getTemperature}
        onChange={WTHR_TEM => dispatch(data.updateWeatherTemperatureInfo({ WTHR_TEM }))}
      />
    </>
  )
}

function ForecastPreview() {
  const dispatch = useAppDispatch()
  const name = useId()
  const chosen = String(useAppSelector(getDataSourcesWeatherPreviewType))
  const choose = (type: string) => dispatch(data.updateWeatherPreviewTypeInfo({ WTHR_PREVIEW_TYPE: Number(type) }))
  return (
    <Titled title="Forecast">
      <div className={styles.choices}>
        <Radio name={name} title="Preview 1" value="1" chosen={chosen} onChange={choose} />
        <Radio name={name} title="Preview 2" value="2" chosen={chosen} onChange={choose} />
      </div>
    </Titled>
  )
}
