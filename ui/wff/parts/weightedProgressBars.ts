import type { Element } from '../../../share/types/element'
import { deepClone } from '../../../share/util/objects'
import { getColorValue } from '../../model/elements/elementAccessors'
import { handleUpdateExpression } from '../../model/elements/expressions'
import { getPlacement } from '../../model/geometry/elementMatrices'
import type { ConversionContext } from '../context'
import { getExpression } from '../expressions/transforms'
import type { Attributes } from '../vocabulary'
import { createCDATASection, createElement, prepend, setAttributes, type XmlElement } from '../xml'
import { createArcStroke, createTrackArc, createValueArc, createWeightedStroke } from './circularProgressBars'
import { makeTagName, setPartAttributes, setRectAttributesWithValue } from './partAttributes'
import { getTrackColor } from './rangeValues'

/** A ring whose colours a complication may bring. */
export function convertWeightedProgressBar(context: ConversionContext, element: Element): XmlElement {
  const group = createGroup(element)
  if (getExpression(context, element, 'range', 'useWeight')) {
    appendWeightedRing(context, group, element)
    return group
  }
  // Only some providers of a goal's progress have colours.
  const condition = createElement('Condition')
  const expression = createElement('Expression', { name: 'GOAL_PROGRESS_COLORS' })
  expression.appendChild(createCDATASection(`[COMPLICATION.GOAL_PROGRESS_COLORS] != null`))
  condition.appendChild(createElement('Expressions')).appendChild(expression)
  const compare = createElement('Compare', { expression: 'GOAL_PROGRESS_COLORS' })
  appendWeightedRing(context, condition.appendChild(compare), element)
  const otherwise = condition.appendChild(createElement('Default'))
  appendWeightedRing(context, otherwise, withOwnColors(element))
  prepend(group, condition)
  return group
}

/** A group from the origin to the element's far corner, so that parts in it keep the element's place. */
function createGroup(element: Element, postfix?: string): XmlElement {
  const group = createElement('Group')
  const { position, width, height } = getPlacement(element)
  setRectAttributesWithValue(group, 0, 0, width + position.x, height + position.y)
  setAttributes(group, { name: makeTagName(element, postfix) })
  return group
}

const createMask = (element: Element): XmlElement => createGroup(element, '_MASK')

function withOwnColors(element: Element): Element {
  const copy = deepClone(element)
  for (const propName of ['colors', 'interpolate'] as const) {
    handleUpdateExpression(copy, { id: copy.id, category: 'range', propName })
  }
  if (copy.categories.range) {
    copy.categories.range.properties.interpolate.value = true
  }
  return copy
}

/** Where the ring has a value, it shows as far as a mask reaches, over a faded ring. Otherwise it shows whole. */
function appendWeightedRing(context: ConversionContext, parent: XmlElement, element: Element): void {
  const color = getColorValue(element)
  if (!getExpression(context, element, 'range', 'value')) {
    const ring = createWeightedStroke(context, element, color)
    parent.appendChild(createRingPart(context, element, createTrackArc(element, ring)))
    return
  }
  // The part of the track and the mask have the opacity already.
  const createRing = () => createTrackArc(element, createWeightedStroke(context, element, { ...color, a: 255 }))
  const mask = createMask(element)
  mask.appendChild(createRingPart(context, element, createRing()))
  const valueArc = createValueArc(context, element, createArcStroke(context, element, color))
  mask.appendChild(createRingPart(context, element, valueArc, { renderMode: 'MASK' }))
  parent.appendChild(createRingPart(context, element, createRing(), { alpha: getTrackColor(element).a }))
  parent.appendChild(mask)
}

function createRingPart(
  context: ConversionContext,
  element: Element,
  arc: XmlElement,
  attributes: Attributes = {},
): XmlElement {
  const part = createElement('PartDraw', attributes)
  setPartAttributes(context, part, element, { expression: true })
  part.appendChild(arc)
  return part
}
