import type { ElementRecord } from '../store/elementRecords'
import { useShown, useSurface } from './surface'
import { isConditionMet, isUnconditional } from './values/conditions'
import { isElementShown, type Surroundings } from './values/surroundings'

/** The element is visible, and at the moment its conditions are met. What clips others isn't chosen with them. */
export function useIsShown(element: ElementRecord, around: Surroundings, isChosen = true): boolean {
  const surface = useSurface()
  const { conditionalLine: line } = element
  const isConditional = !surface.ignoresConditions && !isUnconditional(line)
  const isMet = useShown(moment => !isConditional || !moment || isConditionMet(line, moment), isConditional)
  return isMet && isElementShown(element, around, isChosen ? surface : { ...surface, elementIds: undefined })
}
