import { shallowEqual } from 'react-redux'
import type { Element } from '../../share/types/element'
import { getAbsolutePoints } from '../model/geometry/geometry'
import { useAppSelector } from '../store/hooks'
import { getSelectedElements } from '../store/select/selection'
import styles from './Handles.module.css'

/** Outlines of the selected elements, where the canvas draws them. */
export function Handles() {
  const outlines = useAppSelector(state => getSelectedElements(state).map(getOutline), shallowEqual)
  return (
    <svg className={styles.handles} aria-hidden="true">
      {outlines.map(points => (
        <polygon key={points} className={styles.outline} points={points} />
      ))}
    </svg>
  )
}

function getOutline(element: Element): string {
  const [topLeft, topRight, bottomLeft, bottomRight] = getAbsolutePoints(element)
  return [topLeft, topRight, bottomRight, bottomLeft].map(point => `${point?.x},${point?.y}`).join(' ')
}
