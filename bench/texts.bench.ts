/*
 * Times the font size field with 100 curved texts selected, first with short and then with long
 * contents, and the opening of the font list. The helper run sends actions into the store of the
 * page and gives back the ids of the scene's direct children. The steps build on each other: the
 * texts are added, selected and curved before the field is used. The timing itself happens inside
 * the page.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import type { OpenStory } from '../scripts/openStory'
import type { AppStore } from '../ui/store/rootReducer'
import { addFontSuccess } from '../ui/store/setting'
import { setIsCurvedTextEnabled } from '../ui/store/watchface/curves'
import { addText } from '../ui/store/watchface/newLayers'
import { changeCurrentElements } from '../ui/store/watchface/selection'
import { setCurrentElementsTextProperty } from '../ui/store/watchface/texts'
import { openList } from './fields.bench'
import type { Report } from './measure'

const TEXTS = 100
const FONTS = 50

/** Edits of texts without the canvas, which draws every letter. */
export default async function benchTexts(report: Report, openStory: OpenStory): Promise<void> {
  const { page, stop } = await openStory('Properties/Panel', { search: 'face=empty' })
  // The actions need the store on the window, which may come later than the page.
  await page.waitForFunction(() => 'store' in window)
  // The actions are made here and copied into the page, so they have to be plain data.
  const run = (...actions: UnknownAction[]) =>
    page.evaluate(sent => {
      const store = Reflect.get(window, 'store') as AppStore
      for (const action of sent) {
        store.dispatch(action)
      }
      return store.getState().watchface.present.scenes[0]?.child.map(({ id }) => id) ?? []
    }, actions)
  const elements = await run(...Array.from({ length: TEXTS }, () => addText()))
  await run(changeCurrentElements({ elements }))
  await run(setIsCurvedTextEnabled({ category: 'curvedText', propName: 'enabled', propValue: true }))
  // Without this wait stepSize could find no field, and its optional calls would time nothing.
  await page.getByLabel('Font size').waitFor()
  report(`a step of the size of ${TEXTS} curved texts`, await page.evaluate(stepSize), 16)
  // Six characters 1666 times make 9996, just under the 10000 of the label.
  const propValue = 'Lorem '.repeat(1666)
  await run(setCurrentElementsTextProperty({ category: 'text', propName: 'text', propValue }))
  report('a step of their size with 10000 characters in each', await page.evaluate(stepSize), 16)

  // The page gets faces named Own 0 to Own 49 before the store lists fonts of the same names.
  await page.evaluate(loadFonts, FONTS)
  const fonts = Array.from({ length: FONTS }, (_, index) => ({ name: `Own ${index}`, path: `file:///${index}.ttf` }))
  await run(...fonts.map(font => addFontSuccess(font)))
  report(
    `the list of 30 and ${FONTS} fonts opens`,
    await page.evaluate(openList, '[role="combobox"][aria-label="Font"]'),
    50,
  )
  await stop()
}

// These run in the page, so they can use nothing from outside.

async function stepSize(): Promise<number[]> {
  const field = document.querySelector<HTMLElement>('[aria-label="Font size"]')
  const times: number[] = []
  for (let round = 0; round < 30; round++) {
    // Starting after a frame keeps the painting of the last round out of this one.
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    // Down and up take turns, so the size swings between two values and does not run off to a
    // limit.
    const key = round % 2 ? 'ArrowUp' : 'ArrowDown'
    field?.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }))
    await new Promise<void>(queueMicrotask)
    // Asking for the box forces the layout, which then counts into the time.
    field?.getBoundingClientRect()
    times.push(performance.now() - start)
  }
  // The first 5 of 30 rounds are practice, so 25 times remain.
  return times.slice(5)
}

async function loadFonts(count: number): Promise<void> {
  for (let index = 0; index < count; index++) {
    document.fonts.add(await new FontFace(`Own ${index}`, 'url(/fonts/Rubik-Bold.ttf)').load())
  }
}
