/*
 * Measures the workspace page of the real application on 300 copies of one project: the previews,
 * the search and the scrolling. The application is started three times, each time with a new home
 * folder, so no start finds previews left by another. The first two give a time and are stopped;
 * the third stays open for the other figures. `openWorkspace` hands out the page together with the
 * `stop` that clears up after it.
 */
import { copyFileSync, mkdirSync, mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import path from 'node:path'
import { removeFolder } from '../scripts/openBrowser'
import { openLauncher, startRealApp } from '../scripts/realApp'
import type { Report } from './measure'

const PROJECTS = 300

/** The workspace page of the real application, with a folder full of projects. */
export default async function benchLauncher(report: Report): Promise<void> {
  const previews: number[] = []
  for (let start = 0; start < 2; start++) {
    const { stop, time } = await openWorkspace()
    previews.push(time)
    await stop()
  }
  const { page, stop, time } = await openWorkspace()
  report('from the list to the previews in sight', [...previews, time], 100)
  report('a letter is searched for', await page.evaluate(search), 16)
  report('frames while scrolling', await page.evaluate(scroll), { longest: 20 })
  await stop()
}

/** Opens a workspace for the first time, when no preview is known yet. */
async function openWorkspace() {
  const home = mkdtempSync(path.join(tmpdir(), 'bench-'))
  mkdirSync(path.join(home, 'Olzara'))
  for (let index = 0; index < PROJECTS; index++) {
    // The path of the sample is relative, so the bench has to be started from the folder that
    // holds `tools`.
    copyFileSync('tools/olz_samples/Night Run.olz', path.join(home, 'Olzara', `Face ${index}.olz`))
  }
  const app = await startRealApp({ isSetUp: true, home })
  await openLauncher(app)
  const { page } = app
  await page.getByRole('button', { name: 'Workspace' }).click()
  return {
    page,
    /** The time from the list to the previews in sight. */
    time: await page.evaluate(waitForPreviews),
    async stop() {
      // The application goes first, as it may still use files in the folder that is removed next.
      await app.stop()
      await removeFolder(home)
    },
  }
}

// These run in the page, so they can use nothing from outside.

async function waitForPreviews(): Promise<number> {
  // The clock starts when the list has its first picture element, so the start of the application
  // and the click do not count.
  while (!document.querySelector('li img')) {
    await new Promise(requestAnimationFrame)
  }
  const start = performance.now()
  // Pictures that begin below the lower edge of the window are left out, because the figure is
  // about what can be seen.
  const inSight = [...document.querySelectorAll<HTMLImageElement>('li img')].filter(
    picture => picture.getBoundingClientRect().top < window.innerHeight,
  )
  await Promise.all(
    inSight.map(picture => picture.complete || new Promise(resolve => picture.addEventListener('load', resolve))),
  )
  return performance.now() - start
}

/** All names have the first letters, so that the whole list stays. */
async function search(): Promise<number[]> {
  const field = document.querySelector<HTMLInputElement>('[placeholder=Search]')
  const times: number[] = []
  for (let round = 0; round < 40; round++) {
    await new Promise(requestAnimationFrame)
    // The first frame's callbacks run before that frame is painted. When the second one comes, the
    // drawing of the last round is done.
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    field?.focus()
    field?.select()
    // Replaces the selected text and sends the same input events as typing. `fa` and `f` take
    // turns, so the text changes in each round, and both match names such as "Face 12".
    document.execCommand('insertText', false, round % 2 ? 'f' : 'fa')
    await new Promise<void>(queueMicrotask)
    document.body.getBoundingClientRect()
    // A marked hit shows that the search has reached the list. Without one the time would say
    // nothing, so it becomes NaN.
    times.push(document.querySelector('mark') ? performance.now() - start : Number.NaN)
  }
  return times.slice(10)
}

async function scroll(): Promise<number[]> {
  const area = document.querySelector('main')
  const times: number[] = []
  for (let round = 0; round < 80; round++) {
    const start = await new Promise<number>(requestAnimationFrame)
    area?.scrollBy(0, 60)
    // The scroll falls between two frames, and their distance shows whether the second came late.
    // At 60 per second a frame takes 16.7 ms and a dropped one makes it 33, which misses the limit
    // of 20.
    times.push((await new Promise<number>(requestAnimationFrame)) - start)
  }
  return times
}
