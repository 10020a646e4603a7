// The Text IDs of the weather conditions' names.
export const ID_WEATHER_CONDITION_UNKNOWN = 'weather_condition_unknown'
export const ID_WEATHER_CONDITION_CLEAR = 'weather_condition_clear'
export const ID_WEATHER_CONDITION_CLOUDY = 'weather_condition_cloudy'
export const ID_WEATHER_CONDITION_FOG = 'weather_condition_fog'
export const ID_WEATHER_CONDITION_HEAVY_RAIN = 'weather_condition_heavy_rain'
export const ID_WEATHER_CONDITION_HEAVY_SNOW = 'weather_condition_heavy_snow'
export const ID_WEATHER_CONDITION_RAIN = 'weather_condition_rain'
export const ID_WEATHER_CONDITION_SNOW = 'weather_condition_snow'
export const ID_WEATHER_CONDITION_SUNNY = 'weather_condition_sunny'
export const ID_WEATHER_CONDITION_THUNDERSTORM = 'weather_condition_thunderstorm'
export const ID_WEATHER_CONDITION_SLEET = 'weather_condition_sleet'
export const ID_WEATHER_CONDITION_LIGHT_SNOW = 'weather_condition_light_snow'
export const ID_WEATHER_CONDITION_LIGHT_RAIN = 'weather_condition_light_rain'
export const ID_WEATHER_CONDITION_MIST = 'weather_condition_mist'
export const ID_WEATHER_CONDITION_PARTLY_CLOUDY = 'weather_condition_partly_cloudy'
export const ID_WEATHER_CONDITION_WINDY = 'weather_condition_windy'

/** In the order of the weather condition's index. */
export const WEATHER_CONDITION_TEXT_IDS = [
  ID_WEATHER_CONDITION_UNKNOWN,
  ID_WEATHER_CONDITION_CLEAR,
  ID_WEATHER_CONDITION_CLOUDY,
  ID_WEATHER_CONDITION_FOG,
  ID_WEATHER_CONDITION_HEAVY_RAIN,
  ID_WEATHER_CONDITION_HEAVY_SNOW,
  ID_WEATHER_CONDITION_RAIN,
  ID_WEATHER_CONDITION_SNOW,
  ID_WEATHER_CONDITION_SUNNY,
  ID_WEATHER_CONDITION_THUNDERSTORM,
  ID_WEATHER_CONDITION_SLEET,
  ID_WEATHER_CONDITION_LIGHT_SNOW,
  ID_WEATHER_CONDITION_LIGHT_RAIN,
  ID_WEATHER_CONDITION_MIST,
  ID_WEATHER_CONDITION_PARTLY_CLOUDY,
  ID_WEATHER_CONDITION_WINDY,
] as const
