import type { Element } from '../../../share/types/element'
import type { ConversionContext } from '../context'
import { getLooks, type Look } from '../looks'
import { getStyleGroupIdByElementId } from '../resources'
import { createElement, type XmlElement } from '../xml'
import { createGroupForTintColor } from './groups'

/** Makes the part that shows one look. A logical part lies in a group that has the element's place already. */
export type PartMaker = (
  context: ConversionContext,
  element: Element,
  look: Look,
  isLogical: boolean,
) => XmlElement | undefined

/** Writes one part, or one for each style that the wearer can choose. The shape of a mask never changes. */
export function convertStyledElement(
  context: ConversionContext,
  element: Element,
  isClipper: boolean,
  makePart: PartMaker,
): XmlElement | undefined {
  const looks = getLooks(context, element)
  const styleGroupId = getStyleGroupIdByElementId(context, element.id)
  if (isClipper || looks.length === 1 || !styleGroupId) {
    return makePart(context, element, looks[0], false)
  }
  const group = createGroupForTintColor(context, element)
  const parts = looks.map(look => makePart(context, element, look, true))
  group.appendChild(createStyleOptions(styleGroupId, parts))
  return group
}

/** Shows the part that has the place of the wearer's choice in the style set, if that part could be made. */
export function createStyleOptions(styleGroupId: string, parts: readonly (XmlElement | undefined)[]): XmlElement {
  const list = createElement('ListConfiguration', { id: styleGroupId })
  for (const [id, part] of parts.entries()) {
    if (part) {
      list.appendChild(createElement('ListOption', { id })).appendChild(part)
    }
  }
  return list
}
