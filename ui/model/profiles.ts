import type { Size } from '../../share/types/geometry'
import type { ProfileType } from '../../share/types/projectDocument'
import type { ActionType } from '../../share/types/propertyValues'

// The sizes, components and data of a project depend on the device that it is made for.

type OfProfile<Value> = Readonly<Record<ProfileType, Value>>

/** Phones have no size of their own: theirs come from plug-ins. */
export const SUPPORTED_PROJECT_SIZE: OfProfile<readonly Size[]> = { watch: [{ w: 450, h: 450 }], mobile: [] }

const ALL_ACTIONS: readonly ActionType[] = ['none', 'openApp', 'changeImage', 'changeMultimedia']
const SUPPORTED_ACTIONS_ON_MOBILE: readonly ActionType[] = ['none', 'changeImage', 'changeMultimedia']
export const SUPPORTED_ACTIONS: OfProfile<readonly ActionType[]> = {
  watch: ALL_ACTIONS,
  mobile: SUPPORTED_ACTIONS_ON_MOBILE,
}

/** The entries of the add-component menu. */
export type Component = 'text' | 'image' | 'shape' | 'progress' | 'animation' | 'divider' | 'time' | 'complication'
export const ALL_COMPONENTS: readonly Component[] = [
  'text',
  'image',
  'shape',
  'progress',
  'animation',
  'divider',
  'time',
  'divider',
  'complication',
]
export const SUPPORTED_COMPONENTS: OfProfile<readonly Component[]> = {
  watch: ALL_COMPONENTS,
  mobile: ALL_COMPONENTS.slice(0, -2),
}

export const SUPPORTED_CONDITIONS = {
  watch: ['Battery', 'Steps', 'Hour', 'Event', 'Weather'],
  mobile: ['Battery', 'Hour', 'Event'],
} as const
export const SUPPORTED_EVENTS = {
  watch: ['NoEvent', 'BatteryLow', 'UnReadNoti'],
  mobile: ['NoEvent', 'BatteryLow'],
} as const

/** The weather conditions, in the order of the numbers that the watch gives for them. */
export const ALL_WEATHER = [
  'Unknown',
  'Clear',
  'Cloudy',
  'Fog',
  'Heavy Rain',
  'Heavy Snow',
  'Rain',
  'Snow',
  'Sunny',
  'Thunder Storm',
  'Sleet',
  'Light Snow',
  'Light Rain',
  'Mist',
  'Partly Cloudy',
  'Windy',
] as const

export const UNSUPPORTED_DATE_SOURCES: OfProfile<readonly string[]> = {
  watch: [],
  mobile: ['days', 'hours', 'weatherLastUpdated'],
}
export const UNSUPPORTED_SWEEP_FREQUENCIES: OfProfile<readonly string[]> = { watch: [], mobile: ['SYNC_TO_DEVICE'] }
/** The colour under a face that does not cover all of its screen. */
export const LOWEST_LAYER_COLOR: OfProfile<string> = { watch: 'black', mobile: 'transparent' }
