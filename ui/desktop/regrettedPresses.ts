/** Text fields keep the focus, and so does what has opened a list and gets the focus back from it. */
const CONTROL = 'button:not([aria-haspopup]), input:is([type="checkbox"], [type="radio"], [type="range"])'

/**
 * A control gives the focus up when it is clicked. A press that ends elsewhere is no click, nor is one of another mouse
 * button or one that becomes a drag: Space would then do what the designer has decided against.
 */
export function forgetRegrettedPresses(view: Window): void {
  const forget = ({ target, button }: MouseEvent) => {
    const control = view.document.activeElement as HTMLElement | null
    const isClicked = button === 0 && control?.contains(target as Node)
    if (!isClicked && control?.matches(CONTROL) && !control.matches(':focus-visible')) {
      control.blur()
    }
  }
  view.addEventListener('mouseup', forget)
  view.addEventListener('dragend', forget)
}
