import { afterAll, beforeAll, expect, test } from 'vitest'
import { openStory } from '../scripts/openStory'

let story: Awaited<ReturnType<typeof openStory>>
beforeAll(async () => {
  story = await openStory('Dialogs/Question')
})
afterAll(() => story.stop())

/** The words of a screen reader for the first control with this role and name, beyond these. */
async function listen(role: string, accessibleName: string) {
  const session = await story.page.context().newCDPSession(story.page)
  const { root } = await session.send('DOM.getDocument')
  const { nodes } = await session.send('Accessibility.queryAXTree', { nodeId: root.nodeId, role, accessibleName })
  await session.detach()
  const [node] = nodes
  const keys = node?.properties?.find(({ name }) => name === 'keyshortcuts')
  return node?.description?.value || keys?.value.value
}

test.each([
  [
    'Dialogs/Question',
    'dialog',
    'Warning',
    'Same name project exists already. Do you want to overwrite it? The "Face" that is there now will be deleted.',
  ],
  ['Dialogs/Save', 'dialog', 'Save', 'Save Project?'],
  ['Toolbar/ReadOnlyWithNews', 'button', 'Open Main Menu', 'New'],
  ['Layers/AlwaysOn', 'treeitem', 'Left Edge Complication', 'Locked'],
  ['Layers/AlwaysOn', 'treeitem', 'Masked image', 'Masked'],
  ['Editor/WithRectangles', 'textbox', 'Angle', '°'],
  ['Editor/WithRectangles', 'textbox', 'X', 'Alt+ArrowDown'],
  [
    'Devices/Unequal',
    'button',
    'Tern 40 mm Device incompatible',
    'Your watch face require 33 or higher SDK version, but this device supports up to 30.',
  ],
])('in %s the %s "%s" also tells "%s"', async (name, role, accessibleName, told) => {
  await story.show(name)
  await expect.poll(() => listen(role, accessibleName)).toBe(told)
})

test('the slider of the day tells the time, not a number of seconds', async () => {
  await story.show('Editor/WithRectangles')
  const slider = story.page.getByRole('slider', { name: 'Time of day' })
  // Newer browsers keep the text of a value out of the tree that they show to developers.
  await expect.poll(() => slider.getAttribute('aria-valuetext')).toBe('10:08:32')
})

test('a field tells why its text is refused', async () => {
  await story.show('Preferences/AddText')
  await story.page.getByRole('textbox', { name: 'ID', exact: true }).fill('a b')
  const alert = story.page.getByRole('alert')
  await alert.waitFor()
  expect(await listen('textbox', 'ID')).toBe(await alert.textContent())
})

test('a key tells where it has brought the selected layer', async () => {
  await story.show('Editor/WithRectangles')
  const { page } = story
  await page.getByRole('treeitem').first().focus()
  for (const key of ['Enter', 'ArrowDown', 'Escape']) {
    await page.keyboard.press(key)
  }
  for (const [key, told] of [
    ['ArrowRight', /^X 84, Y 97$/],
    ['Control+]', /^1 of \d+$/],
  ] as const) {
    await page.keyboard.press(key)
    await page.getByRole('status').getByText(told).waitFor()
  }
})

test('with the colours of the system, what is picked, open or off still differs', async () => {
  await story.page.emulateMedia({ forcedColors: 'active' })
  await story.show('Controls/All')
  const getColor = (name: string, nth: number) =>
    story.page
      .getByRole('button', { name, exact: true })
      .nth(nth)
      .evaluate(node => `${getComputedStyle(node).color} on ${getComputedStyle(node).backgroundColor}`)
  const looks = await Promise.all([getColor('OK', 0), getColor('OK', 1), getColor('Cancel', 0), getColor('Grid', 0)])
  expect(new Set(looks).size).toBe(4)
})
