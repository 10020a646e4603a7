import type { ConversionContext } from './context'
import {
  ATTR_CP_IS_CUSTOMIZABLE,
  ATTR_KEY,
  ATTR_VALUE,
  TAG_COMPLICATION_SLOT,
  TAG_METADATA,
  TAG_USER_CONFIGS,
  VALUE_TRUE,
} from './vocabulary'
import { createElement, getChildren, getDescendants, type XmlElement } from './xml'

export function createMetadata(context: ConversionContext, key: string, value: string): XmlElement {
  return createElement(context, TAG_METADATA, { [ATTR_KEY]: key, [ATTR_VALUE]: value })
}

/** Whether the written document shows anything that hangs on the step goal. */
export const hasStepCount = (xml: string): boolean => /\[STEP_(?:COUNT|PERCENT|GOAL)]/.test(xml)

/** The wearer can customise something. */
export function isEditableWatchface(root: XmlElement): boolean {
  const [configurations] = getDescendants(root, TAG_USER_CONFIGS)
  const hasConfiguration = configurations !== undefined && getChildren(configurations).length > 0
  return hasConfiguration || getDescendants(root, TAG_COMPLICATION_SLOT).some(isCustomizable)
}

const isCustomizable = (slot: XmlElement): boolean => slot.getAttribute(ATTR_CP_IS_CUSTOMIZABLE) === VALUE_TRUE
