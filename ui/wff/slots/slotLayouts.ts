import type { ComplicationLayout, ComplicationSlot, Element } from '../../../share/types/element'
import type { ComplicationType } from '../../../share/types/propertyValues'
import { REFERENCE_LAYOUT_POSTFIX } from '../../model/complications/complicationTypes'
import {
  HiddenComplicationLayout,
  isHiddenComplicationLayoutType,
  shouldBuildLayout,
} from '../../model/complications/hiddenComplicationLayouts'
import { getStoredLayouts, getWrittenTypes } from '../../model/complications/writtenLayouts'
import { isComplicationSlotBound } from '../../model/elements/elementTypes'
import type { ConversionContext, ConvertElements } from '../context'
import { isInvisibleConditionalLine } from '../expressions/conditions'
import { createCDATASection, createElement, type XmlElement } from '../xml'
import { getDistinctConditions } from './layoutConditions'
import { bindToComplication } from './slotSources'

/** `name` is the layout's own; `writtenName` also tells the type that borrows it. */
type Layout = { name: string; writtenName: string; elements: readonly Element[] }

/** Writes all layouts of a type. With several, the fields that the provider has filled decide which is shown. */
export function appendLayouts(
  context: ConversionContext,
  complication: XmlElement,
  slot: ComplicationSlot,
  type: ComplicationType,
  convert: ConvertElements,
): void {
  const layouts = getLayouts(slot, type)
  const last = layouts.pop()
  if (!last) {
    return
  }
  if (layouts.length === 0) {
    appendParts(complication, last)
    return
  }
  const condition = complication.appendChild(createElement('Condition'))
  const expressions = condition.appendChild(createElement('Expressions'))
  const tests = getDistinctConditions([...layouts, last].map(({ name }) => name))
  for (const [index, layout] of layouts.entries()) {
    const { writtenName } = layout
    const expression = expressions.appendChild(createElement('Expression', { name: writtenName }))
    expression.appendChild(createCDATASection(tests[index] ?? ''))
    appendParts(condition.appendChild(createElement('Compare', { expression: writtenName })), layout)
  }
  appendParts(condition.appendChild(createElement('Default')), last)

  function appendParts(parent: XmlElement, { name, elements }: Layout): void {
    for (const element of elements) {
      convert(context, parent, bindToComplication(element, name, type))
    }
  }
}

/** The designer's own elements among the parts that show the provider's data. */
export const getAddedElements = (slot: ComplicationSlot): Element[] =>
  getWrittenTypes(slot)
    .flatMap(type => getLayouts(slot, type))
    .flatMap(({ elements }) => elements)
    .filter(({ complicationField }) => !complicationField)

/** The layouts in which anything can be seen, those that ask for most first. */
function getLayouts(slot: ComplicationSlot, type: ComplicationType): Layout[] {
  const postfix = REFERENCE_LAYOUT_POSTFIX[slot.complicationSlotType][type] ?? ''
  const layouts = new Map<string, Layout>()
  for (const [name, layout] of Object.entries(getStoredLayouts(slot, type))) {
    if (layouts.has(name) || !isShown(layout)) {
      continue
    }
    const { elements } = layout
    layouts.set(name, { name, writtenName: name + postfix, elements })
    if (isHiddenComplicationLayoutType(name) && shouldBuildLayout(name)) {
      const other = HiddenComplicationLayout[name]
      layouts.set(other, { name: other, writtenName: other + postfix, elements })
    }
  }
  return [...layouts.values()].toSorted((a, b) => RANGE_LAYOUTS.indexOf(a.name) - RANGE_LAYOUTS.indexOf(b.name))
}

const isShown = ({ activated, elements }: ComplicationLayout): boolean =>
  activated &&
  elements.some(
    part => !isComplicationSlotBound(part) && (part.visible || part.visibleOnAOD) && !isInvisibleConditionalLine(part),
  )

/** Layouts whose conditions overlap, so the first that holds counts. Those of other types exclude each other. */
const RANGE_LAYOUTS: readonly string[] = [
  'rangeIconTextTitle',
  'rangeIconText',
  'rangeIconTitle',
  'rangeIcon',
  'rangeTextTitle',
  'rangeText',
  'rangeTitle',
  'rangedValue',
]
