import type { Element } from '../../../share/types/element'
import { ColorWhite, isEqualRgb } from '../../../share/util/colors'
import { getColorValue } from '../../model/elements/elementAccessors'
import { isElementAnalogClock } from '../../model/elements/elementKinds'
import { hasConditionalLine } from '../expressions/conditions'

/** The hands of the format's own clock are there always and have one tint. Where some need more, the clock is a group. */
export const isClockOfFormat = (element: Element): boolean =>
  isElementAnalogClock(element) &&
  !element.child.some(hand => (hand.visible || hand.visibleOnAOD) && (hasConditionalLine(hand) || hasTwoTints(hand)))

/** A theme colour lies over the hand's own. */
const hasTwoTints = (hand: Element): boolean => hand.applyThemeColor && !isEqualRgb(getColorValue(hand), ColorWhite)
