import { createElement, getChildren, getDescendants, type XmlElement } from './xml'

export function createMetadata(key: string, value: string): XmlElement {
  return createElement('Metadata', { key, value })
}

/** Whether the written document shows anything that hangs on the step goal. */
export const hasStepCount = (xml: string): boolean => /\[STEP_(?:COUNT|PERCENT|GOAL)]/.test(xml)

/** The wearer can customise something. */
export function isEditableWatchface(root: XmlElement): boolean {
  const [configurations] = getDescendants(root, 'UserConfigurations')
  const hasConfiguration = configurations !== undefined && getChildren(configurations).length > 0
  return hasConfiguration || getDescendants(root, 'ComplicationSlot').some(isCustomizable)
}

const isCustomizable = (slot: XmlElement): boolean => slot.getAttribute('isCustomizable') === 'TRUE'
