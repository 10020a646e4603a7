import type { Element } from '../../../share/types/element'
import type { ActionType } from '../../../share/types/propertyValues'
import { getOwn } from '../../../share/util/objects'
import { ACTION_TYPE_MAP } from '../../model/edits/tapActionSwitch'
import { NoneAction } from '../../model/elements/tapActions'
import { getImageAddress, type Tag } from './legacyImport'
import { getChildren } from './legacyXml'

/** The apps that a tap can open here. The earlier designer had more of them. */
const APPS: Readonly<Record<string, string>> = {
  battery: 'BATTERY_STATUS',
  'com.velquor.chatter': 'MESSAGE',
  'com.velquor.tunebox': 'MUSIC_PLAYER',
  'com.velquor.dialpad': 'PHONE',
  'com.velquor.devicecfg': 'SETTINGS',
  heartrate: 'SETTINGS',
  'com.velquor.wakeup': 'ALARM',
  'com.velquor.agenda': 'CALENDAR',
}
const ACTION_TYPES: Readonly<Record<string, Exclude<ActionType, 'none'>>> = {
  'open-app': 'openApp',
  'image-set': 'changeImage',
}

/** Hands and rings of marks do nothing at a tap. */
const isActionSupportElement = (element: Element): boolean => element.categories.action !== undefined

/** Reads on only where the element can be tapped. */
export const ifTappable =
  <Rest extends unknown[]>(read: (tag: Tag, ...rest: Rest) => void) =>
  (tag: Tag, ...rest: Rest): true => {
    if (isActionSupportElement(tag.element)) {
      read(tag, ...rest)
    } else {
      console.info('Not support action:', tag.node.tagName)
    }
    return true
  }

// The action in force is the same record as the one kept for its kind, so that the order of tags and attributes
// does not matter.

/** Readers that log unknown values themselves, so that the attribute counts as read. */
export const TAP_ATTRIBUTES = {
  tap: ifTappable((_tag, value: string) => {
    // A single tap is the only gesture here, and the one that a new element has.
    if (value === 'double-tap') {
      console.info('double-tap is not supported because of platform limitation')
    } else if (value !== 'tap') {
      console.info('Please check. The value of tap attribute is not converted:', value)
    }
  }),
  action_type: ifTappable(({ element }, value: string) => {
    const action = element.categories.action?.properties
    const type = getOwn(ACTION_TYPES, value)
    if (!type) {
      console.info('Please check. The value of action_type attribute is not converted:', value)
    }
    if (action) {
      action.enabled.value = true
      action.actionType.value = type ?? 'none'
      action.action.value = type ? action[ACTION_TYPE_MAP[type]] : NoneAction
    }
  }),
  app_id: ifTappable(chooseApp),
  preset: ifTappable(chooseApp),
}

function chooseApp({ element }: Tag, value: string): void {
  const settings = element.categories.action?.properties.actionOpenApp
  const appId = getOwn(APPS, value)
  if (appId && settings?.type === 'openApp') {
    Object.assign(settings.value, { appId, customAppId: '' })
  } else {
    console.info('Please check. The value of app_id/preset attribute is not supported:', value)
  }
}

/** The pictures that a tap goes through. */
export function readTapImages({ face, node, element }: Tag): void {
  const settings = element.categories.action?.properties.actionChangeImage
  for (const child of getChildren(node)) {
    if (child.tagName === 'image' && settings?.type === 'changeImage') {
      settings.value.push({ path: getImageAddress(face, child) })
    } else {
      console.info('Not used for ActionChangeImage', child.tagName)
    }
  }
}
