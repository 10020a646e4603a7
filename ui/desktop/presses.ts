import { dropLatePresses } from './latePresses'
import { joinPenClicks } from './penClicks'
import { releaseFocus } from './releaseFocus'
import { dropStrayPresses } from './strayPresses'

/** In each window, the browser's own way with presses gives way to ours. */
export function settlePresses(view: Window): void {
  dropLatePresses(view)
  dropStrayPresses(view)
  releaseFocus(view)
  joinPenClicks(view)
}
