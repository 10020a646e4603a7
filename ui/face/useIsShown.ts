import type { ElementRecord } from '../store/elementRecords'
import { type Surface, useShown } from './surface'
import { isConditionMet, isUnconditional } from './values/conditions'
import { isElementShown, type Surroundings } from './values/surroundings'

/** The element is visible, and at the moment its conditions are met. Children of a mask are chosen with the mask. */
export function useIsShown(surface: Surface, element: ElementRecord, around: Surroundings, isChosen = false): boolean {
  const { conditionalLine: line } = element
  const isConditional = !surface.ignoresConditions && !isUnconditional(line)
  const isMet = useShown(surface, moment => !isConditional || !moment || isConditionMet(line, moment), isConditional)
  return isMet && isElementShown(element, around, isChosen ? { ...surface, elementIds: undefined } : surface)
}
