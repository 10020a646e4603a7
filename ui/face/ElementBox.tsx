import { memo, type ReactNode, useRef } from 'react'
import { isElementGroupType } from '../model/elements/elementKinds'
import { useChildIds, useElement, useElementValue } from '../store/hooks'
import { ElementContent } from './ElementContent'
import styles from './FaceView.module.css'
import { useColor, useOpacity } from './paint/useColor'
import { useNumbers, useSame, useShown, useSurface } from './surface'
import { isConditionMet, isUnconditional } from './values/conditions'
import { getShownPlacement, isPlacementLive, toTransform } from './values/placement'
import { getInnerSurroundings, isElementShown, type Surroundings } from './values/surroundings'

type ElementProps = { id: string; around: Surroundings }

/**
 * The place, size and turn of an element, and in it what the element shows. The content is a view of its own, so that
 * a move draws the box alone.
 */
export const ElementBox = memo(function ElementBox({ id, around }: ElementProps) {
  const node = useRef<HTMLDivElement>(null)
  const element = useElement(id)
  const surface = useSurface()
  const { conditionalLine: line } = element
  const isConditional = !surface.ignoresConditions && !isUnconditional(line)
  const isMet = useShown(moment => !isConditional || !moment || isConditionMet(line, moment), isConditional)
  useNumbers(
    node,
    ({ style }, moment) => {
      const placement = getShownPlacement(element, around.stretch, moment)
      style.width = `${placement.width}px`
      style.height = `${placement.height}px`
      style.transform = toTransform(placement)
    },
    isPlacementLive(element, around.stretch),
  )
  if (!isMet || !isElementShown(element, around, surface)) {
    return null
  }
  return (
    <div ref={node} id={surface.isEditable ? id : undefined} className={styles.element}>
      {isElementGroupType(element.type) ? (
        <Container id={id} around={around} />
      ) : (
        <ElementContent id={id} type={element.type} around={around} />
      )}
    </div>
  )
})

/** Gives its children its colour and opacity. */
const Container = memo(function Container({ id, around }: ElementProps) {
  const node = useRef<HTMLDivElement>(null)
  const color = useColor(id, around)
  const container = useElementValue(id, ({ visible, visibleOnAOD, collapse, categories: { dimension } }) => ({
    ...{ visible, visibleOnAOD, collapse, dimension },
  }))
  const inner = useSame(getInnerSurroundings(around, container, color))
  useOpacity(node, id, around)
  return (
    <div ref={node} className={styles.layer}>
      <Children id={id} around={inner} />
    </div>
  )
})

function Children({ id, around }: ElementProps): ReactNode {
  return useChildIds(id).map(child => <ElementBox key={child} id={child} around={around} />)
}
