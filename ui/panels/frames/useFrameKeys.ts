import { type KeyboardEvent, type RefObject, useState } from 'react'
import { isCtrl } from '../../controls/modifiers'
import { useReachedFocus } from '../useReachedFocus'
import type { FrameDesk } from './frameCommands'
import { clickFrame, type Picks } from './pickFrame'

type FrameKeysProps = {
  columns: number
  count: number
  picks: Picks
  pick: (picks: Picks) => void
  desk: RefObject<FrameDesk>
}

/**
 * Tab leads to one frame and to its controls, and the arrow keys from there to the others. From the time of a frame Tab
 * goes on to that of the next. Space or Enter picks, with Ctrl and Shift as a click does. Escape leaves the frames.
 */
export function useFrameKeys({ columns, count, picks, pick, desk }: FrameKeysProps) {
  const [last, setReached] = useState(0)
  const reached = Math.min(last, count - 1)
  const { moveFocus, focusHandlers } = useReachedFocus('option')
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const { key, target } = event
    const nextTime = reached + (event.shiftKey ? -1 : 1)
    if (key === 'Tab' && target instanceof HTMLInputElement && nextTime >= 0 && nextTime < count) {
      event.preventDefault()
      moveFocus(() => setReached(nextTime), 'input')
    }
    if ((target as HTMLElement).role !== 'option' || event.altKey) {
      return
    }
    const goTo = (next: number) => {
      if (next >= 0 && next < count) {
        moveFocus(() => setReached(next))
      }
    }
    const pickReached = () => {
      pick(isCtrl(event) || event.shiftKey ? clickFrame(picks, reached, event) : [reached])
      desk.current.last = reached
    }
    const actions: Record<string, () => void> = {
      ArrowLeft: () => goTo(reached - 1),
      ArrowRight: () => goTo(reached + 1),
      ArrowUp: () => goTo(reached - columns),
      ArrowDown: () => goTo(reached + columns),
      Home: () => goTo(0),
      End: () => goTo(count - 1),
      Enter: pickReached,
      ' ': pickReached,
      Escape: () => (target as HTMLElement).blur(),
    }
    const act = actions[key]
    if (act && (act === pickReached || !isCtrl(event))) {
      event.preventDefault()
      act()
    }
  }
  return { reached, setReached, keyHandlers: { onKeyDown, ...focusHandlers } }
}
