import type { Element, ElementType } from '../../share/types/element'
import { getOwn } from '../../share/util/objects'
import { getProgressBarType, getRangeUseWeight } from '../model/elements/elementAccessors'
import type { ConversionContext } from './context'
import { hasConditionalLine } from './expressions/conditions'
import { convertCircularProgressBar } from './parts/circularProgressBars'
import { convertGroup } from './parts/groups'
import { convertLinearProgressBar } from './parts/linearProgressBars'
import { convertDraw } from './parts/shapes'
import { convertWeightedProgressBar } from './parts/weightedProgressBars'
import type { XmlElement } from './xml'

/** Converts an element of any type and appends what came out, which it also gives back. */
export type ConvertElements = (
  context: ConversionContext,
  parent: XmlElement,
  element: Element,
  isClipper?: boolean,
) => Promise<XmlElement | undefined>

type ConverterOptions = {
  /** The element is the shape of a mask: one plain part, without styles. */
  isClipper: boolean
  /** For what the element contains. */
  convert: ConvertElements
}
/** Visibility, action, tilt and condition of the element are added to what comes back. */
export type Converter = (
  context: ConversionContext,
  element: Element,
  options: ConverterOptions,
) => XmlElement | undefined | Promise<XmlElement | undefined>

const convertProgressBar: Converter = (context, element) => {
  if (getProgressBarType(element) === 'linear') {
    return convertLinearProgressBar(context, element)
  }
  return getRangeUseWeight(element)
    ? convertWeightedProgressBar(context, element)
    : convertCircularProgressBar(context, element)
}

const CONVERTERS: Partial<Record<ElementType, Converter>> = {
  group: convertGroup,
  mask: convertGroup,
  digitalClockGroup: convertGroup,
  drawEllipse: convertDraw,
  drawRectangle: convertDraw,
  drawRoundRect: convertDraw,
  drawArc: convertDraw,
  progressBar: convertProgressBar,
}

/** Elements of a type without a converter can't be written. */
export function getConverter(element: Element): Converter | undefined {
  if (element.type === 'analogClock' && isConditionActivatedInAnalogClock(element)) {
    return convertGroup
  }
  return getOwn(CONVERTERS, element.type)
}

/** The hands of a clock of the format are there always, so one of which some come and go is a group. */
const isConditionActivatedInAnalogClock = ({ child = [] }: Element): boolean =>
  child.some(hand => (hand.visible || hand.visibleOnAOD) && hasConditionalLine(hand))
