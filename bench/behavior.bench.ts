import type { OpenStory } from '../scripts/openStory'
import type { Report } from './measure'

const ROUNDS = 30

/** The sections about what layers do, in a page of the built application's speed. */
export default async function benchBehavior(report: Report, openStory: OpenStory): Promise<void> {
  const { page, show, stop } = await openStory('Behavior/Tilt')
  await page.getByLabel('Y-AXIS').click()
  report('the 28 fields of the tilt', await page.evaluate(select, ROUNDS), 30)
  await show('Behavior/DateAndTime')
  await page.getByRole('button', { name: 'Language Setting' }).waitFor()
  const { opened, searched } = await page.evaluate(openLanguages, ROUNDS)
  report('the languages open', opened, 50)
  report('a letter of their search', searched, 16)
  await stop()
}

// These run in the page, so they can use nothing from outside.

/** The times to select a layer when nothing is selected. */
async function select(rounds: number): Promise<number[]> {
  const { dispatch, getState } = Reflect.get(window, 'store')
  const { selectedElements } = getState().watchface.present
  const times: number[] = []
  for (let round = 0; round < rounds; round++) {
    dispatch({ type: 'watchface/changeCurrentElements', payload: { elements: [] } })
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    dispatch({ type: 'watchface/changeCurrentElements', payload: { elements: selectedElements } })
    await new Promise<void>(queueMicrotask)
    document.querySelector('aside')?.getBoundingClientRect()
    const isWhole = document.querySelectorAll('aside input[inputmode="decimal"]').length >= 28
    times.push(isWhole ? performance.now() - start : Number.NaN)
    await new Promise(requestAnimationFrame)
  }
  return times.slice(5)
}

async function openLanguages(rounds: number): Promise<{ opened: number[]; searched: number[] }> {
  const frame = () => new Promise(requestAnimationFrame)
  const { port1, port2 } = new MessageChannel()
  const pause = () =>
    new Promise(resolve => {
      port1.onmessage = resolve
      port2.postMessage(0)
    })
  const getDialog = () => document.querySelector('[role="dialog"]')
  const opened: number[] = []
  const searched: number[] = []
  const setText = Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')?.set
  for (let round = 0; round < rounds; round++) {
    await frame()
    const start = performance.now()
    document.querySelector<HTMLElement>('[aria-label="Language Setting"]')?.click()
    while (!getDialog()) {
      await pause()
    }
    getDialog()?.getBoundingClientRect()
    opened.push(performance.now() - start)
    await frame()
    const field = getDialog()?.querySelector<HTMLInputElement>('[placeholder="Search"]')
    for (const text of ['a', '']) {
      const typed = performance.now()
      setText?.call(field, text)
      field?.dispatchEvent(new Event('input', { bubbles: true }))
      await new Promise<void>(queueMicrotask)
      getDialog()?.getBoundingClientRect()
      searched.push(performance.now() - typed)
      await frame()
    }
    field?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, cancelable: true }))
    while (getDialog()) {
      await frame()
    }
  }
  return { opened: opened.slice(5), searched: searched.slice(10) }
}
