import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openStory } from '../scripts/openStory'
import { migrateDocument } from './flow/migration/migrateDocument'
import { makeProjectData, readDocument, writeDocument } from './flow/project/projectDocument'
import { makeRandom } from './model/testScene'
import type { RootState } from './store/rootReducer'

const STEPS = 120
/** Keys, without those that leave the project. */
const KEYS = [
  ...['Escape', 'Enter', 'Tab', 'Delete', 'ArrowUp', 'ArrowLeft', 'Shift+ArrowDown', 'Space', 't', 'e'],
  ...['z', 'z', 'y', 'a', 'c', 'v', 'x', 'd', 'g', 'm', 'Shift+g', '[', ']', '='].map(key => `Control+${key}`),
]

/** Presses, drags and types whatever comes, as the seed has it. */
async function beRestless(page: Page, seed: number): Promise<void> {
  const random = makeRandom(seed)
  const pick = <Item>(items: readonly Item[]) => items[Math.floor(random() * items.length)] as Item
  const point = () => ({ x: 320 + random() * 640, y: 120 + random() * 600 })
  for (let step = 0; step < STEPS; step++) {
    const kind = random()
    if (kind < 0.35) {
      const places = await findPlaces(
        page,
        'button, [role="menuitem"], [role="treeitem"], [role="option"], [role="tab"]',
      )
      const { x, y } = places.length > 0 ? pick(places) : point()
      await page.mouse.click(x, y, { button: random() < 0.1 ? 'right' : 'left' })
    } else if (kind < 0.55) {
      const held = await findPlaces(page, '[data-handle], [role="treeitem"], [role="dialog"] *, input[type="range"]')
      const [from, to] = [random() < 0.5 && held.length > 0 ? pick(held) : point(), point()]
      await page.mouse.move(from.x, from.y)
      await page.mouse.down()
      await page.mouse.move((from.x + to.x) / 2, (from.y + to.y) / 2, { steps: 2 })
      if (random() < 0.3) {
        await page.keyboard.press(pick(KEYS))
      }
      await page.mouse.move(to.x, to.y, { steps: 2 })
      await page.mouse.up()
    } else if (kind < 0.7) {
      const fields = await findPlaces(page, 'input:not([type="checkbox"], [type="range"])')
      if (fields.length > 0) {
        const { x, y } = pick(fields)
        await page.mouse.click(x, y)
        await page.keyboard.type(pick(['7', '-3', '120', '[SEC] * 6', 'ab', '']))
        // The field may stay open for the next step.
        await page.keyboard.press(pick(['Enter', 'Enter', 'Shift', ...KEYS]))
      }
    } else {
      await page.keyboard.press(pick(KEYS))
    }
  }
}

/** The middles of all parts that can be pressed without leaving the project, in the window and not behind others. */
const findPlaces = (page: Page, selector: string) =>
  page.evaluate(
    wanted =>
      [...document.querySelectorAll<HTMLElement>(wanted)].flatMap(element => {
        const { left, top, width, height } = element.getBoundingClientRect()
        const [x, y] = [left + width / 2, top + height / 2]
        const words = `${element.ariaLabel} ${element.textContent}`
        const isFree = element.contains(document.elementFromPoint(x, y)) && !element.matches(':disabled')
        return isFree && !/Dashboard|New Project|Open|Close|Quit/.test(words) ? [{ x, y }] : []
      }),
    selector,
  )

const read = (page: Page) =>
  page.evaluate(() => {
    const { scenes, background, themeColor, styleGroup } = Reflect.get(window, 'store').getState().watchface.present
    // Folded rows and sections are no step of their own.
    const isFolded = (key: string) => key === 'isExpanded' || key === 'collapse'
    const text = JSON.stringify([scenes, background, themeColor, styleGroup.styleGroups], (key, value) =>
      isFolded(key) ? undefined : value,
    )
    return JSON.parse(text)
  })
const repeat = (page: Page, type: 'undo' | 'redo') =>
  page.evaluate(name => {
    const { dispatch, getState } = Reflect.get(window, 'store')
    const steps = name === 'undo' ? 'past' : 'future'
    while (getState().watchface[steps].length > 0) {
      dispatch({ type: `history/${name}` })
    }
  }, type)

/** The document as it is, and as it comes back from its file. */
async function saveAndOpen(page: Page) {
  const state: RootState = await page.evaluate(() => {
    const { watchface, setting, stringResource, build } = Reflect.get(window, 'store').getState()
    return JSON.parse(JSON.stringify({ watchface: { present: watchface.present }, setting, stringResource, build }))
  })
  const saved = makeProjectData(state)
  const stored = readDocument(writeDocument(saved, '').text, '').document
  return { saved, opened: migrateDocument(stored, { projectName: '', projectDir: '' }) }
}

test('whatever a restless designer does can be undone and saved, and leaves nothing broken', async () => {
  const { page, stop } = await openStory('Editor/Empty', { search: 'face=Night Run' })
  const failures: string[] = []
  page.on('pageerror', error => failures.push(error.message))
  page.on('console', message => {
    if (message.type() === 'error' && /failed to handle|Maximum update|Warning:/.test(message.text())) {
      failures.push(message.text())
    }
  })
  await page.getByRole('treeitem').first().waitFor()
  const start = await read(page)
  await beRestless(page, 1)
  for (let times = 0; times < 10 && (await page.getByRole('dialog').count()) > 0; times++) {
    await page.keyboard.press('Escape')
  }
  expect(await page.getByRole('dialog').count()).toBe(0)

  // The last key may have been that of an undo.
  await repeat(page, 'redo')
  const end = await read(page)
  const { saved, opened } = await saveAndOpen(page)
  expect(opened).toMatchObject({ right: { document: saved } })
  await repeat(page, 'undo')
  expect(await read(page)).toEqual(start)
  await repeat(page, 'redo')
  expect(await read(page)).toEqual(end)
  expect(failures).toEqual([])
  await stop()
})
