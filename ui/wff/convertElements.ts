import type { Element } from '../../share/types/element'
import { getErrorMessage } from '../../share/util/errors'
import { getGyroEnabled } from '../model/elements/elementAccessors'
import type { ConversionContext } from './context'
import { type ConvertElements, getConverter } from './converters'
import {
  createConditionalLine,
  getSupportedCondition,
  isInvisibleConditionalLine,
  shouldCreateConditionalLine,
} from './expressions/conditions'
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
  const part = nameFailure(element, () => convertElement(context, element, { isClipper, convert: convertElements }))
  if (!part) {
    return undefined
  }

  setVisibility(context, part, element)
  if (hasActionElement(element)) {
    for (const target of getActionTargets(part, element)) {
      createAction(target, element)
    }
  }
  const moving = getGyroEnabled(element) ? addGyro(context, part, element) : part
  const result = addCondition(context, moving, element)
  return result && parent.appendChild(result)
}

/** Tells the designer which element is damaged. The innermost one is named. */
function nameFailure<Result>(element: Element, work: () => Result): Result {
  try {
    return work()
  } catch (error) {
    if (error instanceof Error && error.cause) {
      throw error
    }
    throw new Error(`"${element.name}" can't be written: ${getErrorMessage(error)}`, { cause: error })
  }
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

/** Nothing comes back where the watch could never meet the condition. */
function addCondition(context: ConversionContext, part: XmlElement, element: Element): XmlElement | undefined {
  if (!shouldCreateConditionalLine(element)) {
    return part
  }
  const line = getSupportedCondition(context, element.conditionalLine)
  return line && createConditionalLine(part, line)
}
