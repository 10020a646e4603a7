/*
 * Measures how fast fields, lists and the colour area answer in the page, and then how long the
 * host's check of 3000 image files takes. The page part goes through two stories, and the clicks
 * between the figures open what the next timed function looks for. Those functions leave out their
 * first rounds, in which the browser still compiles the code. The files part runs in Node, on a
 * temporary folder that is removed at the end.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import os from 'node:os'
import path from 'node:path'
import { drawImage } from '../host/media/imageFixture'
import { areFilesOfKind } from '../host/media/mediaType'
import type { OpenStory } from '../scripts/openStory'
import { type Report, timeOf } from './measure'

const FRAMES = 3000

/** Each time goes from the event to the page that is laid out anew. */
export default async function benchFields(report: Report, openStory: OpenStory): Promise<void> {
  const { page, show, stop } = await openStory('Fields/All')
  report('a list of 222 rows opens', await page.evaluate(openList, '[aria-label="Zone"]'), 50)

  await page.getByLabel('Angle').click()
  await page.getByRole('button', { name: 'Tags' }).click()
  await page.getByLabel('Expression').waitFor()
  report('a key in the list of tags', await page.evaluate(typeTags), 16)

  await show('Colors/Gradient')
  await page.getByRole('button', { name: 'Fill' }).click()
  await page.getByRole('dialog').waitFor()
  report('a step in the colour area', await page.evaluate(dragColor), 2)
  await stop()

  const folder = await mkdtemp(path.join(os.tmpdir(), 'frames-'))
  // The picture is encoded once and written under 3000 names, so the check has as many real files
  // to open without the cost of drawing them.
  const frame = await drawImage(450, 450).png().toBuffer()
  const files = Array.from({ length: FRAMES }, (_, index) => path.join(folder, `${index}.png`))
  await Promise.all(files.map(file => writeFile(file, frame)))
  // A single run, put into a list of one. The limit of 1000 ms leaves a third of a millisecond for
  // a file.
  report(`${FRAMES} chosen frames are checked`, [await timeOf(() => areFilesOfKind('image', files))], 1000)
  await rm(folder, { recursive: true })
}

// These run in the page, so they can use nothing from outside.

export async function openList(selector: string): Promise<number[]> {
  const field = document.querySelector<HTMLElement>(selector)
  const frame = () => new Promise(requestAnimationFrame)
  const times: number[] = []
  for (let round = 0; round < 25; round++) {
    await frame()
    const start = performance.now()
    field?.click()
    // Asking for the height forces the layout, so that is part of the time. The loop lets only
    // microtasks run between two looks: a list that waited for a timer or a frame before it opened
    // would never appear here.
    while (!document.querySelector('[role="listbox"]')?.getBoundingClientRect().height) {
      await new Promise<void>(queueMicrotask)
    }
    times.push(performance.now() - start)
    await frame()
    field?.click()
    // Closing is not timed and may take several frames. The next round must not start before the
    // list is gone, or it would find the old one at once.
    while (document.querySelector('[role="listbox"]')) {
      await frame()
    }
  }
  // The first 5 of 25 rounds are dropped, which leaves 20.
  return times.slice(5)
}

async function typeTags(): Promise<number[]> {
  const input = document.querySelector<HTMLInputElement>('[aria-label="Expression"]')
  // React puts a `value` property of its own on the input to remember the last text. The setter of
  // the prototype goes past it, so React sees a difference when the event comes; a plain
  // assignment would be taken for no change.
  const setValue = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set
  const times: number[] = []
  for (let round = 0; round < 40; round++) {
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    // Three rounds type further into a tag and the fourth takes the bracket away, so the text
    // differs from that of the round before.
    setValue?.call(input, ['1 + [', '1 + [s', '1 + [se', '1 + '][round % 4])
    input?.dispatchEvent(new Event('input', { bubbles: true }))
    document.querySelector('[role="listbox"]')?.getBoundingClientRect()
    times.push(performance.now() - start)
  }
  // Drops two full turns through the four texts and leaves eight times for each text.
  return times.slice(8)
}

async function dragColor(): Promise<number[]> {
  const area = document.querySelector('.react-colorful__interactive')
  const { x = 0, y = 0 } = area?.getBoundingClientRect() ?? {}
  // Starts 20 pixels inside the corner and goes 2 to the right and 1 down with each step: step 10
  // is 40 and 30 away from it. `buttons: 1` says that the button is held, without which the colour
  // area ends the drag.
  const point = (step: number) => ({ bubbles: true, buttons: 1, clientX: x + 20 + step * 2, clientY: y + 20 + step })
  /** A task of its own, before which all waiting views are drawn. */
  const task = () =>
    new Promise(resolve => {
      // A message comes without the minimum delay that browsers give to nested timers, which would
      // otherwise be part of the measured time.
      const { port1, port2 } = new MessageChannel()
      port1.onmessage = resolve
      port2.postMessage(0)
    })
  area?.dispatchEvent(new MouseEvent('mousedown', point(0)))
  const times: number[] = []
  for (let step = 1; step < 100; step++) {
    // The last colour has gone to the document and is drawn on the face.
    await new Promise(requestAnimationFrame)
    // `task` is called from a microtask, so its message is posted behind the messages of
    // microtasks that were queued earlier, and arrives after them.
    await Promise.resolve().then(task)
    const start = performance.now()
    window.dispatchEvent(new MouseEvent('mousemove', point(step)))
    await Promise.resolve().then(task)
    area?.getBoundingClientRect()
    times.push(performance.now() - start)
  }
  window.dispatchEvent(new MouseEvent('mouseup'))
  // Of 99 steps, the last 79 count.
  return times.slice(20)
}
