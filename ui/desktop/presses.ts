import { dropLatePresses } from './latePresses'
import { joinMouseMoves } from './mouseMoves'
import { joinPenClicks } from './penClicks'
import { releaseFocus } from './releaseFocus'
import { dropStrayPresses } from './strayPresses'

/** Replaces the browser's own way with presses by ours, in each window. */
export function settlePresses(view: Window): void {
  dropLatePresses(view)
  dropStrayPresses(view)
  releaseFocus(view)
  joinPenClicks(view)
  joinMouseMoves(view)
}
