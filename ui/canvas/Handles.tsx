import type { ReactNode } from 'react'
import type { Element } from '../../share/types/element'
import type { Bound } from '../../share/types/geometry'
import { getBandOutline } from '../face/values/arcs'
import { ANALOG_CLOCK_HANDS_ELEMENTS, isElementArc, isElementRoundRect } from '../model/elements/elementTypes'
import { getComposedMatrix, getPivotRelativePosition, getPlacement } from '../model/geometry/elementMatrices'
import { getArcRing } from '../model/geometry/rings'
import { useAppSelector } from '../store/hooks'
import { isSelectionLocked } from '../store/select/editRules'
import { getElementPivotVisibility } from '../store/select/preferences'
import { getSelectedElements } from '../store/select/selection'
import { LAYER_COLORS } from '../store/variables'
import { hasArcBound, hasCircularBound, placeAt, toAttribute } from './geometry/handles'
import { getBoxAround } from './geometry/hits'
import { DIRECTIONS, type Direction } from './geometry/resizing'
import type { Handle } from './gestures/press'
import styles from './Handles.module.css'
import { NudgeKeys } from './NudgeKeys'

/** Outlines and handles of the selected elements, where the canvas draws these. */
export function Handles() {
  const elements = useAppSelector(getSelectedElements)
  const isLocked = useAppSelector(isSelectionLocked)
  const hasPivot = useAppSelector(getElementPivotVisibility)
  const isSingle = elements.length === 1
  return (
    <svg className={styles.handles} aria-hidden="true">
      {elements.length > 0 && <NudgeKeys />}
      {elements.map(element => (
        <g key={element.id} style={{ color: LAYER_COLORS[element.layerItemColor] }}>
          <g transform={toAttribute(getComposedMatrix(element))}>
            {drawOutline(element)}
            {isSingle && !isLocked && drawHandles(element, hasPivot)}
          </g>
          {hasArcBound(element) && element.child?.filter(isElementArc).map(drawBand)}
        </g>
      ))}
      {elements.length > 1 && drawSharedBox(getBoxAround(elements), isLocked, elements.every(isTurnable))}
    </svg>
  )
}

// Functions in place of views, since all is drawn again at each step of a drag.

function drawOutline(element: Element): ReactNode {
  const { width, height } = getPlacement(element)
  return (
    <>
      <polygon className={styles.line} points={`0,0 ${width},0 ${width},${height} 0,${height}`} />
      {hasCircularBound(element) && (
        <ellipse className={styles.line} cx={width / 2} cy={height / 2} rx={width / 2} ry={height / 2} />
      )}
    </>
  )
}

/** The edge of the band that an arc covers. */
function drawBand(arc: Element): ReactNode {
  const ring = getArcRing(arc)
  const d = ring && getBandOutline(ring, arc.categories.dimension?.properties.cap?.value)
  return <path key={arc.id} className={styles.line} transform={toAttribute(getComposedMatrix(arc))} d={d} />
}

function drawHandles(element: Element, hasPivot: boolean): ReactNode {
  const { width, height } = getPlacement(element)
  const pivot = getPivotRelativePosition(element)
  const radius = isElementRoundRect(element) && element.categories.corner?.properties.radius.value.x
  return (
    <>
      {drawSquares({ x: 0, y: 0, width, height })}
      {isTurnable(element) && drawSquare('rotation', width / 2, -ROTATION_DISTANCE)}
      {hasPivot && element.pivotVisibility && (
        <g data-handle={'pivot' satisfies Handle} className={styles.pivot} style={placeAt(pivot.x, pivot.y)}>
          <circle r="4" />
          <path d="M0-7v4M0,3v4M-7,0h4M3,0h4" />
        </g>
      )}
      {typeof radius === 'number' && drawSquare('corner', radius, 0)}
    </>
  )
}

/** The watch turns the hands of a clock by itself, from 12 o'clock on. */
const isTurnable = ({ type }: Element): boolean => !ANALOG_CLOCK_HANDS_ELEMENTS.includes(type)

/** The distance of the handle above the box, in pixels of the face. */
const ROTATION_DISTANCE = 20

const drawSharedBox = (box: Bound, isLocked: boolean, canTurn: boolean): ReactNode => (
  <g className={styles.shared}>
    <rect className={styles.line} {...box} />
    {!isLocked && drawSquares(box)}
    {!isLocked && canTurn && drawSquare('rotation', box.x + box.width / 2, box.y - ROTATION_DISTANCE)}
  </g>
)

const drawSquares = (box: Bound): ReactNode =>
  DIRECTIONS.map(direction => drawSquare(direction, ...getPlace(direction, box)))

function getPlace(direction: Direction, { x, y, width, height }: Bound): [x: number, y: number] {
  const across = direction.includes('w') ? 0 : direction.includes('e') ? 1 : 0.5
  const down = direction.includes('n') ? 0 : direction.includes('s') ? 1 : 0.5
  return [x + width * across, y + height * down]
}

const drawSquare = (handle: Handle, x: number, y: number): ReactNode => (
  <rect key={handle} data-handle={handle} className={styles.square} style={placeAt(x, y)} />
)
