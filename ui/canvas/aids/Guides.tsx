import { type PointerEvent, useRef } from 'react'
import { shallowEqual } from 'react-redux'
import { useAppSelector, useAppStore } from '../../store/hooks'
import {
  getRulerGuidelinesLock,
  getRulerGuidelinesVisibility,
  getRulerVisibility,
} from '../../store/select/preferences'
import { type Axis, getGuidePath, getGuides, removeGuide } from '../gestures/guide'
import styles from './aids.module.css'

/** Milliseconds between two presses that belong together. */
const DOUBLE_CLICK = 500

type GuidesProps = { onPress: (axis: Axis, event: PointerEvent, guide: number) => void }

/** Lines that the designer has dragged out of the rulers. */
export function Guides(props: GuidesProps) {
  const isShown = useAppSelector(state => getRulerVisibility(state) && getRulerGuidelinesVisibility(state))
  return isShown && <ShownGuides {...props} />
}

function ShownGuides({ onPress }: GuidesProps) {
  const store = useAppStore()
  const isLocked = useAppSelector(getRulerGuidelinesLock)
  const upright = useAppSelector(state => getGuides(state, 'x'), shallowEqual)
  const level = useAppSelector(state => getGuides(state, 'y'), shallowEqual)
  const last = useRef({ time: -DOUBLE_CLICK, name: '' })
  const press = (axis: Axis, event: PointerEvent, guide: number) => {
    const name = `${axis}${guide}`
    // The browser sees no double click on a guide, since the canvas takes the pointer.
    if (last.current.name === name && event.timeStamp - last.current.time < DOUBLE_CLICK) {
      event.stopPropagation()
      removeGuide(store, axis, guide)
    } else {
      last.current = { time: event.timeStamp, name }
      onPress(axis, event, guide)
    }
  }
  const drawGuide = (axis: Axis) => (guide: number) => (
    <g
      key={`${axis}${guide}`}
      className={isLocked ? undefined : styles[axis]}
      onPointerDown={event => press(axis, event, guide)}
    >
      <path className={styles.grip} d={getGuidePath(axis, guide)} />
      <path className={styles.guide} d={getGuidePath(axis, guide)} />
    </g>
  )
  return (
    <svg className={styles.guides} aria-hidden="true">
      {upright.map(drawGuide('x'))}
      {level.map(drawGuide('y'))}
    </svg>
  )
}
