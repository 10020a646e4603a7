import { type MouseEvent, type PointerEvent, type RefObject, useRef, useState } from 'react'
import type { Point } from '../../../share/types/geometry'
import type { SequenceFrame } from '../../../share/types/propertyValues'
import { isMainPress } from '../../controls/modifiers'
import type { FrameDesk } from './frameCommands'
import { type Area, getFrameAt, getFramesIn } from './frameGeometry'
import { clickFrame, type Picks, pressFrame, releaseFrame } from './pickFrame'

/** Pixels from the right edge, within which a press is meant for the scroll bar. */
const SCROLL_BAR = 10
/** Pixels in both directions, beyond which a press is no click. */
const CLICK_TOLERANCE = 10

type FramePicksProps = { columns: number; frames: readonly SequenceFrame[]; desk: RefObject<FrameDesk> }

/** Frames are picked by a click, or by a band that is drawn from the ground between them. */
export function useFramePicks({ columns, frames, desk }: FramePicksProps) {
  const count = frames.length
  const [picks, pick] = useState<Picks>([])
  const [band, setBand] = useState<Area>()
  const ground = useRef<HTMLDivElement>(null)
  const pressed = useRef<Point>({ x: 0, y: 0 })
  const [known, setKnown] = useState(frames)
  if (frames !== known) {
    setKnown(frames)
    // After an undo another frame can have the place of a picked one.
    const kept = picks.filter(place => frames[place]?.path === known[place]?.path)
    pick(kept.length < picks.length ? kept : picks)
  }

  const toPoint = ({ clientX, clientY }: MouseEvent): Point => {
    const { left = 0, top = 0 } = ground.current?.getBoundingClientRect() ?? {}
    return { x: clientX - left, y: clientY - top }
  }
  const findFrame = (event: MouseEvent) => getFrameAt(toPoint(event), columns, count)

  const press = (event: PointerEvent) => {
    const { button, clientX, currentTarget, pointerId } = event
    if (button === 1 || clientX >= currentTarget.getBoundingClientRect().right - SCROLL_BAR) {
      return
    }
    const at = findFrame(event)
    pressed.current = toPoint(event)
    pick(pressFrame(picks, at, event))
    if (!isMainPress(event)) {
      desk.current.last = at ?? count - 1
    } else if (at === undefined) {
      currentTarget.setPointerCapture(pointerId)
      setBand({ from: pressed.current, to: pressed.current })
    }
  }
  const move = (event: PointerEvent) => {
    if (band) {
      const next = { from: band.from, to: toPoint(event) }
      setBand(next)
      pick(getFramesIn(next, columns, count))
    }
  }
  const release = (event: PointerEvent) => {
    const at = findFrame(event)
    if (isMainPress(event) && !band && at !== undefined) {
      pick(releaseFrame(picks, at, event))
    }
    setBand(undefined)
  }
  const click = (event: MouseEvent) => {
    if ((event.target as Element).closest('button')) {
      // A frame has gone, and others have its place and the next ones.
      pick([])
      return
    }
    const { x, y } = toPoint(event)
    if (Math.max(Math.abs(x - pressed.current.x), Math.abs(y - pressed.current.y)) <= CLICK_TOLERANCE) {
      const at = findFrame(event)
      pick(at === undefined ? [] : clickFrame(picks, at, event))
      desk.current.last = at ?? count - 1
    }
  }
  return {
    picks,
    pick,
    band,
    /** The point where the first frame begins. */
    ground,
    toPoint,
    findFrame,
    handlers: {
      onPointerDown: press,
      onPointerMove: move,
      onPointerUp: release,
      onLostPointerCapture: () => setBand(undefined),
      onClick: click,
    },
  }
}
