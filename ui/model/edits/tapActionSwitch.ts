import type { ActionCategory } from '../../../share/types/category'
import type { Element } from '../../../share/types/element'
import type { PropertyUpdateInfo } from '../../../share/types/propertyChange'
import type { ActionType } from '../../../share/types/propertyValues'
import { NoneAction } from '../elements/tapActions'
import { getCurrentStyleValue, setResourceRefInfo } from '../styles/elementStyles'
import { getElement } from '../tree/sceneLookup'
import { updatePropertyInfo } from './propertyUpdates'

/** The properties that keep the settings of each kind of tap action. */
export const ACTION_TYPE_MAP = {
  openApp: 'actionOpenApp',
  changeImage: 'actionChangeImage',
  changeMultimedia: 'actionChangeMultimedia',
} as const satisfies Partial<Record<ActionType, keyof ActionCategory['properties']>>

/** Gives the element another kind of tap action, with the settings that this kind had before. */
export function switchActionType(root: Element, info: PropertyUpdateInfo<'action', 'actionType'>): void {
  const element = getElement(root, info.id)
  const properties = element.categories.action?.properties
  const type = info.propValue
  if (!properties || properties.action.value.type === type) {
    return
  }
  const next = type === 'none' ? NoneAction : properties[ACTION_TYPE_MAP[type]]
  const previous = properties.action.value
  if (previous.type !== 'none') {
    properties[ACTION_TYPE_MAP[previous.type]] = previous
    takeMediaFromStyles(element, previous.type)
  }
  properties.action.value = next
  updatePropertyInfo(root, info)
}

/** Shows a style's media again, since those of an action that is no longer in force can't be shown. */
function takeMediaFromStyles(element: Element, previousType: ActionType): void {
  const { image, multimedia, style } = element.categories
  const media = { changeImage: image, changeMultimedia: multimedia }[previousType as string]
  if (media?.properties.referenceInfo?.type === 'action') {
    const value = getCurrentStyleValue(style)?.savedStyleIndex ?? 0
    setResourceRefInfo(element, { id: element.id, type: 'style', value })
  }
}
