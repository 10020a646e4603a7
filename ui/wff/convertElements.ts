import type { Element } from '../../share/types/element'
import { getGyroEnabled } from '../model/elements/elementAccessors'
import type { ConversionContext, ConvertElements } from './context'
import { getConverter } from './converters'
import {
  createConditionalLine,
  getSupportedCondition,
  isInvisibleConditionalLine,
  shouldCreateConditionalLine,
} from './expressions/conditions'
import { nameFailure } from './nameFailure'
import { createAction, hasActionElement } from './parts/actions'
import { addGyro } from './parts/gyro'
import { setVisibility } from './parts/visibility'
import type { Tag } from './vocabulary'
import { getDescendants, type XmlElement } from './xml'

export const convertElements: ConvertElements = (context, parent, element, isClipper = false) => {
  const isHidden = !element.visible && !element.visibleOnAOD
  if (isHidden || (!isClipper && isInvisibleConditionalLine(element))) {
    return undefined
  }

  const convertElement = getConverter(element)
  if (!convertElement) {
    context.leftOut.push(`"${element.name}" (${element.type})`)
    return undefined
  }
  const result = nameFailure(element, () => {
    const part = convertElement(context, element, { isClipper, convert: convertElements })
    return part && complete(context, part, element)
  })
  return result && parent.appendChild(result)
}

/** Adds what every kind of element can have. Undefined where the watch could never meet the condition. */
function complete(context: ConversionContext, part: XmlElement, element: Element): XmlElement | undefined {
  setVisibility(context, part, element)
  if (hasActionElement(element)) {
    for (const target of getActionTargets(part, element)) {
      createAction(target, element)
    }
  }
  const moving = getGyroEnabled(element) ? addGyro(context, part, element) : part
  if (!shouldCreateConditionalLine(element)) {
    return moving
  }
  const line = getSupportedCondition(context, element.conditionalLine)
  return line && createConditionalLine(moving, line)
}

const PICTURE_TAGS: Readonly<Record<string, Tag>> = {
  image: 'PartImage',
  animation: 'PartAnimatedImage',
  multimedia: 'PartAnimatedImage',
}

/** A picture may stand in a group, with one part for each of its styles. A tap counts on the picture. */
function getActionTargets(part: XmlElement, element: Element): XmlElement[] {
  const tag = part.tagName === 'Group' ? PICTURE_TAGS[element.type] : undefined
  const pictures = tag ? getDescendants(part, tag) : []
  return pictures.length > 0 ? pictures : [part]
}
