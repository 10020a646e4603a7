import { type KeyboardEvent, type PointerEvent, useEffect, useEffectEvent, useRef } from 'react'
import { classes } from '../../controls/classes'
import { updateAccelerometerInfo } from '../../store/dataSource'
import { useAppDispatch, useAppSelector } from '../../store/hooks'
import { isAodMode } from '../../store/select/face'
import { getDataSourcesAccelX, getDataSourcesAccelY } from '../../store/select/watchData'
import styles from './Joystick.module.css'

/** Degrees by which the watch is tilted at the stick's end. */
const ACC_A_RATIO = 90
const ARROWS: Readonly<Record<string, readonly [x: number, y: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, 1],
  ArrowDown: [0, -1],
}

/** Tilts the watch for as long as the stick, or an arrow key, is held. */
export function Joystick() {
  const dispatch = useAppDispatch()
  const isOff = useAppSelector(isAodMode)
  const x = useAppSelector(getDataSourcesAccelX) / ACC_A_RATIO
  const y = useAppSelector(getDataSourcesAccelY) / ACC_A_RATIO
  const held = useRef(new Set<string>())
  const tilt = (x: number, y: number) => {
    const reach = Math.max(1, Math.hypot(x, y))
    dispatch(updateAccelerometerInfo({ ACC_A_X: (x / reach) * ACC_A_RATIO, ACC_A_Y: (y / reach) * ACC_A_RATIO }))
  }
  const release = () => {
    held.current.clear()
    tilt(0, 0)
  }
  // No event tells that the stick went, or was switched off, while it was held.
  const letGo = useEffectEvent(release)
  useEffect(() => (isOff ? undefined : () => letGo()), [isOff])
  const followPointer = ({ currentTarget, pointerId, clientX, clientY }: PointerEvent) => {
    if (currentTarget.hasPointerCapture(pointerId) && !isOff) {
      const { left, top, width } = currentTarget.getBoundingClientRect()
      const radius = width / 2
      tilt((clientX - left - radius) / radius, (top + radius - clientY) / radius)
    }
  }
  const followKeys = (event: KeyboardEvent, isDown: boolean) => {
    if (event.key in ARROWS && !isOff) {
      event.preventDefault()
      held.current[isDown ? 'add' : 'delete'](event.key)
      const arrows = [...held.current].map(key => ARROWS[key] ?? [0, 0])
      tilt(
        arrows.reduce((sum, [x]) => sum + x, 0),
        arrows.reduce((sum, [, y]) => sum + y, 0),
      )
    }
  }
  return (
    <button
      type="button"
      aria-label="Tilt"
      disabled={isOff}
      className={classes(styles.joystick, isOff && styles.off)}
      style={{ '--x': x, '--y': y } as React.CSSProperties}
      onPointerDown={event => {
        event.currentTarget.setPointerCapture(event.pointerId)
        followPointer(event)
      }}
      onPointerMove={followPointer}
      // The event comes after a release anywhere, and after a cancel.
      onLostPointerCapture={release}
      onKeyDown={event => followKeys(event, true)}
      onKeyUp={event => followKeys(event, false)}
      onBlur={release}
    />
  )
}
