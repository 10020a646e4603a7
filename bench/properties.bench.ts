import type { Page } from 'playwright-core'
import type { OpenStory } from '../scripts/openStory'
import type { Report } from './measure'

const ROUNDS = 30

/** The properties panel in the editor. */
export default async function benchProperties(report: Report, openStory: OpenStory): Promise<void> {
  const { page, stop } = await openStory('Editor/WithRectangles', { search: 'face=500-rectangles' })
  for (const count of [1, 100]) {
    const alone = await drag(page, count, false)
    const shown = await drag(page, count, true)
    report(`a step of a drag of ${count} without the panel`, alone)
    report(`a step of a drag of ${count} with the panel`, shown, { more: count === 1 ? 1 : 2, than: alone })
  }
  report('the sections of another layer', await page.evaluate(select, ROUNDS), 30)
  report('a title is clicked for 500 layers', await page.evaluate(fold, ROUNDS), 30)
  await stop()
  const slots = await openStory('Editor/WithRectangles', { search: 'face=slots&selected=' })
  report('the sections of a slot', await slots.page.evaluate(select, ROUNDS), 30)
  report('another of its layouts', await slots.page.evaluate(showLayout, ROUNDS), 30)
  await slots.stop()
}

// These run in the page, so they can use nothing from outside.

async function select(rounds: number): Promise<number[]> {
  const { dispatch, getState } = Reflect.get(window, 'store')
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    const layers = getState().watchface.present.scenes[0].child
    const { id } = layers[(round * 3) % layers.length]
    const start = performance.now()
    dispatch({ type: 'watchface/changeCurrentElements', payload: { elements: [id] } })
    await new Promise<void>(queueMicrotask)
    document.querySelector('aside:last-of-type')?.getBoundingClientRect()
    times.push(performance.now() - start)
    await new Promise(requestAnimationFrame)
  }
  return times.slice(5)
}

async function showLayout(rounds: number): Promise<number[]> {
  const { dispatch, getState } = Reflect.get(window, 'store')
  const { id } = getState().watchface.present.scenes[0].child[0]
  dispatch({ type: 'watchface/changeCurrentElements', payload: { elements: [id] } })
  await new Promise(requestAnimationFrame)
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    const label = round % 2 ? 'Text' : 'Progress bar + Text'
    const tile = document.querySelector<HTMLInputElement>(`input[aria-label="${label}"]`)
    const start = performance.now()
    tile?.click()
    await new Promise<void>(queueMicrotask)
    tile?.getBoundingClientRect()
    times.push(tile?.checked ? performance.now() - start : Number.NaN)
    await new Promise(requestAnimationFrame)
  }
  return times.slice(5)
}

async function fold(rounds: number): Promise<number[]> {
  const { dispatch } = Reflect.get(window, 'store')
  dispatch({ type: 'watchface/setSelectedElementAll' })
  await new Promise(requestAnimationFrame)
  const title = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === 'Dimension')
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    const before = title?.ariaExpanded
    const start = performance.now()
    title?.click()
    await new Promise<void>(queueMicrotask)
    title?.getBoundingClientRect()
    times.push(title?.ariaExpanded === before ? Number.NaN : performance.now() - start)
    await new Promise(requestAnimationFrame)
  }
  return times.slice(5)
}

/** The store's time for each step of a drag, with or without the panel. */
async function drag(page: Page, count: number, isShown: boolean): Promise<number[]> {
  return page.evaluate(
    async ([count, isShown]) => {
      const { dispatch, getState } = Reflect.get(window, 'store')
      if (getState().persistence.propertyViewVisibility !== isShown) {
        dispatch({ type: 'persistence/togglePropertyViewVisibility' })
      }
      const ids: string[] = getState()
        .watchface.present.scenes[0].child.slice(0, count)
        .map(({ id }: { id: string }) => id)
      dispatch({ type: 'watchface/changeCurrentElements', payload: { elements: ids } })
      const times: number[] = []
      for (let x = 0; x < 100; x++) {
        await new Promise(requestAnimationFrame)
        const payload = ids.map(id => ({ id, rect: { x, y: 20, width: 20, height: 20 } }))
        const start = performance.now()
        dispatch({ type: 'watchface/setMultipleTransformProperty', payload })
        await new Promise<void>(queueMicrotask)
        times.push(performance.now() - start)
      }
      return times.slice(20)
    },
    [count, isShown] as const,
  )
}
