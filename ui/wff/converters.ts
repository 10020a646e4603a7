import type { Element, ElementType } from '../../share/types/element'
import { getOwn } from '../../share/util/objects'
import { getProgressBarType, getRangeUseWeight } from '../model/elements/elementAccessors'
import type { Converter } from './context'
import { isClockOfFormat } from './looks'
import { convertAnalogClock } from './parts/analogClocks'
import { convertAnimation } from './parts/animations'
import { convertCircularProgressBar } from './parts/circularProgressBars'
import { convertDigitalClock } from './parts/digitalClocks'
import { convertGroup } from './parts/groups'
import { convertHand } from './parts/hands'
import { convertImage } from './parts/images'
import { convertLinearProgressBar } from './parts/linearProgressBars'
import { convertDraw } from './parts/shapes'
import { convertText } from './parts/texts'
import { convertWeightedProgressBar } from './parts/weightedProgressBars'
import { convertComplicationSlot } from './slots/complicationSlots'

const convertProgressBar: Converter = (context, element) => {
  if (getProgressBarType(element) === 'linear') {
    return convertLinearProgressBar(context, element)
  }
  return getRangeUseWeight(element)
    ? convertWeightedProgressBar(context, element)
    : convertCircularProgressBar(context, element)
}

const CONVERTERS: Readonly<Record<ElementType, Converter>> = {
  group: convertGroup,
  mask: convertGroup,
  digitalClockGroup: convertGroup,
  // The optimiser has put the group's slots in its place.
  complicationSlotGroup: convertGroup,
  complicationSlot: convertComplicationSlot,
  image: convertImage,
  index: convertImage,
  animation: convertAnimation,
  multimedia: convertAnimation,
  analogClock: convertAnalogClock,
  analogHandCustom: convertHand,
  analogHandHour: convertHand,
  analogHandMin: convertHand,
  analogHandSec: convertHand,
  text: convertText,
  date: convertText,
  colon: convertText,
  digitalClock: convertDigitalClock,
  drawEllipse: convertDraw,
  drawRectangle: convertDraw,
  drawRoundRect: convertDraw,
  drawArc: convertDraw,
  progressBar: convertProgressBar,
}

/** Undefined for a type that doesn't exist: documents may come from anywhere. */
export function getConverter(element: Element): Converter | undefined {
  if (element.type === 'analogClock' && !isClockOfFormat(element)) {
    return convertGroup
  }
  return getOwn(CONVERTERS, element.type)
}
