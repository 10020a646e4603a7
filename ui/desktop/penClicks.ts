/** Milliseconds and pixels. Browsers want the second click within two pixels of the first, which no pen hits. */
const MAX_PAUSE = 500
const MAX_WAY = 10

/** Whether two presses or clicks of a pen are meant as a double click. */
export const isPenTwice = (event: PointerEvent, last: PointerEvent): boolean =>
  event.pointerType === 'pen' &&
  last.pointerType === 'pen' &&
  event.button === last.button &&
  event.timeStamp - last.timeStamp < MAX_PAUSE &&
  Math.hypot(event.clientX - last.clientX, event.clientY - last.clientY) < MAX_WAY

/** Gives a pen the double clicks that the browser takes for two single ones. */
export function joinPenClicks(view: Window): void {
  let last: PointerEvent | undefined
  view.addEventListener('click', event => {
    const click = event as PointerEvent
    const isSecond = click.detail === 1 && last !== undefined && isPenTwice(click, last)
    last = click.detail === 1 && !isSecond ? click : undefined
    if (isSecond) {
      click.target?.dispatchEvent(new MouseEvent('dblclick', click))
    }
  })
}
