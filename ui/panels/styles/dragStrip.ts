/** The pixels of --wide-option-tab. */
export const TAB_WIDTH = 112
/** Pixels that a press may travel and still be a click. */
const TOLERANCE = 5

/** Scrolls the strip with the pointer and lets go at the border of a tab. Gives the function that ends it. */
export function dragStrip(strip: HTMLElement): () => void {
  const end = new AbortController()
  let press: { x: number; scroll: number } | undefined
  let isDragging = false
  const listen = <Type extends keyof HTMLElementEventMap>(
    type: Type,
    listener: (event: HTMLElementEventMap[Type]) => void,
    capture = false,
  ) => strip.addEventListener(type, listener, { signal: end.signal, capture })

  listen('pointerdown', ({ clientX: x, button }) => {
    press = button === 0 ? { x, scroll: strip.scrollLeft } : undefined
    isDragging = false
  })
  listen('pointermove', ({ clientX: x, pointerId }) => {
    if (press && !isDragging && Math.abs(x - press.x) > TOLERANCE) {
      isDragging = true
      strip.setPointerCapture(pointerId)
    }
    if (press && isDragging) {
      strip.scrollLeft = press.scroll - (x - press.x)
    }
  })
  // The event comes after a release and after a cancel.
  listen('lostpointercapture', ({ clientX }) => {
    if (press && isDragging) {
      strip.scrollTo({ left: getTabBorder(strip.scrollLeft, clientX <= press.x), behavior: 'smooth' })
    }
    press = undefined
  })
  const forgetPress = () => {
    press = isDragging ? press : undefined
  }
  listen('pointerup', forgetPress)
  listen('pointerleave', forgetPress)
  // The click that a drag ends with opens no tab.
  listen(
    'click',
    event => {
      if (isDragging) {
        event.stopPropagation()
        event.preventDefault()
      }
      isDragging = false
    },
    true,
  )
  return () => end.abort()
}

/** The border to stop at: the next one to the right when the strip was pulled to the left, else the passed one. */
export const getTabBorder = (scroll: number, isPulledLeft: boolean): number =>
  (Math.floor(scroll / TAB_WIDTH) + (isPulledLeft ? 1 : 0)) * TAB_WIDTH
