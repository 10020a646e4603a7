/*
 * Holds the choices for a tap and a starting action for each action type. An action's type is also
 * the key of its display label, while the shape of its value depends on the type: a word, an app
 * record or a list. The objects are shared and deeply frozen, so an action must be copied before
 * it is edited.
 */
import type { ActionType, ElementAction } from '../../../share/types/propertyValues'
import { deepFreeze } from '../../../share/util/deepFreeze'

export const Interactions = deepFreeze([{ label: 'Tap', value: 'tap' }])

export const ActionConstans: readonly ActionType[] = deepFreeze(['none', 'openApp', 'changeImage', 'changeMultimedia'])
/**
 * Two types share the label 'Change Media', so only the type can tell them apart.
 */
export const Actions: Readonly<Record<ActionType, string>> = deepFreeze({
  none: 'None',
  openApp: 'Open App',
  changeImage: 'Change Media',
  changeMultimedia: 'Change Media',
})

/** The apps that a tap can open; the value is written into the watch face as the launch target. */
export const SystemApps = deepFreeze([
  { label: 'Alarm', value: 'ALARM' },
  { label: 'Calendar', value: 'CALENDAR' },
  { label: 'Battery Status', value: 'BATTERY_STATUS' },
  { label: 'Message', value: 'MESSAGE' },
  { label: 'Music Player', value: 'MUSIC_PLAYER' },
  { label: 'Phone', value: 'PHONE' },
  { label: 'Settings', value: 'SETTINGS' },
  { label: 'Heart rate', value: 'HEALTH_HEART_RATE' },
])

export const NoneAction: ElementAction = deepFreeze({ type: 'none', display: Actions.none, value: 'none' })
export const OpenAppAction: ElementAction = deepFreeze({
  type: 'openApp',
  display: Actions.openApp,
  value: { type: 'system', appId: 'BATTERY_STATUS', customAppId: '', stringResId: '' },
})
/** The hidden action of a complication slot. */
export const SlotAction: ElementAction = deepFreeze({
  type: 'openApp',
  display: Actions.openApp,
  value: { type: 'custom', appId: 'SETTINGS', customAppId: 'Complication Slot', stringResId: '' },
})
/**
 * The list starts empty and is frozen; adding an entry means building a new list.
 */
export const ChangeImageAction: ElementAction = deepFreeze({
  type: 'changeImage',
  display: Actions.changeImage,
  value: [],
})
export const ChangeMultimediaAction: ElementAction = deepFreeze({
  type: 'changeMultimedia',
  display: Actions.changeMultimedia,
  value: [],
})
