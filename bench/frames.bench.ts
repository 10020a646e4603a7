/*
 * Drives a list of 3000 frames, and then a dialog full of pictures, by store actions and by
 * pointer and drag events made in code. A time ends when the new state is in the page, in most
 * runs after a forced layout. Where a function can see that the expected result is missing, it
 * records NaN, so that doing nothing does not pass for being fast. The runs on the list share one
 * page and follow one another, so the scrolling meets the frames in the order that the moves left
 * behind.
 */
import type { OpenStory } from '../scripts/openStory'
import type { Report } from './measure'

const ROUNDS = 25

/** The panel of an image sequence alone, with 3000 frames; and the dialog for pictures from elsewhere, with 1000. */
export default async function benchFrames(report: Report, openStory: OpenStory): Promise<void> {
  const { page, show, stop } = await openStory('Frames/Many')
  report('the panel appears', await page.evaluate(reopen, ROUNDS), 100)
  report('a pressed frame has its new look', await page.evaluate(press, ROUNDS), 16)
  report('1000 frames are moved', await page.evaluate(move, ROUNDS), 30)
  report('frames while scrolling', await page.evaluate(scroll), { longest: 34 })
  await show('Pictures/ThousandComponents')
  report('"Add Components" opens', await page.evaluate(openDialog, ROUNDS), 100)
  await stop()
}

// These run in the page, so they can use nothing from outside.

/** The time until the frames could be painted. */
async function reopen(rounds: number): Promise<number[]> {
  const { dispatch } = Reflect.get(window, 'store')
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    // Hides the panel and lets a frame pass, so that the timed dispatch has to build it anew.
    dispatch({ type: 'persistence/setMultimediaViewVisibility', payload: false })
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    dispatch({ type: 'persistence/setMultimediaViewVisibility', payload: true })
    await new Promise<void>(queueMicrotask)
    // The box is asked for before the clock is read, so the layout is part of the time. A box
    // counts as true even if it is empty; without any frame in the page the result is NaN.
    times.push(
      document.querySelector('[role=option]')?.getBoundingClientRect() ? performance.now() - start : Number.NaN,
    )
    await new Promise(requestAnimationFrame)
  }
  return times.slice(5)
}

async function press(rounds: number): Promise<number[]> {
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    // Goes round the first four frames, so the pressed one is not the one selected in the round
    // before: round 5 presses the second frame, round 6 the third.
    const frame = document.querySelectorAll('[role=option]')[round % 4]
    const { left = 0, top = 0 } = frame?.getBoundingClientRect() ?? {}
    const start = performance.now()
    const place = { clientX: left + 50, clientY: top + 50 }
    frame?.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, ...place }))
    await new Promise<void>(queueMicrotask)
    frame?.getBoundingClientRect()
    times.push(frame?.ariaSelected === 'true' ? performance.now() - start : Number.NaN)
    // Lets go outside of the measured time, so that the next round begins with a new press.
    window.dispatchEvent(new PointerEvent('pointerup'))
    await new Promise(requestAnimationFrame)
  }
  return times.slice(5)
}

/** Moves the first frames behind all others. */
async function move(rounds: number): Promise<number[]> {
  const { getState } = Reflect.get(window, 'store')
  const list = document.querySelector('[role=listbox]') as HTMLElement
  const times: number[] = []
  // Finds a frame by the number at the start of its text. The word behind the number keeps 1 from
  // matching 10 or 100. The frame is undefined while it is not in the page, and `goTo` relies on
  // that.
  const find = (number: number) => {
    const frame = [...document.querySelectorAll('[role=option]')].find(({ textContent }) =>
      textContent?.startsWith(`${number}ripple`),
    )
    const { left = 0, top = 0 } = frame?.getBoundingClientRect() ?? {}
    return { frame, place: { bubbles: true, cancelable: true, clientX: left + 90, clientY: top + 50 } }
  }
  const goTo = async (number: number) => {
    // Two frames share a row of 184 pixels. Frame 1000 is in row 500, so the list scrolls to 499 *
    // 184 = 91 816; frame 1 gives 0.
    list.scrollTop = (Math.ceil(number / 2) - 1) * 184
    while (!find(number).frame) {
      await new Promise(requestAnimationFrame)
    }
  }
  const click = async (number: number, shiftKey: boolean) => {
    await goTo(number)
    const { frame, place } = find(number)
    // The events come in the order a real mouse gives them, with a microtask after each, so that
    // the views can follow before the next one.
    for (const type of ['pointerdown', 'pointerup', 'click']) {
      frame?.dispatchEvent(new PointerEvent(type, { ...place, shiftKey }))
      await new Promise<void>(queueMicrotask)
    }
  }
  for (let round = 0; round < rounds; round++) {
    await click(1, false)
    // The click with Shift extends the selection from frame 1 to frame 1000, and these are the
    // frames that the drag takes along.
    await click(1000, true)
    await new Promise(requestAnimationFrame)
    // Kept over the scrolling that follows, because a drag ends on the element on which it began.
    // Looking for it again later could find another frame or none.
    const held = find(1000)
    held.frame?.dispatchEvent(new DragEvent('dragstart', { ...held.place, dataTransfer: new DataTransfer() }))
    await goTo(3000)
    const last = find(3000)
    last.frame?.dispatchEvent(new DragEvent('dragover', last.place))
    await new Promise(requestAnimationFrame)
    // The store replaces this object when the face changes. If it is still the same one after the
    // drop, nothing was moved and the round gives NaN.
    const before = getState().watchface.present
    const start = performance.now()
    // The drag ends outside of the window, where the frames count as let go.
    held.frame?.dispatchEvent(
      new DragEvent('dragend', { bubbles: true, clientX: -1, dataTransfer: new DataTransfer() }),
    )
    await new Promise<void>(queueMicrotask)
    list.getBoundingClientRect()
    times.push(getState().watchface.present === before ? Number.NaN : performance.now() - start)
  }
  return times.slice(5)
}

async function scroll(): Promise<number[]> {
  const list = document.querySelector('[role=listbox]') as HTMLElement
  const times: number[] = []
  let before = await new Promise(requestAnimationFrame)
  // The list scrolls as fast as by a wheel that is turned without a pause.
  for (let top = 0; top < 15_000; top += 100) {
    list.scrollTop = top
    const now = await new Promise(requestAnimationFrame)
    // The distance between the timestamps of two frames: a step that takes too long to draw shows
    // up as a longer gap.
    times.push(now - before)
    before = now
  }
  return times
}

async function openDialog(rounds: number): Promise<number[]> {
  const { dispatch, getState } = Reflect.get(window, 'store')
  // Read while the dialog is open. Sending the same infos again brings it back with the same
  // pictures, whereas the copy below differs in `visibility` alone.
  const info = getState().editor.dialogInfos.ImportFileDialog
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    dispatch({ type: 'editor/updateDialogInfo', payload: { ...info, visibility: false } })
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    dispatch({ type: 'editor/updateDialogInfo', payload: info })
    // Gives way to microtasks but not to frames or timers, so the dialog has to be drawn from a
    // microtask for this loop to end.
    while (!document.querySelector('[role=dialog] [aria-label^=Kind]')) {
      await new Promise<void>(queueMicrotask)
    }
    times.push(performance.now() - start)
    await new Promise(requestAnimationFrame)
  }
  return times.slice(5)
}
