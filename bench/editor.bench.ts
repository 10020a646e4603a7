import { openStory } from '../scripts/openStory'
import { describeTimes } from './measure'

const STEPS = 200

/** Script of a drag, up to the end of the task in which the pointer has moved. */
export default async function benchEditor(report: (line: string) => void): Promise<void> {
  const { page, stop } = await openStory('Editor/WithRectangles', {
    search: 'face=300-rectangles&selected=0',
    isFast: true,
  })
  const { x = 0, y = 0 } = (await page.locator('main polygon').boundingBox()) ?? {}
  await page.mouse.move(x + 10, y + 10)
  await page.mouse.down()
  const times = await page.evaluate(
    async ([left, top, steps]) => {
      const canvas = document.querySelector('main')
      const measured: number[] = []
      for (let step = 0; step < steps; step++) {
        const place = { clientX: left + (step % 90), clientY: top + (step % 70), pointerId: 1 }
        const start = performance.now()
        canvas?.dispatchEvent(new PointerEvent('pointermove', place))
        // React draws in a microtask of its own, which was queued first.
        await new Promise<void>(queueMicrotask)
        measured.push(performance.now() - start)
        await new Promise(requestAnimationFrame)
      }
      return measured
    },
    [x, y, STEPS] as const,
  )
  await stop()
  report(`one of 300 rectangles is dragged a step (at most 4 ms, 95th percentile): ${describeTimes(times)}`)
}
