import type { Element } from '../../../share/types/element'
import { isElementAnalogClock } from '../../model/elements/elementKinds'
import { hasConditionalLine } from '../expressions/conditions'

/** The hands of the format's own clock are there always, so a clock of which some come and go is a group. */
export const isClockOfFormat = (element: Element): boolean =>
  isElementAnalogClock(element) &&
  !element.child.some(hand => (hand.visible || hand.visibleOnAOD) && hasConditionalLine(hand))
