import { type CSSProperties, memo } from 'react'
import { getPlacement, type Placement } from '../model/geometry/elementMatrices'
import { useChildIds, useElement } from '../store/hooks'
import { ElementContent } from './ElementContent'
import styles from './FaceView.module.css'

/**
 * The place, size and turn of an element, and in it what the element shows. The content is a view of its own, so that
 * a move draws the box alone.
 */
export const ElementBox = memo(function ElementBox({ id }: { id: string }) {
  const element = useElement(id)
  const childIds = useChildIds(id)
  if (!element.visible) {
    return null
  }
  return (
    <div className={styles.element} style={toBoxStyle(getPlacement(element))}>
      <ElementContent id={id} type={element.type} />
      {childIds.map(child => (
        <ElementBox key={child} id={child} />
      ))}
    </div>
  )
})

function toBoxStyle({ position, width, height, rotation, scale, pivot }: Placement): CSSProperties {
  return {
    left: position.x,
    top: position.y,
    width,
    height,
    transformOrigin: `${pivot.x}% ${pivot.y}%`,
    transform: `rotate(${rotation % 360}deg) scale(${scale.x}, ${scale.y})`,
  }
}
