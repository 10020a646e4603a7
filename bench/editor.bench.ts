import type { Page } from 'playwright-core'
import type { OpenStory } from '../scripts/openStory'
import type { Report } from './measure'

const STEPS = 50
/** Steps for practice: the browser compiles anew what runs often, and designers drag all day. */
const PRACTICE = 100

/** The script's time for the pointer's gestures, up to the end of the task of each event. */
export default async function benchEditor(report: Report, openStory: OpenStory): Promise<void> {
  await benchDrag(report, openStory)
  await benchMany(report, openStory)
  await benchRichFace(report, openStory)
}

async function benchDrag(report: Report, openStory: OpenStory): Promise<void> {
  const { page, stop } = await openFace(openStory, '300-rectangles', '0')
  const { x = 0, y = 0 } = (await page.locator('main polygon').boundingBox()) ?? {}
  await page.mouse.move(x + 10, y + 10)
  await page.mouse.down()
  const times = await measureEvents(page, 'pointermove', { x, y })
  const bare = await page.evaluate(moveBareNode, STEPS)
  await stop()
  report('a bare node is moved', bare)
  report('one of 300 rectangles is dragged a step', times, { high: 4 })
}

/** Fifty of five hundred elements, shaped by the box around them. */
async function benchMany(report: Report, openStory: OpenStory): Promise<void> {
  const selected = Array.from({ length: 50 }, (_, place) => place).join()
  const { page, stop } = await openFace(openStory, '500-rectangles', selected)
  const places = { dragged: 'main rect', resized: '[data-handle=se]', turned: '[data-handle=rotation]' }
  for (const [name, place] of Object.entries(places)) {
    const { x = 0, y = 0 } = (await page.locator(place).first().boundingBox()) ?? {}
    const inside = name === 'dragged' ? 20 : 3
    await page.mouse.move(x + inside, y + inside)
    await page.mouse.down()
    const times = await measureEvents(page, 'pointermove', { x, y })
    await page.mouse.up()
    report(`50 of 500 rectangles are ${name} a step`, times, 8)
  }
  await stop()
}

async function benchRichFace(report: Report, openStory: OpenStory): Promise<void> {
  const { page, stop } = await openFace(openStory, 'rich', '')
  const { x = 0, y = 0, width = 0, height = 0 } = (await page.locator('main').boundingBox()) ?? {}
  const presses = await measureToPicture(page, 'pointerdown', async round => {
    const [column, row] = [round % 6, Math.floor(round / 6)]
    await page.mouse.move(x + width / 2 + (column - 3) * 50, y + height / 2 + (row - 3) * 50)
    await page.mouse.down()
    await page.mouse.move(x + width / 2, y + height / 2)
    await page.mouse.up()
  })
  report('a press on a face of 300 layers shows its handles', presses, 34)
  const undos = await measureToPicture(page, 'keydown', () => page.keyboard.press('z'))
  report('an undo shows', undos, 34)
  report('a face of 300 layers is scrolled', await measureEvents(page, 'wheel', { x, y }), 1)
  report('a face of 300 layers is zoomed', await measureEvents(page, 'zoom', { x, y }), 1)
  await stop()
}

/** The time from an event to the end of the frame that shows its change. */
async function measureToPicture(
  page: Page,
  kind: 'pointerdown' | 'keydown',
  act: (round: number) => Promise<void>,
): Promise<number[]> {
  const measured = await page.evaluateHandle(name => {
    const times: number[] = []
    const measure = ({ timeStamp }: Event) =>
      requestAnimationFrame(() => setTimeout(() => times.push(performance.now() - timeStamp)))
    window.addEventListener(name, measure, { capture: true })
    return times
  }, kind)
  if (kind === 'keydown') {
    await page.keyboard.down('Control')
  }
  for (let round = 0; round < 20; round++) {
    await act(round)
    // The next event is not to wait for this picture.
    await page.evaluate(() => new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve, 50))))
  }
  const times = await measured.jsonValue()
  await page.keyboard.up('Control')
  return times
}

const openFace = (openStory: OpenStory, face: string, selected: string) =>
  openStory('Editor/WithRectangles', { search: `face=${face}&selected=${selected}` })

type EventKind = 'pointermove' | 'wheel' | 'zoom'

async function measureEvents(page: Page, kind: EventKind, { x, y }: { x: number; y: number }): Promise<number[]> {
  return page.evaluate(
    async ([name, left, top, practice, steps]) => {
      const canvas = document.querySelector('main')
      const measured: number[] = []
      for (let step = -practice; step < steps; step++) {
        const place = { clientX: left + (Math.abs(step) % 90), clientY: top + (Math.abs(step) % 70), pointerId: 1 }
        const wheel = { deltaY: (step + practice) % 40 < 20 ? 10 : -10, ctrlKey: name === 'zoom', cancelable: true }
        const event = name === 'pointermove' ? new PointerEvent(name, place) : new WheelEvent('wheel', wheel)
        const start = performance.now()
        canvas?.dispatchEvent(event)
        // React draws in a microtask of its own, which was queued first.
        await new Promise<void>(queueMicrotask)
        if (step >= 0) {
          measured.push(performance.now() - start)
          await new Promise(requestAnimationFrame)
        }
      }
      return measured
    },
    [kind, x, y, PRACTICE, STEPS] as const,
  )
}

/** The time that the browser needs for a move without an application. */
async function moveBareNode(steps: number): Promise<number[]> {
  const node = document.body.appendChild(document.createElement('div'))
  const measured: number[] = []
  for (let step = 0; step < steps; step++) {
    const start = performance.now()
    node.style.transform = `translate(${step}px, ${step}px)`
    measured.push(performance.now() - start)
    await new Promise(requestAnimationFrame)
  }
  return measured
}
