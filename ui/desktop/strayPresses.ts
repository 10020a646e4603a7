import { isPenTwice } from './penClicks'

/**
 * Lets a double click count once when its first press has opened or closed a dialog, a menu or a list, or has taken its
 * own button away, as one that deletes a line does: the second one would hit what has come under the pointer, such as the
 * button that clears a field, which stands there only while that is edited. A button with `data-once` stays, but would do
 * its work on something else, such as the next line, and one that has opened a menu would close it.
 */
export function dropStrayPresses(view: Window): void {
  let last: { event: PointerEvent; layer: Element | null; button: Element | null } | undefined
  /** A press that may be a second one. It waits for its mouse event, which alone tells, and then goes on or is dropped. */
  let held: PointerEvent | undefined
  let isStray = false
  const findAt = ({ clientX, clientY }: PointerEvent) => view.document.elementFromPoint(clientX, clientY)
  const onPointerDown = (event: PointerEvent) => {
    const layer = getLayer(event)
    const button = (event.target as Element).closest('button')
    isStray = false
    const isDone = last?.button && (!last.button.isConnected || (last.button === button && button.matches(ONCE)))
    const isNew = last && !last.button && button?.contains(findAt(last.event))
    held = last && (last.layer !== layer || isDone || isNew) && canBeSecond(event, last.event) ? event : undefined
    if (held && !isFinger(held)) {
      event.stopImmediatePropagation()
    } else if (!held) {
      // A press that only closes a popup is meant for what lies behind.
      last = isBeside(event) ? undefined : { event, layer, button }
    }
  }
  const onMouseDown = ({ detail }: MouseEvent) => {
    const press = held
    // The browser does not count every double click of a pen.
    isStray = press !== undefined && (detail > 1 || (last !== undefined && isPenTwice(press, last.event)))
    if (press && !isStray) {
      last = undefined
      if (!isFinger(press)) {
        press.target?.dispatchEvent(new PointerEvent(press.type, press))
      }
    }
  }
  const drop = (event: MouseEvent) => {
    // A key clicks as well, and presses nothing.
    if (isStray && event.detail > 0) {
      event.preventDefault()
      event.stopImmediatePropagation()
    }
  }
  view.addEventListener('pointerdown', onPointerDown, { capture: true })
  view.addEventListener('mousedown', onMouseDown, { capture: true })
  for (const type of ['mousedown', 'click', 'dblclick'] as const) {
    view.addEventListener(type, drop, { capture: true })
  }
}

const ONCE = '[data-once], [aria-haspopup]'

/** A finger's mouse events come with its release, too late for a drag. So only its clicks are dropped. */
const isFinger = ({ pointerType }: PointerEvent): boolean => pointerType === 'touch'

const canBeSecond = (event: PointerEvent, last: PointerEvent): boolean =>
  event.timeStamp - last.timeStamp < MAX_PAUSE &&
  Math.hypot(event.clientX - last.clientX, event.clientY - last.clientY) < MAX_WAY
/** Milliseconds and pixels: more than any system allows for a double click. */
const MAX_PAUSE = 1000
const MAX_WAY = 10

/** The popup around a press: each has a place of its own in the page. */
const getLayer = ({ target }: Event) => (target as Element).closest('[data-base-ui-portal]')
const isBeside = ({ target }: Event) => (target as Element).matches('[role="presentation"]')
